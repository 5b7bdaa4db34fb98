/*
 * Pins down how typed identifiers are classified and normalised, and how a failed sign-in is
 * turned into the captain's next step.
 */
import { expect, test } from 'vitest';
import { detectInputType, normalizeIdentifier } from './identifier';
import { judgeFailure } from './sign-in-outcome';

// Kind and sent text are judged separately: '+44 20 1234' counts as a user name because of its
// spaces, yet its leading plus still reduces it to digits.
test.each([
  ['', 'phone', ''],
  ['0791234567', 'phone', '962791234567'],
  ['791234567', 'phone', '962791234567'],
  ['+962791234567', 'phone', '962791234567'],
  ['00962791234567', 'phone', '962791234567'],
  ['+44 20 1234', 'username', '44201234'],
  ['@Captain.One', 'email', 'Captain.One'],
  ['@ali', 'username', 'ali'],
  [' Samer@Example.COM ', 'email', 'samer@example.com'],
])('"%s" looks like %s and is sent as "%s"', (typed, kind, sent) => {
  expect(detectInputType(typed)).toBe(kind);
  expect(normalizeIdentifier(typed)).toBe(sent);
});

// An inactive account wins over a userId. With a userId, 'samer' is dropped as the address while a
// phone number is kept.
test.each([
  [{ message: 'Account INACTIVE', userId: 15 }, 'samer', { kind: 'pending' }],
  [{ message: 'Wrong', userId: 15 }, 'samer', { kind: 'unverified', email: undefined, userId: 15, alreadySent: false }],
  [
    { message: 'Wrong', userId: 15 },
    '962791234567',
    { kind: 'unverified', email: '962791234567', userId: 15, alreadySent: false },
  ],
  [
    { message: 'A verification code was already sent' },
    'samer',
    { kind: 'unverified', email: 'samer', userId: undefined, alreadySent: true },
  ],
  [{ message: 'كلمة المرور غير صحيحة' }, 'samer', { kind: 'error', message: 'كلمة المرور غير صحيحة' }],
])('%j leads to the right place', (failure, identifier, outcome) => {
  // toEqual treats a key holding undefined like an absent one.
  expect(judgeFailure({ kind: 'SignInFailure', ...failure }, identifier)).toEqual(outcome);
});
