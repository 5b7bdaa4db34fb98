/*
 * Draws the column of buttons that lead to the services hub, to WhatsApp, to the support chat and
 * back to the captain's own position. The first and third push a route; the last asks `HomeCubit`
 * for the location and shows itself as busy while that is under way.
 */
import { Headset, LayoutDashboard, Navigation } from 'lucide-react';
import { useText } from '../../../core/i18n/use-text';
import { navigator } from '../../../core/navigation/navigator';
import { WhatsAppIcon } from '../../../core/widgets/whatsapp-icon';
import { captainServicesHubRoute, supportChatRoute } from '../later-routes';
import type { HomeCubit } from './home-cubit';
import { MapButton } from './map-button';
import { SUPPORT, writeToSupport } from './support';
import { useLatestKind } from './use-latest-kind';

/**
 * The outcomes stand beside the loading state because the button stops being busy when the hook
 * answers with one of them. Without them a finished search would go unnoticed.
 */
const LOCATION_KINDS = ['LocationLoading', 'LocationLoaded', 'LocationError'] as const;

/** Whom the captain reaches from here, and the way back to himself; on the right in both languages. */
export function ControlRail({ home }: { home: HomeCubit }) {
  const t = useText();
  const isLocating = useLatestKind(home, LOCATION_KINDS) === 'LocationLoading';
  return (
    <>
      <MapButton
        label={t('services_hub')}
        icon={<LayoutDashboard className="size-22" aria-hidden />}
        onPress={() => void navigator.push(captainServicesHubRoute, undefined)}
      />
      <MapButton label="WhatsApp" tone="whatsapp" icon={<WhatsAppIcon />} onPress={writeToSupport} />
      <MapButton
        label={t('support')}
        icon={<Headset className="size-22" aria-hidden />}
        onPress={() => void navigator.push(supportChatRoute, SUPPORT)}
      />
      <MapButton
        label={t('current_location')}
        tone="accent"
        isLoading={isLocating}
        icon={<Navigation className="size-22" aria-hidden />}
        onPress={() => void home.getCurrentLocation()}
      />
    </>
  );
}
