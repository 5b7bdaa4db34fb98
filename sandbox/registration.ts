/*
 * Takes a captain from registration to a usable account, and lets him replace a forgotten
 * password. register checks the body, keeps the pictures and adds an inactive captain, who is sent
 * a code; verify takes that code and activates him. For a reset, a token is remembered per world
 * and mailed as a link, and the page behind the link uses it up.
 */
import { type Captain, captainsOf, newCaptain } from './auth.ts';
import type { Fields } from './body.ts';
import { sendCode, takeCode } from './codes.ts';
import { isKnownModel } from './lookups.ts';
import { sendMail } from './mail.ts';
import { type Call, good, type Reply, refused, type Sandbox } from './sandbox.ts';
import { keepUpload } from './uploads.ts';
import { perWorld, type World } from './world.ts';

/**
 * mistake goes through these in order and before the pictures, so the order decides which missing
 * field is reported first.
 */
const TEXTS = ['name', 'email', 'password', 'phone', 'whatsapp', 'click', 'address', 'gender', 'city_id', 'car_id'];
const PICTURES = ['personal_photo', 'license_photo', 'criminal_record', 'id_photo', 'id_back_photo', 'photo'];
/**
 * In bytes: 2,097,152. A picture of exactly this size still passes.
 */
const LARGEST_PICTURE = 2 * 1024 * 1024;

const invalid = (message: string): Reply => refused(message, 422);
const same = (a: string, b: unknown): boolean => a.toLowerCase() === String(b).toLowerCase();

/**
 * One address may be an email or a phone. The phone is compared strictly, so a number instead of a
 * string finds nobody.
 */
const find = (world: World, address: unknown): Captain | undefined =>
  captainsOf(world).find(({ email, phone }) => same(email, address) || phone === address);

/**
 * A field may be absent, a single file or a list of them. Flattening makes a list of each case,
 * and the filter drops whatever is not a file, such as a text sent under a picture's name.
 */
const picturesIn = (body: Fields, field: string): File[] =>
  [body[field]].flat().filter((value): value is File => value instanceof File);

/** The first thing that is wrong with a registration. */
function mistake(world: World, body: Fields): string | undefined {
  // An empty text counts as missing, and so does a picture field without any file.
  const missing = TEXTS.find((field) => !body[field]) ?? PICTURES.find((field) => !picturesIn(body, field).length);
  if (missing) return `The ${missing} field is required.`;
  if (body.password !== body.password_confirmation) return 'The password confirmation does not match.';
  // 9627 and eight more digits, twelve in all, as in 962790000001.
  if (!/^9627\d{8}$/.test(String(body.phone))) return 'The phone format is invalid.';
  if (find(world, body.email)) return 'The email has already been taken.';
  if (find(world, body.phone)) return 'The phone has already been taken.';
  // The model may be left out. If it is given, it has to fit the chosen car.
  if (body.model_car_id && !isKnownModel(String(body.car_id), String(body.model_car_id))) {
    return 'The selected model does not belong to the car.';
  }
  // Vehicle photos join only here, so they may be absent, but those that are sent must pass the
  // same checks of type and size.
  const pictures = [...PICTURES, 'vehicle_photos[]'].flatMap((field) => picturesIn(body, field));
  if (pictures.some(({ type }) => !type.startsWith('image/'))) return 'Every document must be an image.';
  return pictures.some(({ size }) => size > LARGEST_PICTURE) ? 'An image is larger than 2 MB.' : undefined;
}

async function register({ world, body, headers }: Call): Promise<Reply> {
  if (headers.app_type !== 'captain') return invalid('The app type is missing.');
  // Everything is checked before the first upload, so a refused registration leaves no pictures
  // behind.
  const wrong = mistake(world, body);
  if (wrong) return invalid(wrong);
  const addresses: Record<string, string> = {};
  for (const field of [...PICTURES, 'vehicle_photos[]']) {
    for (const picture of picturesIn(body, field)) addresses[field] = await keepUpload(world, field, picture);
  }
  const captains = captainsOf(world);
  // One above the highest id: after 881 comes 882. The list is read after the uploads, and nothing
  // is awaited from here to the push, so two registrations at once can't get the same id.
  const id = Math.max(...captains.map((known) => known.id)) + 1;
  const captain = newCaptain(id, {
    name: String(body.name),
    email: String(body.email).toLowerCase(),
    phone: String(body.phone),
    password: String(body.password),
    isActive: false,
    isVerified: false,
    wallet: { amount: '0.00', debit: '0.00', code: `W${id}` },
    photo: addresses.personal_photo ?? '',
  });
  captains.push(captain);
  // The captain stays inactive and unverified until verify accepts this code.
  sendCode(world, captain);
  return good({ id, email: captain.email }, 'Registered');
}

/** Takes the code, or sends a new one. Here the papers are reviewed at once, so a verified captain may drive. */
function verify({ world, body }: Call): Reply {
  const byId = captainsOf(world).find(({ id }) => String(id) === String(body.id));
  const byEmail = find(world, body.email);
  const captain = byId ?? byEmail;
  // The id and the email may each be left out, but those that are given must lead to the same
  // captain. The id of one with the email of another is refused, as is an unknown id with a known
  // email.
  if (!captain || (body.id && captain !== byId) || (body.email && captain !== byEmail)) {
    return invalid('لا يوجد حساب بهذه البيانات');
  }
  // A request for a new code ends here, before any code is checked, and changes neither flag.
  if (body.status === 'email') {
    sendCode(world, captain);
    return good(null, 'code_resent_success');
  }
  if (!takeCode(world, captain, body.verification_code)) return refused('الرمز غير صحيح');
  captain.isVerified = true;
  captain.isActive = true;
  return good(null, 'Verified');
}

/**
 * The captain behind each open reset link, by token. A token of one world means nothing in
 * another.
 */
const resetsOf = perWorld<Map<string, Captain>>(() => new Map());

function sendResetLink({ world, body }: Call): Reply {
  const captain = find(world, body.email);
  if (!captain) return invalid('لا يوجد حساب بهذا البريد');
  // In base 36 the number reads "0." and then letters and digits. Cutting off the first two
  // characters leaves a text that fits into a path.
  const token = Math.random().toString(36).slice(2);
  resetsOf(world).set(token, captain);
  sendMail(world, { to: captain.email, text: 'Choose a new password:', code: `/sandbox/reset-password/${token}` });
  return good(null, 'Sent');
}

const page = (content: string): Reply => ({
  raw: { type: 'text/html; charset=utf-8', data: `<meta name="viewport" content="width=device-width">${content}` },
});

export function answerRegistration(sandbox: Sandbox): void {
  sandbox.on('POST', '/api/captain/register', register);
  sandbox.on('POST', '/api/verification-account', verify);
  sandbox.on('POST', '/api/password/email', sendResetLink);
  // The page behind the link, which belongs to the backend.
  sandbox.on('GET', '/sandbox/reset-password/:token', ({ world, params }) =>
    resetsOf(world).has(params.token ?? '')
      ? page('<form method="post"><label>New password <input name="password"></label> <button>Save</button></form>')
      : page('This link no longer works.'),
  );
  // The form names no action, so the browser posts to the address it was loaded from and the token
  // comes back in the path.
  sandbox.on('POST', '/sandbox/reset-password/:token', ({ world, params, body }) => {
    const captain = resetsOf(world).get(params.token ?? '');
    // Deleting tells whether the token was still there. It goes before the password is set, so a
    // link works once; merely opening the page doesn't use it up.
    if (!captain || !resetsOf(world).delete(params.token ?? '')) return page('This link no longer works.');
    captain.password = String(body.password);
    return page('Your new password works now.');
  });
}
