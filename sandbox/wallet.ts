/*
 * Answers the wallet's calls: transfers between captains, recharge cards and the look-up of a
 * captain. transfer and charge change balances through move, which also writes the Movement that
 * movementsReply lists. Movements, transfers and cards are kept per world. A card ending in 0
 * takes two calls: chargeByCard sets it waiting, and verifyOtp charges it.
 */
import { type Captain, captainsOf, signedIn } from './auth.ts';
import { localTime } from './rides/replies.ts';
import { type Call, good, refused, type Sandbox } from './sandbox.ts';
import { perWorld } from './world.ts';

interface Movement {
  id: number;
  captainId: number;
  type: 'deposit' | 'withdraw';
  amount: number;
  bookingId?: number;
  reason: string;
  notes: string;
  at: number;
}

interface Transfer {
  id: number;
  sender: Captain;
  receiver: Captain;
  amount: number;
  at: number;
}

/** Hours ago, the dinars (less than 0 went out), and what for. */
const SEED: [hours: number, dinars: number, reason: string, notes: string, bookingId?: number][] = [
  [2.2, 0.5, 'promotion', 'تعويض خصم الراكب', 5119],
  [2.3, -0.23, 'commission', 'عمولة رحلة', 5119],
  [5, 11.25, 'booking', 'أجرة دُفعت من محفظة الراكب', 5117],
  [26, -5, 'transfer', 'تحويل إلى كابتن'],
  [49, 20, 'card', 'شحن ببطاقة'],
  [75, 1.82, 'booking', 'أجرة دُفعت من محفظة الراكب', 5112],
];

/**
 * Gives a world a history to start with: the newest entry has id 900, the sixth 895. These entries
 * are not added to the balance.
 */
const movementsOf = perWorld<Movement[]>(() =>
  SEED.map(([hours, dinars, reason, notes, bookingId], index) => ({
    id: 900 - index,
    captainId: 881,
    type: dinars > 0 ? 'deposit' : 'withdraw',
    amount: Math.abs(dinars),
    bookingId,
    reason,
    notes,
    at: Date.now() - hours * 3600_000,
  })),
);

const transfersOf = perWorld<Transfer[]>(() => []);

/** Changes a balance, and writes down why. */
export function move(
  { world }: Pick<Call, 'world'>,
  captain: Captain,
  dinars: number,
  reason: string,
  notes: string,
  bookingId?: number,
) {
  const movements = movementsOf(world);
  // The balance is a string with two decimals: '12.30' and -5 make '7.30'. move does not stop it
  // from falling below 0, so transfer checks the amount first.
  captain.wallet.amount = (Number(captain.wallet.amount) + dinars).toFixed(2);
  // The seed has 6 entries with ids up to 900, so the first new id is 907, and later ones count up
  // from there.
  movements.push({
    id: 901 + movements.length,
    captainId: captain.id,
    type: dinars > 0 ? 'deposit' : 'withdraw',
    amount: Math.abs(dinars),
    bookingId,
    reason,
    notes,
    at: Date.now(),
  });
}

export const movementsReply = ({ world }: Pick<Call, 'world'>, { id }: Captain) =>
  movementsOf(world)
    .filter(({ captainId }) => captainId === id)
    .map((movement) => ({
      id: movement.id,
      wallet_id: id,
      booking_id: movement.bookingId ?? null,
      type: movement.type,
      type_choose: movement.reason,
      amount: movement.amount.toFixed(2),
      notes: movement.notes,
      created_at: localTime(movement.at),
    }));

/** By the wallet's code, an e-mail address or a phone number, however that one is written. */
function findCaptain({ world }: Pick<Call, 'world'>, identifier: string): Captain | undefined {
  const text = identifier.trim();
  // Brings the ways of writing a number to one: '079…', '0096279…', '+96279…' and '79…' all become
  // '96279…'. Code and e-mail address are compared with the trimmed text instead.
  const phone = text.replace(/^(\+|00)?(962|0)?(?=7)/, '962');
  return captainsOf(world).find(
    ({ wallet, email, phone: own }) => [wallet.code, email].includes(text) || own === phone,
  );
}

function transfer(call: Call, sender: Captain) {
  const receiver = findCaptain(call, String(call.body.code ?? ''));
  const amount = Number(call.body.amount);
  if (!receiver || receiver === sender) return refused('لم نجد كابتنًا بهذا الرمز');
  // The negation also catches NaN from a missing or unreadable amount. The whole balance may go,
  // but not more. Both checks stand before the first move, so a refused transfer leaves both
  // balances alone.
  if (!(amount > 0) || amount > Number(sender.wallet.amount)) return refused('رصيدك لا يكفي لهذا التحويل');
  move(call, sender, -amount, 'transfer', `تحويل إلى ${receiver.name}`);
  move(call, receiver, amount, 'transfer', `تحويل من ${sender.name}`);
  const transfers = transfersOf(call.world);
  const id = transfers.length + 1;
  transfers.push({ id, sender, receiver, amount, at: Date.now() });
  return good({ id, transaction_id: `T${id}`, amount, status: 'completed' }, 'تم التحويل');
}

function transfers({ world }: Call, captain: Captain) {
  // Picks three fields, so that neither captain's wallet goes out with the list.
  const person = ({ id, name, phone }: Captain) => ({ id, name, phone });
  const own = transfersOf(world).filter(({ sender, receiver }) => sender === captain || receiver === captain);
  return good(
    own.map(({ id, sender, receiver, amount, at }) => ({
      id,
      sender: person(sender),
      receiver: person(receiver),
      amount,
      currency: 'JOD',
      transferred_at: localTime(at),
    })),
  );
}

/** Recharge cards have 12 digits and work once. One that ends in 0 asks for the code first. */
const CARD = /^\d{12}$/;
const CARD_VALUE = 10;
const CODE = '123456';

interface Cards {
  /**
   * Filled by charge, so a card that still waits for its code does not count as used.
   */
  used: Set<string>;
  /** By captain: the card that waits for its code. */
  waiting: Map<number, string>;
}

const cardsOf = perWorld<Cards>(() => ({ used: new Set(), waiting: new Map() }));

/**
 * Card replies tell the outcome in success, not in status as good and refused do.
 */
const answer = (success: boolean, message: string, more: object = {}) => ({ body: { success, message, ...more } });

function charge(call: Call, captain: Captain, card: string) {
  // Both ways of charging come through here, so the card is marked with or without a code.
  cardsOf(call.world).used.add(card);
  move(call, captain, CARD_VALUE, 'card', 'شحن ببطاقة');
  return answer(true, 'تم شحن محفظتك', { new_balance: captain.wallet.amount });
}

function chargeByCard(call: Call, captain: Captain) {
  const { used, waiting } = cardsOf(call.world);
  const card = String(call.body.card_number ?? '');
  if (!CARD.test(card)) return answer(false, 'رقم البطاقة غير صحيح');
  if (used.has(card)) return answer(false, 'استُخدمت هذه البطاقة من قبل');
  if (!card.endsWith('0')) return charge(call, captain, card);
  // One card waits per captain, and another that needs a code replaces it. The balance has not
  // changed yet.
  waiting.set(captain.id, card);
  return answer(true, 'أرسلنا لك رمز التأكيد', { requires_otp: true });
}

function verifyOtp(call: Call, captain: Captain) {
  const { waiting } = cardsOf(call.world);
  const card = waiting.get(captain.id);
  // A wrong code leaves the card waiting, so he can try again. The comparison is strict: otp has
  // to be a string.
  if (!card || call.body.otp !== CODE) return answer(false, 'الرمز غير صحيح');
  // Taken away before charging, so that sending the code again finds no card to charge.
  waiting.delete(captain.id);
  return charge(call, captain, card);
}

export function answerWallet(sandbox: Sandbox): void {
  sandbox.on('GET', '/api/transfer-wallet', signedIn(transfers));
  sandbox.on('POST', '/api/transfer-wallet', signedIn(transfer));
  // findCaptain also accepts a wallet's code or an e-mail address here, whatever the parameter is
  // called.
  sandbox.on('GET', '/api/getDataByPhone', (call) => {
    const found = findCaptain(call, call.query.phone ?? '');
    if (!found) return refused('لم نجد كابتنًا بهذا الرقم');
    const { id, name, email, phone } = found;
    return good({ id, name, email, phone });
  });
  sandbox.on('POST', '/api/card-charging', signedIn(chargeByCard));
  sandbox.on('POST', '/api/verify-otp', signedIn(verifyOtp));
  // Changes nothing: the code is a constant, and a waiting card goes on waiting.
  sandbox.on(
    'POST',
    '/api/reset-otp',
    signedIn(() => answer(true, 'أرسلنا لك رمزًا جديدًا')),
  );
}
