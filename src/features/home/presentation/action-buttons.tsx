/*
 * Draws the three main buttons over the map: reception distance, online switch and services. The
 * outer two open a dialog or sheet through the navigator and finish their work once it closes,
 * while the middle one asks `HomeCubit` for the opposite of the present status.
 */
import targetIcon from '../../../../assets/svg/location_colored.svg';
import servicesIcon from '../../../../assets/svg/varno_service.svg';
import { locator } from '../../../core/di/locator';
import { useLanguage, useText } from '../../../core/i18n/use-text';
import { navigator } from '../../../core/navigation/navigator';
import { showModernSnackBar } from '../../../core/widgets/snack-bars';
import { DistanceCubit } from './distance-cubit';
import type { HomeCubit } from './home-cubit';
import type { MapCubit } from './map/map-cubit';
import { MapButton } from './map-button';
import { serviceTypesSheet } from './service-types-bottom-sheet';
import { StatusButton } from './status-button';
import { targetDialog } from './target-dialog';
import type { DriverStatus } from './use-driver-status';

/** The files are black; the dark theme turns them white. */
export const GlassIcon = ({ asset }: { asset: string }) => (
  <img src={asset} alt="" draggable={false} className="size-24 dark:invert" />
);

/** The captain's switch with what decides which requests reach him, under his thumb. */
export function ActionButtons({ home, map, status }: { home: HomeCubit; map: MapCubit; status: DriverStatus }) {
  const t = useText();
  const language = useLanguage();

  const showServices = async () => {
    // Not awaited, so the sheet opens at once and the list loads behind it.
    void home.getCategories();
    const chosen = await navigator.push(serviceTypesSheet, home);
    // Nothing chosen means no message. The cubit may also have closed while the sheet was open.
    if (!chosen || home.isClosed) return;
    // `chosen` maps a service's id to its switch: with 1 on and 2 off, only the name of service 1
    // is told.
    const names = home.categories.filter(({ id }) => chosen.get(id)).map(({ name }) => name[language]);
    if (names.length > 0) showModernSnackBar(t('active_services', { names: names.join(', ') }), 'success');
    else showModernSnackBar(t('no_active_services'), 'info');
  };

  const showTarget = async () => {
    const distance = locator.get(DistanceCubit);
    void distance.ensureDistance();
    // Gives back the function that undoes it, which must wait until the dialog has closed.
    const reset = map.showReceptionArea();
    await navigator.push(targetDialog, distance);
    reset();
  };

  return (
    <>
      <MapButton label={t('target')} icon={<GlassIcon asset={targetIcon} />} onPress={() => void showTarget()} />
      <StatusButton status={status} onPress={() => void home.changeDriverStatus(!status.isOnline)} />
      <MapButton label={t('services')} icon={<GlassIcon asset={servicesIcon} />} onPress={() => void showServices()} />
    </>
  );
}
