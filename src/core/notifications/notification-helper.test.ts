/*
 * Drives the helper with a fake clock and a phone that writes each sound and vibration into one
 * log, so a test can check both the order and the second of every effect. Sounds and vibration
 * reach the same object by two routes: as the helper's sounds, and as its vibrate function.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { AlertSounds } from './alert-sounds';
import { NotificationHelper } from './notification-helper';

/** Notes what the phone does, with the second at which it does it. */
class Phone extends AlertSounds {
  readonly log: string[] = [];
  private readonly start = Date.now();

  private note = (what: string) => this.log.push(`${(Date.now() - this.start) / 1000} ${what}`);

  unlockAtFirstTouch = () => undefined;
  loop = (name: string) => this.note(`ring ${name}`);
  playOnce = (name: string) => this.note(`play ${name}`);
  stop = () => this.note('silence');
  /**
   * A pattern of 0 stops the vibration and is left out, so a stopped alert ends the log with
   * "silence".
   */
  vibrate = (pattern: number | number[]) => pattern !== 0 && this.note(`vibrate ${pattern}`);

  pulses = () => this.log.filter((line) => line.endsWith(' vibrate 500')).map((line) => Number.parseInt(line, 10));
}

let phone: Phone;
let helper: NotificationHelper;

beforeEach(() => {
  // Must come before the phone is built, which reads its start time from this clock.
  vi.useFakeTimers();
  phone = new Phone();
  helper = new NotificationHelper(phone, phone.vibrate);
});
afterEach(() => {
  vi.useRealTimers();
});

test('a new order rings for 15 seconds with a vibration in each, then nothing more', () => {
  helper.playNewOrderAlert();
  vi.advanceTimersByTime(60_000);
  // Pulses fall at seconds 0 to 14. At 15 the end timer, set before the pulse timer, fires first
  // and cancels the sixteenth.
  expect(phone.pulses()).toEqual(Array.from({ length: 15 }, (_, second) => second));
  expect(phone.log.at(-1)).toBe('15 silence');
});

test('a stopped alert stays stopped', () => {
  helper.playNewOrderAlert();
  vi.advanceTimersByTime(2500);
  helper.stopSoundAndVibration();
  vi.advanceTimersByTime(60_000);
  expect(phone.pulses()).toEqual([0, 1, 2]);
  expect(phone.log.at(-1)).toBe('2.5 silence');
});

test('a cancellation takes the place of the alert and rings for its own 5 seconds', () => {
  helper.playNewOrderAlert();
  vi.advanceTimersByTime(14_000);
  helper.playCancellationAlert();
  helper.playSystemSoundAndVibrate();
  vi.advanceTimersByTime(60_000);
  // The slice drops the first alert's own "silence" and "ring" at second 0. No "silence" at 15
  // proves that its end timer was cancelled.
  expect(phone.log.filter((line) => !line.endsWith('vibrate 500')).slice(2)).toEqual([
    '14 silence',
    '14 ring order_cancelled',
    '14 play notification',
    '14 vibrate 1000,300,1000',
    '19 silence',
  ]);
  expect(phone.pulses().at(-1)).toBe(18);
});
