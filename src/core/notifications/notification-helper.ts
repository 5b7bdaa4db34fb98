import type { AlertSounds, SoundName } from './alert-sounds';

const NEW_ORDER_SECONDS = 15;
const CANCELLATION_SECONDS = 5;
const PULSE = 500;
const BETWEEN_PULSES = 1000;
const SHORT_PATTERN = [1000, 300, 1000];

type Vibrate = (pattern: number | number[]) => void;

/** A phone without a vibrator, and a page that was never touched, answer false or have no such function. */
const vibratePhone: Vibrate = (pattern) => {
  navigator.vibrate?.(pattern);
};

/** Makes the phone ring and vibrate. One timed alert runs at a time; a new one takes the place of the old. */
export class NotificationHelper {
  private alertTimer?: ReturnType<typeof setTimeout>;
  private vibrationTimer?: ReturnType<typeof setInterval>;

  constructor(
    private readonly sounds: AlertSounds,
    private readonly vibrate: Vibrate = vibratePhone,
  ) {}

  playNewOrderAlert = (): void => this.playSoundAndVibrateForDuration(NEW_ORDER_SECONDS);
  playCancellationAlert = (): void => this.playSoundAndVibrateForDuration(CANCELLATION_SECONDS, 'order_cancelled');

  playSoundAndVibrateForDuration(seconds: number, sound: SoundName = 'order_alert'): void {
    this.stopSoundAndVibration();
    this.alertTimer = setTimeout(() => this.stopSoundAndVibration(), seconds * 1000);
    this.sounds.loop(sound);
    this.vibrate(PULSE);
    this.vibrationTimer = setInterval(() => this.vibrate(PULSE), BETWEEN_PULSES);
  }

  /** For ordinary messages. An alert that rings goes on. */
  playSystemSoundAndVibrate(): void {
    this.sounds.playOnce('notification');
    this.vibrate(SHORT_PATTERN);
  }

  /** Ends the alert for good: no vibration follows. Does no harm when nothing rings. */
  stopSoundAndVibration(): void {
    clearTimeout(this.alertTimer);
    clearInterval(this.vibrationTimer);
    this.sounds.stop();
    this.vibrate(0);
  }
}
