import { signInRoute } from '#auth';
import { mainNavigationRoute } from '#home';
import { firstOf, type Json, textOf } from '../core/format/json';
import { integerOf } from '../core/format/numbers';
import { type Navigator, navigator } from '../core/navigation/navigator';
import { findRoute } from './route-table';

interface Target {
  readonly name: string;
  readonly args?: unknown;
}

/** The page that a notification is about. The first kind that fits decides; nothing when there is no such page. */
export function targetOf(data: Json): Target | undefined {
  const kind = (textOf(firstOf(data, ['screen', 'type'])) ?? '').toLowerCase();
  const id = integerOf(firstOf(data, ['id', 'order_id', 'trip_id'])) ?? 0;
  const isAbout = (...words: string[]) => words.some((word) => kind.includes(word));
  const order = (list: string, details: string, args: unknown = { orderId: id }): Target =>
    id >= 1 ? { name: details, args } : { name: list };

  if (isAbout('governorate')) return order('/governorateOrders', '/governorateOrderDetails', id);
  if (isAbout('talabat')) return { name: '/governoratesDeliveryTalabat' };
  if (isAbout('wash')) return order('/carWash', '/carWashOrderDetail');
  if (isAbout('winch', 'tow')) return order('/winch', '/towOrderDetail');
  if (isAbout('chat')) return { name: '/chat', args: data };
  if (isAbout('order', 'trip') && id >= 1) return { name: '/tripHistory' };
  return undefined;
}

/** Opens what a tapped notification is about, as soon as the captain is in the app. */
export class NotificationTaps {
  private waiting?: Json;

  constructor(
    private readonly pages: Navigator = navigator,
    private readonly find = findRoute,
  ) {
    pages.subscribe(() => this.openWaiting());
  }

  handlePayloadNavigation(data: Json): void {
    this.waiting = data;
    this.openWaiting();
  }

  /** A tap may start the app; the start-up's own pages come first, and signing in may be someone else's. */
  private openWaiting(): void {
    const data = this.waiting;
    if (!data) return;
    if (this.pages.isOpen(signInRoute)) this.waiting = undefined;
    if (!this.pages.isOpen(mainNavigationRoute)) return;
    this.waiting = undefined;
    const target = targetOf(data);
    // What must be answered, such as an incoming order, is not covered by another page.
    if (!target || this.pages.top?.dismissible === false) return;
    const route = this.find(target.name);
    if (route) void this.pages.push(route, target.args);
    else this.returnToMainNavigation();
  }

  /** A page that answers the back button itself, such as a running trip, stays. */
  private returnToMainNavigation(): void {
    const isMain = ({ route }: { route: { name: string } }) => route.name === mainNavigationRoute.name;
    const above = this.pages.open.slice(this.pages.open.findLastIndex(isMain) + 1);
    if (above.every(({ dismissible, onBack }) => dismissible && !onBack)) this.pages.popUntil(isMain);
  }
}
