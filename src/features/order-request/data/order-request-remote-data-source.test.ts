// @vitest-environment jsdom
import { expect, test, vi } from 'vitest';
import type { Json } from '../../../core/format/json';
import type { HttpClient, Method } from '../../../core/network/http-client';
import { TransportError } from '../../../core/network/transport-error';
import { orderFromJson } from '../../../core/order/order-request';
import type { AppPreferences } from '../../../core/storage/app-preferences';
import { OrderRequestRemoteDataSource } from './order-request-remote-data-source';

/**
 * Serves as success for each call here: accepting and declining only refuse a status of false, but
 * a payment needs true.
 */
const OK = { status: true };

/** `replies` by method: a body, or a status with it. A missing one is a broken connection. */
function backend(replies: Partial<Record<Method, Json | [number, Json]>>) {
  // Filled before the reply is chosen, so calls that fail are recorded too.
  const sent: { method: Method; path: string; body?: Json }[] = [];
  const request = vi.fn(async (method: Method, path: string, { body }: { body?: Json }) => {
    sent.push({ method, path, body });
    const reply = replies[method];
    const call = { method, path, headers: {} };
    // Carries no reply, so the data source can't turn it into an answer and has to treat the
    // connection as lost.
    if (!reply) throw new TransportError('connectionError', call);
    // A bare body counts as 200, a pair brings its own status. From 400 on the reply travels
    // inside the error, as the data source expects from the client.
    const [status, data] = Array.isArray(reply) ? reply : [200, reply];
    const answer = { status, statusText: '', body: data, headers: {}, request: call };
    if (status >= 400) throw new TransportError('badResponse', call, '', answer);
    return answer;
  });
  // The two ids differ, which shows where each is used: 880 goes out as captain_id, 881 in the
  // list for the next captain.
  const preferences = { getUserId: () => 880, getCaptainData: () => ({ user_id: 881 }) };
  const remote = new OrderRequestRemoteDataSource(
    { request } as unknown as HttpClient,
    preferences as unknown as AppPreferences,
  );
  return { remote, sent, puts: () => sent.filter(({ method }) => method === 'PUT').map(({ body }) => body) };
}

const booking = (fields: Json): Json => ({ data: { booking: fields } });

// The last column counts the PUTs. A booking taken back is refused before one is sent, while a
// failed lookup doesn't hold the acceptance up. The debt '7.500' is appended as it was written;
// 'soon' is no number and is left out.
test.each([
  [
    'taken back meanwhile',
    { GET: booking({ statusBook: 'Rejected' }), PUT: OK },
    'هذا الطلب تم إلغاؤه من قبل العميل',
    0,
  ],
  ['that can not be looked up', { PUT: OK }, undefined, 1],
  ['refused', { GET: booking({ status: 'pending' }), PUT: { status: false, message: 'Taken' } }, 'Taken', 1],
  [
    'with a debt',
    { PUT: [400, { message: 'Pay first', data: '7.500' }] as [number, Json] },
    'Pay first||amount:7.500',
    1,
  ],
  ['with odd data', { PUT: [400, { message: 'Pay first', data: 'soon' }] as [number, Json] }, 'Pay first', 1],
])('accepting a request %s', async (_case, replies, message, sent) => {
  const { remote, puts } = backend(replies);
  const accepting = remote.acceptOrderRequest('7');
  if (message) await expect(accepting).rejects.toMatchObject({ message });
  else await accepting;
  expect(puts()).toHaveLength(sent);
});

// An id of 0 is passed over, so the next entry's '7' is taken. An empty list and a broken
// connection both fall back to 1.
test.each([
  [{ data: [{ id: 0 }, { question_id: '7' }] }, 7],
  [{ data: ['x', 4] }, 4],
  [{ data: [] }, 1],
  [undefined, 1],
])('declining with the reasons %j sends %i', async (reasons, reason) => {
  const { remote, puts } = backend({ GET: reasons, PUT: OK });
  await remote.rejectOrderRequest('7');
  expect(puts()).toEqual([{ status: 'cancelled', captain_id: '880', cancel_reason: reason }]);
});

// A 400 counts as paid only if its message says so, in whatever letter case.
test.each([
  [OK, true],
  [{ status: false, message: 'No' }, false],
  [[400, { message: 'ALREADY PAID' }] as [number, Json], true],
  [[400, { message: 'Not finished' }] as [number, Json], false],
])('a payment answered with %j is done: %s', async (reply, isDone) => {
  const outcome = backend({ POST: reply }).remote.paidOrderRequest('7');
  await expect(
    outcome.then(
      () => true,
      () => false,
    ),
  ).resolves.toBe(isDone);
});

test('the next captain is asked about a declined booking, but not about one without a number', async () => {
  const { remote, sent } = backend({ POST: OK });
  remote.sendToCaptainBackground(orderFromJson({ id: 'abc' }));
  remote.sendToCaptainBackground(
    orderFromJson({ id: 7, pickup_address: 'A', additional_info: { booking_info: { category_id: '3' } } }),
  );
  // Complete without waiting, because the call runs synchronously as far as the recording in the
  // fake client. The category '3' goes out as a number, and 900_000 fills in for the radius that
  // the booking lacks.
  expect(sent).toEqual([
    {
      method: 'POST',
      path: '/booking/sendToCaptain',
      body: {
        booking_id: 7,
        radius: 900_000,
        from: 'A',
        to: '',
        type: 'normal',
        category_id: 3,
        dataListCaptainIds: [881],
      },
    },
  ]);
});
