/*
 * Checks how `OrderRequestCubit` moves between its states when requests, cancellations and answers
 * arrive in awkward orders. The repository, the order store and the running trip are fakes, and
 * the real cubit runs against them on fake timers. Most tests raise a request through
 * `handleExternalOrderRequest`, decide it, and then look at the state and at the calls the fakes
 * recorded.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { type Failure, NetworkFailure, ServerFailure } from '../../../../core/network/failures';
import { failed, type Result, success } from '../../../../core/network/result';
import type { OrderPersistenceManager } from '../../../../core/order/order-persistence-manager';
import { orderFromJson } from '../../../../core/order/order-request';
import { Logger } from '../../../../core/platform/logger';
import type { OrderRequestRepository } from '../../data/order-request-repository';
import { OrderRequestCubit } from './order-request-cubit';

/**
 * Only the id and the status matter to these tests; what the other fields become is left to
 * `orderFromJson`.
 */
const order = (id: string, status = 'pending') => orderFromJson({ id, status });

/**
 * Without a `bookingId` no trip is under way, and a request may be shown. With one, requests for
 * other bookings are held back.
 */
function requests(bookingId?: string) {
  // Accepting and rejecting take their answers from the front of this one queue, in the order of
  // the calls. An empty queue means success, so a test queues only what should fail first.
  const answers: Result<void, Failure>[] = [];
  const repository = {
    acceptOrderRequest: vi.fn(async () => answers.shift() ?? success(undefined)),
    rejectOrderRequest: vi.fn(async () => answers.shift() ?? success(undefined)),
  };
  // These must return promises, because the cubit chains `catch` onto the result of both.
  const orders = { saveOrder: vi.fn(async () => undefined), clearOrder: vi.fn(async () => undefined) };
  const trip = { bookingId, clearOldTrip: vi.fn(async () => undefined) };
  const cubit = new OrderRequestCubit(
    repository as unknown as OrderRequestRepository,
    orders as unknown as OrderPersistenceManager,
    trip,
    new Logger(),
  );
  return { cubit, repository, orders, trip, answers };
}

// The late decline and the pause between tries run on timers. Faking them lets a test pass through
// 30 seconds at once.
beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => vi.useRealTimers());

test('an accepted request is kept, after the old trip has been cleared away', async () => {
  const { cubit, orders, trip } = requests();
  cubit.handleExternalOrderRequest(order('7'));
  // The first call marks the request as 'accepting' before it first waits, so the other two find
  // an answer and return. That is why the old trip is cleared only once.
  await Promise.all([cubit.acceptOrderRequest(), cubit.acceptOrderRequest(), cubit.rejectOrderRequest()]);
  expect(cubit.state).toMatchObject({ kind: 'OrderRequestAccepted', order: { id: '7' } });
  expect(trip.clearOldTrip).toHaveBeenCalledOnce();
  // The last call is meant, since showing the request has already saved it as 'received', without
  // a start time.
  expect(orders.saveOrder).toHaveBeenLastCalledWith(expect.anything(), 'accepted', expect.any(Date));
});

test('a request during a trip touches nothing of it, and is declined in the end', async () => {
  // Booking 5 is being driven, so 7 and 8 are both held back with a decline due after 30 seconds.
  // The cancellation of 8 stops its timer, which leaves 7 as the only one declined.
  const { cubit, repository, orders } = requests('5');
  cubit.handleExternalOrderRequest(order('7'));
  cubit.handleExternalOrderRequest(order('8'));
  cubit.handleOrderCancelledByClient('8');
  await vi.advanceTimersByTimeAsync(30_000);
  expect(cubit.state.kind).toBe('OrderRequestInitial');
  expect(repository.rejectOrderRequest.mock.calls).toEqual([[expect.objectContaining({ id: '7' })]]);
  expect(orders.saveOrder).not.toHaveBeenCalled();
  expect(orders.clearOrder).not.toHaveBeenCalled();
});

test.each(['cancelled', 'canceled', 'Cancel After Trip', 'finished', 'completed', 'paid', 'expired'])(
  'a booking that is "%s" never raises an alert, and takes its own away',
  (status) => {
    const { cubit } = requests();
    // Nothing is being asked yet, so the ended booking is only noted as decided and the state
    // stays as it was.
    cubit.handleExternalOrderRequest(order('7', status));
    expect(cubit.state.kind).toBe('OrderRequestInitial');
    cubit.handleExternalOrderRequest(order('7'));
    cubit.handleExternalOrderRequest(order('7', status));
    expect(cubit.state.kind).not.toBe('OrderRequestReceived');
  },
);

// Each way of deciding records the time for booking 7, and for 60 seconds afterwards a copy of it
// is dropped. The name 'unknown' stands for whichever request is being asked.
test.each([
  ['was declined', (cubit: OrderRequestCubit) => cubit.rejectOrderRequest()],
  ['was cancelled', (cubit: OrderRequestCubit) => cubit.handleOrderCancelledByClient('7')],
  ['was cancelled without its name', (cubit: OrderRequestCubit) => cubit.handleOrderCancelledByClient('unknown')],
  ['was declined on the phone', (cubit: OrderRequestCubit) => cubit.rejectOrderRequestFromNative({ order_id: '7' })],
])('a request that %s is not asked again when a copy of it comes late', async (_case, decide) => {
  const { cubit } = requests();
  cubit.handleExternalOrderRequest(order('7'));
  await decide(cubit);
  // Read after the decision because it differs by case: declining ends in `OrderRequestRejected`,
  // cancelling in `OrderRequestCancelledByClient`.
  const { kind } = cubit.state;
  expect(kind).not.toBe('OrderRequestReceived');
  cubit.handleExternalOrderRequest(order('7'));
  expect(cubit.state.kind).toBe(kind);
  cubit.handleExternalOrderRequest(order('8'));
  expect(cubit.state).toMatchObject({ kind: 'OrderRequestReceived', order: { id: '8' } });
  // For another captain on this phone it is new.
  cubit.stop();
  cubit.handleExternalOrderRequest(order('7'));
  expect(cubit.state).toMatchObject({ kind: 'OrderRequestReceived', order: { id: '7' } });
});

describe('an acceptance', () => {
  // The server's message alone decides the outcome. A cancellation becomes a state of its own, the
  // others an `OrderRequestError`. The amount stays text, so "7.500" keeps its zeros.
  test.each([
    ['هذا الطلب تم إلغاؤه من قبل العميل', { kind: 'OrderRequestCancelledByClient' }],
    ['Please pay first||amount:2.5', { kind: 'OrderRequestError', failure: { kind: 'paymentDue', amount: '2.5' } }],
    ['المبلغ المستحق 7.500', { kind: 'OrderRequestError', failure: { kind: 'paymentDue', amount: '7.500' } }],
    ['تم تعطيل حسابك', { kind: 'OrderRequestError', failure: { kind: 'accountDisabled' } }],
    ['Not found', { kind: 'OrderRequestError', failure: { kind: 'other', message: 'Not found' } }],
  ])('refused with "%s"', async (message, state) => {
    const { cubit, answers } = requests();
    answers.push(failed(new ServerFailure(message)));
    cubit.handleExternalOrderRequest(order('7'));
    await cubit.acceptOrderRequest();
    expect(cubit.state).toMatchObject(state);
  });

  test('goes on trying while the network is dead', async () => {
    const { cubit, answers, repository } = requests();
    answers.push(failed(new NetworkFailure('x')), failed(new NetworkFailure('x')));
    cubit.handleExternalOrderRequest(order('7'));
    // Not awaited, as it cannot finish until the timers move. The tries fall at 0, 3 and 6
    // seconds: two queued failures, then the empty queue's success, which makes three calls.
    void cubit.acceptOrderRequest();
    await vi.advanceTimersByTimeAsync(6000);
    expect(cubit.state.kind).toBe('OrderRequestAccepted');
    expect(repository.acceptOrderRequest).toHaveBeenCalledTimes(3);
  });

  test('that the client has overtaken opens no trip', async () => {
    const { cubit } = requests();
    cubit.handleExternalOrderRequest(order('7'));
    // The call is already waiting for the repository when the cancellation arrives. On waking it
    // finds its request no longer asked and returns before the old trip is cleared.
    const accepting = cubit.acceptOrderRequest();
    cubit.handleOrderCancelledByClient('unknown');
    await accepting;
    expect(cubit.state.kind).toBe('OrderRequestCancelledByClient');
  });
});

test("the phone's own alert hands over what was accepted there; an order without an id is none", async () => {
  const { cubit } = requests();
  await cubit.acceptOrderRequestFromNative({ client_name: 'Lina' });
  expect(cubit.state.kind).toBe('OrderRequestInitial');
  // The phone's values come loosely typed: the number 9 must become the id '9', and the text
  // '31.9' a latitude.
  await cubit.acceptOrderRequestFromNative({ order_id: 9, pickup_lat: '31.9' });
  expect(cubit.state).toMatchObject({ kind: 'OrderRequestAccepted', order: { id: '9', pickupLatitude: 31.9 } });
});
