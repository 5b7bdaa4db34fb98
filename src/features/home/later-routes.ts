import { comingSoon } from '../../core/widgets/coming-soon-page';

/*
 * Where home leads to that is not built yet. The feature that builds a page takes its line over into its own public
 * file.
 */

export const walletRoute = comingSoon('/wallet');
export const cardChargingRoute = comingSoon('/cardCharging');
export const cliqRoute = comingSoon('/cliq');
export const paymentMethodsRoute = comingSoon('/paymentMethods');
export const paymentHistoryRoute = comingSoon('/paymentHistory');
export const transferHistoryRoute = comingSoon('/transferHistory');

export const statisticsRoute = comingSoon('/statistics');
export const detailedStatisticsRoute = comingSoon('/detailedStatistics');
export const tripHistoryRoute = comingSoon('/tripHistory');

export const editProfileRoute = comingSoon('/editProfile');
export const informationCaptainRoute = comingSoon('/informationCaptain');
export const inviteFriendsRoute = comingSoon('/inviteFriends');

export const captainServicesHubRoute = comingSoon('/captainServicesHub');
export const shippingCentersRoute = comingSoon('/shippingCenters');
/** With `openAddSheet` it begins with a new alert. */
export const radarRoute = comingSoon<{ openAddSheet: boolean }>('/radar');

export interface SupportChatArguments {
  support_id: string;
  support_name: string;
}
export const supportChatRoute = comingSoon<SupportChatArguments>('/supportChat');
