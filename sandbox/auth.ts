/*
 * Holds the sandbox's captains and their tokens and answers signing in and out. signIn checks the
 * account and files a new token; signedIn wraps the answers of other routes and finds the captain
 * again by that token. Both lists are kept per world, so a token counts only in the world that
 * issued it. Two /sandbox routes let a test end all sessions or change a captain.
 */
import { sendCode } from './codes.ts';
import { type Call, good, type Reply, refused, type Sandbox } from './sandbox.ts';
import { perWorld } from './world.ts';

export interface Captain {
  /** The person; his captain's profile has another id. */
  id: number;
  profileId: number;
  name: string;
  email: string;
  username: string;
  phone: string;
  password: string;
  isActive: boolean;
  isVerified: boolean;
  isBanned: boolean;
  /**
   * Amounts are strings with their decimals, and userReply passes them on as they are.
   */
  wallet: { amount: string; debit: string; code: string };
  photo: string;
}

export const SEEDED_CAPTAIN = { phone: '0790000001', password: 'captain1' };

/**
 * Everything derives from the id: 881 gives profile 81, captain881 and the phone 962790000881.
 * Whatever is in change comes last and wins.
 */
export const newCaptain = (id: number, change: Partial<Captain> = {}): Captain => ({
  id,
  profileId: id - 800,
  name: 'سامر خليل أحمد الخطيب',
  email: `captain${id}@example.com`,
  username: `captain${id}`,
  phone: `96279000${String(id).padStart(4, '0')}`,
  password: SEEDED_CAPTAIN.password,
  isActive: true,
  isVerified: true,
  isBanned: false,
  wallet: { amount: '24.50', debit: '0.00', code: `W${id}` },
  photo: '',
  ...change,
});

/** Beside the captain to sign in as there is one for every state that an account can be in. */
export const captainsOf = perWorld<Captain[]>(() => [
  newCaptain(881, { phone: '962790000001', username: 'samer' }),
  newCaptain(882, { phone: '962790000002', name: 'رامي يوسف حسن عودة' }),
  newCaptain(883, { phone: '962790000003', isActive: false }),
  newCaptain(884, { phone: '962790000004', isVerified: false }),
  newCaptain(885, { phone: '962790000005', isBanned: true }),
]);

/**
 * The values are the very objects from captainsOf, so a captain changed during a test is changed
 * for his open sessions too.
 */
const tokensOf = perWorld<Map<string, Captain>>(() => new Map());

/** The captain whose token came with the call. */
function captainOf({ world, headers }: Pick<Call, 'world' | 'headers'>): Captain | undefined {
  // Without the header the key is an empty string, which is never filed, so the result is
  // undefined.
  return tokensOf(world).get((headers.authorization ?? '').replace('Bearer ', ''));
}

/** For answers that need a captain: without a valid token they are refused as a real backend does. */
export function signedIn(answer: (call: Call, captain: Captain) => Reply | Promise<Reply>) {
  return (call: Call): Reply | Promise<Reply> => {
    const caller = captainOf(call);
    return caller ? answer(call, caller) : refused('Unauthenticated.', 401);
  };
}

/**
 * One fixed moment for all dates, so replies do not differ from run to run.
 */
const DATE = '2026-01-15T08:00:00.000000Z';

/**
 * Mind the two ids: the outer one is the person's, the one under captain is the profile's. For
 * captain 881 they are 881 and 81.
 */
export function userReply(user: Captain) {
  return {
    id: user.id,
    name: user.name,
    email: user.email,
    username: user.username,
    phone: user.phone,
    address: 'عمّان',
    email_verified_at: user.isVerified ? DATE : null,
    type: 'captain',
    gender: 'male',
    is_active: user.isActive ? 1 : 0,
    personal_photo: user.photo,
    created_at: DATE,
    updated_at: DATE,
    wallet: {
      id: user.id,
      user_id: user.id,
      amount: user.wallet.amount,
      debit_balance: user.wallet.debit,
      currency: 'JOD',
      wallet_code: user.wallet.code,
      type: 'captain',
      created_at: DATE,
      updated_at: DATE,
    },
    captain: {
      id: user.profileId,
      user_id: user.id,
      captain_user_id: user.id,
      created_at: DATE,
      updated_at: DATE,
      number_passengers: 4,
      plate_number: '20-48213',
    },
    attachments: [],
  };
}

/**
 * The order decides what the caller learns: the state of an account only shows after the right
 * password, and a ban goes before a missing verification. isActive is not checked here; such a
 * captain gets a token, and is_active 0 in the reply tells the app.
 */
function signIn({ world, body }: Call): Reply {
  // The field is called email but may hold the phone or username too. It must equal the stored
  // form: 962790000001 is found, 0790000001 is not.
  const identifier = String(body.email ?? '');
  const user = captainsOf(world).find((known) => [known.email, known.phone, known.username].includes(identifier));
  if (!user || user.password !== body.password) return refused('رقم الهاتف أو كلمة المرور غير صحيحة', 401);
  if (user.isBanned) return { status: 403, body: { Acount: 'block', message: 'تم إيقاف حسابك لمخالفة الشروط.' } };
  if (!user.isVerified) {
    sendCode(world, user);
    // Refused, yet with status 200; id and email go along so that the app knows whose code to ask
    // for.
    return refused('Your account is not verified', 200, { data: { id: user.id, email: user.email } });
  }
  // The random part keeps several sessions of one captain apart; a new sign-in does not end the
  // earlier ones.
  const token = `sandbox-${user.id}-${Math.random().toString(36).slice(2)}`;
  tokensOf(world).set(token, user);
  return good({ ...userReply(user), access_token: token }, 'Signed in');
}

export function answerAuth(sandbox: Sandbox): void {
  sandbox.on('POST', '/api/login', signIn);
  sandbox.on(
    'POST',
    '/api/logout',
    signedIn(({ world, headers }) => {
      // Only this session ends; other tokens of the same captain go on working.
      tokensOf(world).delete((headers.authorization ?? '').replace('Bearer ', ''));
      return good(null);
    }),
  );
  // For tests: every token stops working, as when the backend ends its sessions.
  sandbox.on('POST', '/sandbox/expire-tokens', ({ world }) => {
    tokensOf(world).clear();
    return {};
  });
  sandbox.on('POST', '/sandbox/captain/:id', ({ world, params, body }) => {
    const user = captainsOf(world).find(({ id }) => String(id) === params.id);
    if (!user) return refused('No such captain', 404);
    // The merge is shallow: a wallet in the body replaces the whole wallet, so it must come with
    // all its fields.
    Object.assign(user, body);
    return { body: user };
  });
}
