/*
 * Checks how stored values of odd kinds turn into ids, texts and flags, and how writes reach the
 * database. stored() opens a new AppPreferences on the database that beforeEach empties, and fills
 * it through setData. A new instance knows only what the database holds, so a second one shows
 * what was really saved.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { Logger } from '../platform/logger';
import { AppPreferences } from './app-preferences';
import { clearStore } from './kv';

/**
 * The user is written as plain JSON text, without saveUserModel, so that fields which that method
 * drops can be present.
 */
async function stored(values: Record<string, unknown>, user?: object): Promise<AppPreferences> {
  const preferences = new AppPreferences(new Logger());
  await preferences.init();
  for (const [key, value] of Object.entries(values)) await preferences.setData(key, value);
  if (user) await preferences.setData('user_model', JSON.stringify(user));
  return preferences;
}

beforeEach(() => clearStore('prefs'));

describe('the ids of the signed-in captain', () => {
  // In the fourth row the captain's id 0 is not positive, so getCaptainId falls to the stored 7.
  // getCaptainProfileId gives nothing there, because ?? passes over only null and undefined and so
  // stops at the 0.
  test.each([
    [{}, undefined, [undefined, undefined, undefined, undefined]],
    [{}, { id: '42' }, [42, 42, undefined, 42]],
    [{}, { id: 'abc' }, [undefined, undefined, undefined, undefined]],
    [{ captainId: 7 }, { id: 880, captain: { id: 0 } }, [880, 7, undefined, 880]],
    [{}, { id: 880, captain: { id: 57, captain_user_id: 15 } }, [880, 57, 57, 15]],
    [{ userId: 57, captainUserId: 880 }, undefined, [57, 57, undefined, 57]],
  ])('%j and %j', async (values, user, [userId, captainId, profileId, captainUserId]) => {
    const preferences = await stored(values, user);
    expect(preferences.getUserId()).toBe(userId);
    expect(preferences.getCaptainId()).toBe(captainId);
    expect(preferences.getCaptainProfileId()).toBe(profileId);
    expect(preferences.getCaptainUserId()).toBe(captainUserId);
  });
});

test('a member of another kind gives its text, or nothing', async () => {
  const preferences = await stored(
    {},
    { id: 1, name: 12, captain: 'none', wallet: { amount: 3.5, wallet_code: 12345 } },
  );
  expect(preferences.getUserName()).toBe('12');
  expect(preferences.getCaptainData()).toBeUndefined();
  expect(preferences.getWalletBalance()).toBe('3.5');
  expect(preferences.getWalletCode()).toBe('12345');
});

test("the wallet's code is never the account's one-time code, and that one is not stored", async () => {
  const preferences = await stored({}, { id: 1, verification_code: '998877' });
  expect(preferences.getWalletCode()).toBeUndefined();
  // Saving the balance rewrites the whole record through saveUserModel, which leaves
  // verification_code out.
  await preferences.saveWalletBalance(25);
  expect(preferences.getUserModel()).toEqual({
    id: 1,
    wallet: { amount: '25.0', currency: 'JOD' },
    wallet_balance: 25,
  });
});

// The comparison is strict and minds case: 'False' and null match none of the four values that
// mean blocked.
test.each([
  [1, false],
  [0, true],
  ['0', true],
  ['false', true],
  ['False', false],
  [false, true],
  [null, false],
])('"is_active" %s: blocked is %s', async (is_active, blocked) => {
  expect((await stored({}, { is_active })).isUserBlocked()).toBe(blocked);
});

test('another page of the app sees what was written, and a broken record counts as none', async () => {
  const preferences = await stored({ user_model: '{broken' });
  expect(preferences.getUserModel()).toBeUndefined();
  // Only the presence of the key counts here, not whether its text can be parsed.
  expect(preferences.isLoggedInUser()).toBe(true);
  await expect(preferences.setData('x', { a: 1 })).rejects.toThrow('Unsupported data type: Map');
  const other = new AppPreferences(new Logger());
  await other.init();
  expect(other.getString('user_model')).toBe('{broken');
});

test('what a full phone refuses is written with the next value that it takes', async () => {
  const preferences = await stored({});
  const put = vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError');
  });
  await expect(preferences.setData('trip_started', true)).rejects.toThrow('full');
  put.mockRestore();
  // This batch holds distance and the refused trip_started, whose value is taken from the copy in
  // memory.
  await preferences.setData('distance', '3 km');
  // The first instance would answer from memory, so a new one reads the database.
  const restarted = await stored({});
  expect([restarted.getData('trip_started'), restarted.getData('distance')]).toEqual([true, '3 km']);
});
