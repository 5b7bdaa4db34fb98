import logo from '../../../../assets/images/logo.svg';
import branding from '../../../../assets/images/varno_premium_branding.svg';
import { useCubit, useCubitListener } from '../../../core/cubit/use-cubit';
import { moveOn, splashRoute, systemInitializationRoute } from '../splash';
import { SplashCubit } from './splash-cubit';

export function SplashScreen() {
  const cubit = useCubit(SplashCubit, (splash) => {
    splash.redirectToNextScreen();
    // The next page's code arrives while the captain sees the brand.
    systemInitializationRoute.load().catch(() => undefined);
  });
  useCubitListener(cubit, ({ kind }) => {
    if (kind === 'SplashNavigateToSystemInitialization') void moveOn(splashRoute, systemInitializationRoute);
  });
  return (
    <div className="relative grid h-full place-items-center overflow-hidden bg-black">
      <img src={branding} alt="" className="absolute inset-0 size-full object-cover" />
      <img
        src={logo}
        alt="VarnoVIP Captin"
        className="relative size-170 animate-[scale-in_720ms_cubic-bezier(0.25,1,0.5,1),pulse_960ms_ease-in-out_240ms_backwards] [--pulse-from:0.2] object-contain"
      />
    </div>
  );
}
