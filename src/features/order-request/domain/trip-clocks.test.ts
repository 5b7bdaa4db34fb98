/*
 * Pins the trip arithmetic at its boundaries, with moments passed in as plain numbers, so no timer
 * or fake clock is needed. The countdown, fee, elapsed-time and formatting cases call pure
 * functions, while the standing cases feed readings to a meter and add up the minutes it hands
 * back.
 */
import { describe, expect, test } from 'vitest';
import { StandingMeter } from './standing-meter';
import {
  chargedMinutes,
  elapsedSeconds,
  formatElapsedTime,
  hasWaitedLongEnough,
  waitingSecondsLeft,
} from './trip-clocks';

const SECOND = 1000;

test.each([
  [0, 300, false],
  [1, 299, false],
  [300, 0, false],
  [301, 0, true],
  [900, 0, true],
])('%s s after the arrival there are %s s left; expired: %s', (seconds, left, expired) => {
  const clocks = { waitingSince: 0, standingMinutes: 0 };
  expect(waitingSecondsLeft(clocks, seconds * SECOND)).toBe(left);
  expect(hasWaitedLongEnough(clocks, seconds * SECOND)).toBe(expired);
});

test('waiting is charged by the full minute until the start, however long the phone slept', () => {
  const waiting = { feeSince: 0, standingMinutes: 0 };
  expect(chargedMinutes(waiting, 59 * SECOND)).toBe(0);
  expect(chargedMinutes(waiting, 600 * SECOND)).toBe(10);
  // The start at 150 s freezes the waiting at 2 full minutes; with 3 standing minutes that makes
  // 5, however late it is asked.
  const started = { feeSince: 0, startedAt: 150 * SECOND, standingMinutes: 3 };
  expect(chargedMinutes(started, 9000 * SECOND)).toBe(5);
  expect(elapsedSeconds(started, 750 * SECOND)).toBe(600);
  expect(elapsedSeconds(started, 0)).toBe(0);
});

test.each([
  [0, '00:00'],
  [545, '09:05'],
  [3599, '59:59'],
  [3600, '01:00:00'],
  [90061, '25:01:01'],
])('%s seconds show as %s', (seconds, text) => expect(formatElapsedTime(seconds)).toBe(text));

describe('standing still', () => {
  const stand = (seconds: number, speed = 0.2, every = 1) => {
    const meter = new StandingMeter();
    let minutes = 0;
    // Both ends are fed, so 60 seconds at the default interval take 61 calls; the sum works
    // because a call returns only newly completed minutes.
    for (let at = 0; at <= seconds; at += every) minutes += meter.add(speed, at * SECOND);
    return minutes;
  };

  test.each([
    [59, 0],
    [60, 1],
    [125, 2],
  ])('%s seconds are %s minutes', (seconds, minutes) => expect(stand(seconds)).toBe(minutes));

  test('moving is not standing, and time without positions never is', () => {
    expect(stand(600, 0.55)).toBe(0);
    expect(stand(3600, 0, 600)).toBe(0);
  });
});
