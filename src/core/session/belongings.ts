import { parseObject } from '../format/json';
import type { AppPreferences } from '../storage/app-preferences';
import { TRIP_KEYS } from '../storage/preference-access';

/** The stored order of a running trip. */
const ORDER_KEYS = [
  'current_order_data',
  'order_status',
  'last_update_time',
  'order_start_time',
  'trip_state_data',
  'price_calculations_data',
];

const TRIP = new Set<string>([...TRIP_KEYS, ...ORDER_KEYS]);
const PHONE = new Set(['language_code', 'theme_mode', 'onboarding_completed']);
const ASIDE = 'kept_for_captain_';

/** What belongs to the phone rather than to a captain, and what was put aside for one. */
export const isKeptForAll = (key: string): boolean =>
  PHONE.has(key) || key.endsWith('_intro_seen') || key.startsWith(ASIDE);

/** What exists nowhere but on this phone: a running trip, his reading and his prayers. */
const isHis = (key: string): boolean => TRIP.has(key) || key.startsWith('quran_') || key.startsWith('prayer_');

/** Keeps the captain's belongings under his id, where the next captain cannot see them. */
export async function putAside(preferences: AppPreferences): Promise<void> {
  const captainId = preferences.getUserId();
  const his = preferences.keys().filter(isHis);
  if (captainId === undefined || his.length === 0) return;
  const belongings = Object.fromEntries(his.map((key) => [key, preferences.getData(key)]));
  await preferences.setData(ASIDE + captainId, JSON.stringify(belongings));
}

export async function giveBack(preferences: AppPreferences, captainId: number): Promise<void> {
  const kept = preferences.getString(ASIDE + captainId);
  if (kept === undefined) return;
  const writes = Object.entries(parseObject(kept) ?? {}).map(([key, value]) => preferences.setData(key, value));
  await Promise.all([...writes, preferences.removeData(ASIDE + captainId)]);
}
