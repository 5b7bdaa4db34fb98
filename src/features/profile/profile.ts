import { signInRoute } from '#auth';
import { Feature } from '../../core/navigation/feature';

export { displayBalance, isApproved, type ProfileEntity } from './domain/profile-entity';
export { ProfileCubit, type ProfileState } from './presentation/profile-cubit';

/** Who the captain is. */
export const profileFeature = new Feature('profile', () => import('./profile-module'));

export const logoutDialog = profileFeature.dialog('logout', async () => {
  // Signing out must not end on a page that cannot be loaded.
  await signInRoute.load();
  return (await import('./presentation/logout-dialog')).LogoutDialog;
});
