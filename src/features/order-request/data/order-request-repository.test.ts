// @vitest-environment jsdom
import { expect, test } from 'vitest';
import { NetworkFailure, ServerFailure } from '../../../core/network/failures';
import type { HttpClient } from '../../../core/network/http-client';
import type { AppPreferences } from '../../../core/storage/app-preferences';
import { OrderRequestRemoteDataSource } from './order-request-remote-data-source';
import { OrderRequestRepository } from './order-request-repository';

/**
 * Without a captain the field is undefined, so the booking belongs to nobody yet.
 */
const booking = (statusBook: string, captain_id?: number) => ({ data: { booking: { statusBook, captain_id } } });
const PENDING = booking('pending');

/** The replies to the look before the acceptance, to the acceptance, and to the look after it. */
function accept(...replies: readonly { status?: number; body: unknown }[]) {
  // Copied, because shift() below uses the list up.
  const coming = [...replies];
  // Each request takes the next reply, whose own status, if given, replaces the 200.
  const client = { request: async () => ({ status: 200, request: {}, ...coming.shift() }) };
  const preferences = { getUserId: () => 881 };
  const remote = new OrderRequestRemoteDataSource(
    client as unknown as HttpClient,
    preferences as unknown as AppPreferences,
  );
  return new OrderRequestRepository(remote).acceptOrderRequest('7');
}

// Captain 881 is the one accepting, 9 is another. An HTML page counts as a lost connection: the
// first look swallows that, and the acceptance itself then ends in a NetworkFailure.
test.each([
  { what: 'taken', replies: [PENDING, { status: true }], ends: undefined },
  { what: 'that had arrived before', replies: [booking('confirmed', 881)], ends: undefined },
  { what: 'refused as done', replies: [PENDING, { status: false }, booking('confirmed', 881)], ends: undefined },
  { what: 'overtaken', replies: [PENDING, { status: false }, booking('confirmed', 9)], ends: ServerFailure },
  { what: 'that the client forestalled', replies: [booking('cancelled')], ends: ServerFailure },
  { what: 'answered by somebody else', replies: ['<h1>Hotel</h1>', '<h1>Hotel</h1>'], ends: NetworkFailure },
])('an acceptance $what', async ({ replies, ends }) => {
  const result = await accept(...replies.map((body) => ({ body })));
  // Compares the exact class, and a success counts as undefined.
  expect(result.ok ? undefined : result.failure.constructor).toBe(ends);
});

// The look afterwards still finds the booking pending, so the data source throws a ServerFailure
// with status 502. The repository turns those from 500 on into a NetworkFailure, which stands for
// an unknown outcome.
test('a broken backend may have taken the acceptance, so it is asked again', async () => {
  const result = await accept({ body: PENDING }, { status: 502, body: {} }, { body: PENDING });
  expect(result).toMatchObject({ ok: false, failure: expect.any(NetworkFailure) });
});
