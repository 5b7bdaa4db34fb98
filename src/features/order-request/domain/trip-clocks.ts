/** The client has this long to come; then the captain may cancel. */
const WAITING_TIME = 300;
const MINUTE = 60;

/**
 * What is counted during a trip. Everything follows from moments, not from ticks, so a phone that slept or an app that
 * was loaded again reads the same. Moments are milliseconds since the epoch.
 */
export interface TripClocks {
  /** The countdown for the client began. */
  waitingSince?: number;
  /** The captain reported his arrival: from here each full minute of waiting costs. */
  feeSince?: number;
  startedAt?: number;
  /** Full minutes of standing still during the trip. */
  standingMinutes: number;
}

const secondsBetween = (from: number, to: number): number => Math.max(0, Math.floor((to - from) / 1000));

export function waitingSecondsLeft({ waitingSince }: TripClocks, now: number): number {
  return waitingSince === undefined ? WAITING_TIME : Math.max(0, WAITING_TIME - secondsBetween(waitingSince, now));
}

/** True from the second after the countdown has shown 00:00. */
export function hasWaitedLongEnough({ waitingSince }: TripClocks, now: number): boolean {
  return waitingSince !== undefined && secondsBetween(waitingSince, now) > WAITING_TIME;
}

export const elapsedSeconds = ({ startedAt }: TripClocks, now: number): number =>
  startedAt === undefined ? 0 : secondsBetween(startedAt, now);

/** The minutes that the client pays for: waiting before the start, standing still after it. */
export function chargedMinutes({ feeSince, startedAt, standingMinutes }: TripClocks, now: number): number {
  const waited = feeSince === undefined ? 0 : secondsBetween(feeSince, startedAt ?? now);
  return Math.floor(waited / MINUTE) + standingMinutes;
}

const pad = (value: number): string => String(value).padStart(2, '0');

/** 09:05, and from one hour on 01:02:03. */
export function formatElapsedTime(seconds: number): string {
  const [hours, minutes, rest] = [Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60, seconds % 60];
  return [...(hours > 0 ? [hours] : []), minutes, rest].map(pad).join(':');
}
