// @vitest-environment jsdom
import { expect, test } from 'vitest';
import { orderOfUpdate } from './ride-intake';

// Each row holds a label, the update and the id expected, where undefined means that the update is
// dropped. Numeric ids come out as text: 9 in `order_id` gives '9', but only with a status that
// ends the request.
test.each([
  ['a request, flat', { id: 7, client_name: 'Lina', from: 'x' }, '7'],
  ['a request with its booking', { booking: { id: 8, client_name: 'Lina' } }, '8'],
  ['a mere status', { order_id: 9, status: 'start_trip' }, undefined],
  ['the end of a request', { order_id: 9, status: 'Cancelled' }, '9'],
  ['an expired request', { order_id: 9, status: 'expired' }, '9'],
  ['no id', { client_name: 'Lina', status: 'pending' }, undefined],
  [
    'an assignment, which comes by another way',
    { id: 7, client_name: 'Lina', event_type: 'captain.assigned' },
    undefined,
  ],
])('an update with %s', (_case, data, id) => expect(orderOfUpdate(data)?.id).toBe(id));
