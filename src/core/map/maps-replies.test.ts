// @vitest-environment jsdom
import { expect, test } from 'vitest';
import { readRoute } from './directions';
import { readAddresses } from './geocoding';

/**
 * Holds two points, which the count in the first test relies on.
 */
const line = { points: '_p~iF~ps|U_ulLnnqC' };

test('a route tells its time in the present traffic', () => {
  const leg = { distance: { text: '5.2 km', value: 5200 }, duration: { text: '9 mins', value: 540 } };
  const inTraffic = { ...leg, duration_in_traffic: { text: '14 mins', value: 840 } };
  const read = (legs: unknown[]) => readRoute({ routes: [{ overview_polyline: line, legs }] });
  expect(read([leg])).toMatchObject({ meters: 5200, seconds: 540, distanceText: '5.2 km', durationText: '9 mins' });
  // The time in traffic replaces the plain one in both forms, number and text: 840 instead of 540.
  expect(read([inTraffic])).toMatchObject({ seconds: 840, durationText: '14 mins' });
  // An empty leg is still a route, as long as the line can be read.
  expect(read([{}])?.points).toHaveLength(2);
});

// The third reply has the same empty leg as the accepted one above and fails only for want of a
// line; the fourth has the line but no legs.
test.each([
  {},
  { routes: [] },
  { routes: [{ legs: [{}] }] },
  { routes: [{ overview_polyline: line }] },
  { routes: 'no' },
])('there is no route in %j', (reply) => expect(readRoute(reply)).toBeUndefined());

test('addresses are read with what they have', () => {
  const results = [
    { formatted_address: ' Mecca Street ', geometry: { location: { lat: 31.9, lng: 35 } }, types: ['route'] },
    { geometry: {} },
  ];
  // A result without an address or a place is kept, with an empty text and no point, so the list
  // keeps its length.
  expect(readAddresses({ results })).toEqual([
    { address: 'Mecca Street', point: { latitude: 31.9, longitude: 35 }, types: ['route'] },
    { address: '', point: undefined, types: [] },
  ]);
  expect(readAddresses({ results: [] })).toBeUndefined();
  expect(readAddresses(undefined)).toBeUndefined();
});
