import type { Captain } from './auth.ts';
import { sendMail } from './mail.ts';
import { perWorld, type World } from './world.ts';

const codesOf = perWorld<Map<number, string>>(() => new Map());

/** Sends a captain a code to verify his account with. An earlier one no longer works. */
export function sendCode(world: World, { id, email }: Captain): void {
  const code = String(Math.floor(100_000 + Math.random() * 900_000));
  codesOf(world).set(id, code);
  sendMail(world, { to: email, text: 'Your code is', code });
}

/** Each code opens its account once. */
export function takeCode(world: World, { id }: Captain, code: unknown): boolean {
  const codes = codesOf(world);
  return codes.get(id) === code && codes.delete(id);
}
