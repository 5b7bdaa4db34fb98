// @vitest-environment jsdom
import { beforeEach, expect, test } from 'vitest';
import { Navigator } from '../core/navigation/navigator';
import { route } from '../core/navigation/route';
import { NotificationTaps, targetOf } from './notification-taps';

// The screen is read before the type, so "home" with type "order" leads nowhere. The first id
// present is the one used: with id "x" and order_id "7" the number becomes 0 and the winch list
// opens, not order 7. "talabat_order" also contains "order", but the check for talabat comes
// earlier.
test.each([
  [{ screen: 'governorate_talabat' }, { name: '/governorateOrders' }],
  [
    { type: 'Governorate', order_id: '12' },
    { name: '/governorateOrderDetails', args: 12 },
  ],
  [{ type: 'talabat_order', id: '12' }, { name: '/governoratesDeliveryTalabat' }],
  [
    { screen: 'car_wash', id: '12' },
    { name: '/carWashOrderDetail', args: { orderId: 12 } },
  ],
  [{ type: 'wash_order', id: '0' }, { name: '/carWash' }],
  [
    { type: 'tow', trip_id: '7' },
    { name: '/towOrderDetail', args: { orderId: 7 } },
  ],
  [{ type: 'winch', id: 'x', order_id: '7' }, { name: '/winch' }],
  [
    { type: 'order_chat', id: '7' },
    { name: '/chat', args: { type: 'order_chat', id: '7' } },
  ],
  [{ type: 'new_order', order_id: '9' }, { name: '/tripHistory' }],
  [{ type: 'new_order', order_id: 'x' }, undefined],
  [{ screen: 'home', type: 'order', id: '9' }, undefined],
  [{ order_id: '55' }, undefined],
])('%j leads to %j', (data, target) => {
  expect(targetOf(data)).toEqual(target);
});

const page = (name: string) => route(name, async () => () => null);
/**
 * Its target is /governorateOrderDetails, a name that the finder in these tests does not know, so
 * this tap always takes the way back to the main page.
 */
const sharedTrip = { type: 'governorate', id: '12' };
let pages: Navigator;
let taps: NotificationTaps;
/**
 * Names of the open pages from the bottom up; the last one is on top.
 */
const open = () => pages.open.map((entry) => entry.route.name);

beforeEach(() => {
  pages = new Navigator();
  // Stands in for the route table and knows the chat alone, which lets the tests reach both
  // outcomes: a page that is pushed and a name without a page.
  taps = new NotificationTaps(pages, (name) =>
    name === '/chat' ? route<unknown>(name, async () => () => null) : undefined,
  );
});

test('a tap that starts the app waits for the main page', async () => {
  void pages.push(page('/'), undefined);
  taps.handlePayloadNavigation({ type: 'chat', id: '3' });
  expect(open()).toEqual(['/']);
  void pages.removeUntil(page('/mainNavigation'), undefined);
  // The chat is pushed in answer to the navigator's own change and not by the test, so the test
  // polls until it is there.
  await expect.poll(open).toEqual(['/mainNavigation', '/chat']);
  expect(pages.top?.args).toEqual({ type: 'chat', id: '3' });
});

// The tap comes while no page is open and is kept. Opening the sign-in page drops it, so the main
// page that follows finds nothing waiting.
test('a tap is forgotten when someone has to sign in first', () => {
  taps.handlePayloadNavigation(sharedTrip);
  void pages.push(page('/signIn'), undefined);
  void pages.push(page('/mainNavigation'), undefined);
  void pages.push(page('/wallet'), undefined);
  expect(open()).toEqual(['/signIn', '/mainNavigation', '/wallet']);
});

test('what has no page yet leads to the main page, but never out of a trip or an incoming order', () => {
  void pages.push(page('/mainNavigation'), undefined);
  void pages.push(page('/wallet'), undefined);
  // The wallet can be dismissed and has no back handler, so it is closed on the way to the main
  // page.
  taps.handlePayloadNavigation(sharedTrip);
  expect(open()).toEqual(['/mainNavigation']);

  void pages.push(page('/trip'), undefined);
  const trip = pages.top;
  // The mere presence of a back handler keeps the trip open; the check does not call it or look at
  // its answer.
  if (trip) trip.onBack = () => true;
  taps.handlePayloadNavigation(sharedTrip);
  expect(open()).toEqual(['/mainNavigation', '/trip']);

  // This tap does have a target, /tripHistory, but a top page that cannot be dismissed ends the
  // handling before any route is looked up.
  void pages.push(page('order'), undefined, { dismissible: false });
  taps.handlePayloadNavigation({ type: 'new_order', id: '9' });
  expect(open()).toEqual(['/mainNavigation', '/trip', 'order']);
});
