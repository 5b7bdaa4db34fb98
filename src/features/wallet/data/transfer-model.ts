/*
 * Turns one raw record into a TransferEntity, whichever of two forms it has. `readTransfer` tells
 * the forms apart by the fields present and hands the record to `readMovement` or
 * `readFinishedTransfer`. A movement gets its captain amounts from its direction, while a finished
 * transfer has them looked up in several places. Missing values mostly become defaults instead of
 * errors.
 */
import { firstOf, isObject, type Json, objectOf, parseObject, Reader, textIn, textOf } from '../../../core/format/json';
import { decimalOf, wholeOf } from '../../../core/format/numbers';
import { writtenTimeOf } from '../../../core/format/written-time';
import type { TransferEntity } from '../domain/wallet-entities';

/** One record, in either of the two forms in which the backend sends it. */
export function readTransfer(source: Json): TransferEntity {
  const bookingId = wholeOf(source.booking_id);
  const type = textOf(source.type)?.toLowerCase();
  // One of the three fields is enough. `{ booking_id: 44 }` is a movement with status "pending",
  // while `{ code: 'T1' }` has none of them and is read as a finished transfer.
  const isMovement = bookingId !== undefined || type !== undefined || textOf(source.notes) !== undefined;
  return isMovement ? readMovement(source, bookingId, type) : readFinishedTransfer(source);
}

/** An entry of the wallet's list: money came in ("deposit") or went out ("withdraw"). */
function readMovement(source: Json, bookingId: number | undefined, type: string | undefined): TransferEntity {
  // The amount is also copied to one captain field, chosen by the lower-cased type: "Deposit" with
  // 12.5 gives promotion 12.5 and discount 0. Any other type, or none, leaves both at 0.
  const amount = decimalOf(source.amount) ?? 0;
  const reason = textOf(source.type_choose);
  return {
    id: wholeOf(source.id) ?? 0,
    code: textOf(bookingId) ?? '-',
    bookingId,
    notes: textOf(source.notes),
    amount,
    currency: textOf(source.currency),
    method: reason,
    status: type ?? 'pending',
    transactionId: textOf(wholeOf(source.wallet_id)),
    createdAt: writtenTimeOf(source.created_at) ?? new Date(),
    booking: { id: bookingId, type_choose: reason },
    transactionData: { ...source },
    captainAmountDiscount: type === 'withdraw' ? amount : 0,
    captainAmountPromotion: type === 'deposit' ? amount : 0,
  };
}

function readFinishedTransfer(source: Json): TransferEntity {
  const booking = objectOf(source.booking);
  const extra = readExtra(source.transaction_data);
  // An empty object stands in for a missing booking, so the lookups below need no check of their
  // own.
  const inner = new Reader(booking ?? {}, 'booking.');
  /** The other side of the transfer. */
  const other = (key: string) =>
    textOf(inner.objectOrNone('client')?.source[key] ?? inner.objectOrNone('captain')?.source[key]);
  // Looks in the nearest place first: the record, its booking, the extra data, and last a text
  // search through the whole record. Only null and undefined lead on to the next place, so a 0
  // ends the search. Extra data sent as JSON text has to be parsed beforehand, because its quotes
  // are escaped in the searched text and the pattern would not match.
  const captainAmount = (key: string) =>
    decimalOf(source[key] ?? booking?.[key] ?? extra?.[key] ?? searchAmount(source, key)) ?? 0;
  // An `id` that is present must be a whole number here: the text "5" throws, whereas a movement
  // accepts "7" as 7. The booking's id wins over that of the extra data, and a record without a
  // readable time gets the current one.
  return {
    id: new Reader(source).integerOrNone('id') ?? 0,
    code: textOf(firstOf(source, ['transaction_id', 'code'])) ?? '',
    bookingId: wholeOf(booking?.id) ?? wholeOf(extra?.id),
    email: other('name') ?? textOf(source.email),
    phone: other('phone') ?? textOf(source.phone),
    amount: decimalOf(source.amount) ?? 0,
    currency: textOf(source.currency),
    method: textOf(source.method),
    status: textOf(source.status) ?? 'pending',
    transactionId: textOf(source.transaction_id),
    createdAt: writtenTimeOf(booking?.created_at ?? firstOf(source, ['transferred_at', 'created_at'])) ?? new Date(),
    booking,
    transactionData: extra,
    captainAmountDiscount: captainAmount('captain_amount_discount'),
    captainAmountPromotion: captainAmount('captain_amount_promotion'),
  };
}

/** Comes as an object or as the text of one. */
const readExtra = (value: unknown): Json | undefined =>
  isObject(value) ? value : parseObject(textIn(value)?.trim() ?? '');

/** The two amounts may lie anywhere deeper in the record. */
const searchAmount = (source: Json, key: string): string | undefined =>
  new RegExp(`"${key}"\\s*:\\s*"?([\\d.]+)`).exec(JSON.stringify(source))?.[1];
