/*
 * Holds the drawer's content as data: titled sections of items, each with an icon, a text key and
 * an action. Most actions push a route without arguments; the support entry calls `writeToSupport`
 * instead. The drawer walks through the list in order, translates the titles while rendering and
 * runs `open` on a tap, after it has asked to be closed.
 */
import {
  BadgeCheck,
  CalendarDays,
  ChartColumn,
  CreditCard,
  Gift,
  Headset,
  History,
  LayoutDashboard,
  LogOut,
  type LucideIcon,
  ReceiptText,
  Truck,
  UserRound,
  WalletCards,
} from 'lucide-react';
import { logoutDialog } from '#profile';
import type { TextKey } from '../../../../core/i18n/translate';
import { navigator } from '../../../../core/navigation/navigator';
import type { Route } from '../../../../core/navigation/route';
import {
  captainServicesHubRoute,
  detailedStatisticsRoute,
  editProfileRoute,
  informationCaptainRoute,
  inviteFriendsRoute,
  paymentHistoryRoute,
  paymentMethodsRoute,
  shippingCentersRoute,
  statisticsRoute,
  transferHistoryRoute,
  tripHistoryRoute,
} from '../../later-routes';
import { writeToSupport } from '../support';

export interface MenuItem {
  icon: LucideIcon;
  title: TextKey;
  /**
   * Takes nothing and returns nothing, so whatever an action needs must be bound beforehand, as
   * `to` does with its route.
   */
  open: () => void;
  /**
   * Gives the row the error colour and a gap above it; left out, it counts as false.
   */
  isDestructive?: boolean;
}

/**
 * Returns the handler instead of pushing, so building MENU opens nothing. Routes that need an
 * argument or give an answer don't fit its type.
 */
const to = (route: Route<void, void>) => () => void navigator.push(route, undefined);

/**
 * The titles double as React keys: section titles must differ from each other, and so must the
 * item titles within a section.
 */
export const MENU: readonly { title: TextKey; items: readonly MenuItem[] }[] = [
  {
    title: 'main',
    items: [
      { icon: UserRound, title: 'profile', open: to(editProfileRoute) },
      { icon: BadgeCheck, title: 'information_captain', open: to(informationCaptainRoute) },
      { icon: History, title: 'allRequests', open: to(tripHistoryRoute) },
      { icon: Gift, title: 'invite_friends_title', open: to(inviteFriendsRoute) },
    ],
  },
  {
    title: 'financial',
    items: [
      { icon: ChartColumn, title: 'captain_statistics', open: to(statisticsRoute) },
      { icon: CalendarDays, title: 'detailed_statistics', open: to(detailedStatisticsRoute) },
      { icon: ReceiptText, title: 'all_payment', open: to(paymentMethodsRoute) },
      { icon: WalletCards, title: 'wallet_history', open: to(transferHistoryRoute) },
      { icon: CreditCard, title: 'payment_history', open: to(paymentHistoryRoute) },
    ],
  },
  {
    title: 'services',
    items: [
      { icon: LayoutDashboard, title: 'services_hub', open: to(captainServicesHubRoute) },
      { icon: Truck, title: 'shipping_centers', open: to(shippingCentersRoute) },
    ],
  },
  {
    title: 'support',
    items: [
      { icon: Headset, title: 'chat_support', open: writeToSupport },
      { icon: LogOut, title: 'logout', open: to(logoutDialog), isDestructive: true },
    ],
  },
];
