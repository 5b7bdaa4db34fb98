/*
 * Checks how loosely or strictly backend replies become home's records, by feeding the readers
 * hand-written replies. Services and switch answers tolerate odd forms and fall back to defaults,
 * while the reception distance and the profits are refused with a named field when their form is
 * wrong.
 */
import { describe, expect, test } from 'vitest';
import { readCaptainBookingDetails, readCategories, readCategoryStatus, readRangeKm } from './home-models';

test.each([
  [
    { id: '12', name: 'ونش' },
    { id: 12, name: { en: 'ونش', ar: 'ونش' }, startPrice: '0', pivot: undefined },
  ],
  [
    { id: 12.9, name: { en: 'Towing' }, start_price: ' 5.0 ' },
    { id: 12, name: { en: 'Towing', ar: '' }, startPrice: '5.0' },
  ],
  [{ pivot: { status: 'TRUE' } }, { pivot: { status: true } }],
  [{ pivot: { status: 1 } }, { pivot: { status: true } }],
  [{ pivot: { status: '1' } }, { pivot: { status: false } }],
])('reads the service %j', (source, expected) => {
  // The stray 'x' has to be dropped: toMatchObject also compares the length of an array, so a
  // second entry would fail the test.
  expect(readCategories({ categories: [source, 'x'] })).toMatchObject([expected]);
});

// The captain's own list wins over the one beside it. Once `data` is an object, a list outside it
// isn't looked at, so the third reply gives nothing.
test.each([
  [{ data: { captain: { categories: [{ id: 1 }] }, categories: [{ id: 2 }] } }, [1]],
  [{ data: { categories: [{ id: 2 }] } }, [2]],
  [{ data: {}, categories: [{ id: 3 }] }, []],
  [[{ id: 4 }], []],
])('finds the services in %j', (reply, ids) => expect(readCategories(reply).map(({ id }) => id)).toEqual(ids));

test.each([
  [{ status: false, message: 'No' }, false],
  [{ status: 0 }, false],
  [{ status: 'Success' }, true],
  [{ message: 'OK' }, true],
  [undefined, true],
])('a service switch answered with %j: %s', (reply, status) => expect(readCategoryStatus(reply).status).toBe(status));

describe('the reception distance', () => {
  // It has no `range_km` on purpose, so that the bare record shows the default of 1.5.
  const range = { id: 3, captain_id: 81, is_active: 1, created_at: '2026-01-15', updated_at: '2026-01-15' };
  const reply = (rangeKm: object, status = true) => ({ status, data: { rangeKm } });

  test('is 1.5 km unless the record says more, and absent without a record', () => {
    expect(readRangeKm(reply({ ...range, range_km: '7.3' }))?.rangeKm).toBe(7.3);
    expect(readRangeKm(reply(range))?.rangeKm).toBe(1.5);
    expect(readRangeKm(reply(range, false))).toBeUndefined();
    expect(readRangeKm({ status: true, data: {} })).toBeUndefined();
  });

  test('is refused in another form', () => {
    // An id in quotes is refused here, though a service's id '12' is read as 12.
    expect(() => readRangeKm(reply({ ...range, id: '3' }))).toThrow('"data.rangeKm.id" is not a whole number');
    expect(() => readRangeKm(reply({ ...range, created_at: 'soon' }))).toThrow('"created_at" is not a time');
  });
});

test('a profit is a number, and 0 when it is not told', () => {
  expect(readCaptainBookingDetails({ data: { daily_profit: 3 } })).toMatchObject({ dailyProfit: 3, totalTrips: 0 });
  expect(() => readCaptainBookingDetails({ data: { daily_profit: '3' } })).toThrow(
    '"data.daily_profit" is not a number',
  );
});
