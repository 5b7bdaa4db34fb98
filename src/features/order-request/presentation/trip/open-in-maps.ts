import { realText } from '../../../../core/format/numbers';
import type { GeoPoint } from '../../../../core/map/geometry';
import { openLink } from '../../../../core/platform/links';
import { showModernSnackBar } from '../../../../core/widgets/snack-bars';

const SITE = 'https://www.google.com/maps';

const pair = ({ latitude, longitude }: GeoPoint): string => `${realText(latitude)},${realText(longitude)}`;

/** Hands the way over to the phone's maps app; without a target it shows where the captain is. */
export function openInMaps(from: GeoPoint | undefined, target: GeoPoint | undefined): void {
  if (!from) return;
  const address = target
    ? `${SITE}/dir/?api=1&origin=${pair(from)}&destination=${pair(target)}&travelmode=driving`
    : `${SITE}/@${pair(from)},16z`;
  if (!openLink(address)) showModernSnackBar('Could not open Google Maps', 'error');
}
