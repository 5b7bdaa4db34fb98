import notification from '../../../assets/sounds/notification.ogg';
import orderAlert from '../../../assets/sounds/order_alert.ogg';
import orderCancelled from '../../../assets/sounds/order_cancelled.ogg';
import type { Logger } from '../platform/logger';

const SOUND_NAMES = ['order_alert', 'order_cancelled', 'notification'] as const;
export type SoundName = (typeof SOUND_NAMES)[number];

export abstract class AlertSounds {
  /** A page may make a sound only after the captain has touched it: this waits for that, and loads the sounds. */
  abstract unlockAtFirstTouch(): void;
  /** Rings over and over until `stop`. */
  abstract loop(name: SoundName): void;
  abstract playOnce(name: SoundName): void;
  /** Ends every sound, also one that is still being loaded. */
  abstract stop(): void;
}

const FILES: Readonly<Record<SoundName, string>> = {
  order_alert: orderAlert,
  order_cancelled: orderCancelled,
  notification,
};
const SAMPLE_RATE = 44_100;
const TOUCHES = ['pointerup', 'click', 'keydown'] as const;

/** Plays through Web Audio: an audio element would put a player with a pause button among the phone's notifications. */
export class WebAudioSounds extends AlertSounds {
  private context?: AudioContext;
  private readonly buffers = new Map<SoundName, Promise<AudioBuffer>>();
  private readonly playing = new Set<AudioBufferSourceNode>();
  private turn = 0;

  constructor(private readonly logger: Logger) {
    super();
  }

  unlockAtFirstTouch(): void {
    const unlock = () => {
      for (const touch of TOUCHES) removeEventListener(touch, unlock, true);
      for (const name of SOUND_NAMES) this.load(name).catch(this.report);
      // An alert that began before the touch rings from now on.
      if (this.playing.size > 0) this.context?.resume().catch(this.report);
    };
    if (navigator.userActivation?.hasBeenActive) unlock();
    else for (const touch of TOUCHES) addEventListener(touch, unlock, true);
  }

  loop = (name: SoundName): void => this.play(name, true);
  playOnce = (name: SoundName): void => this.play(name, false);

  stop(): void {
    this.turn++;
    for (const source of this.playing) source.stop();
  }

  private play(name: SoundName, loop: boolean): void {
    this.start(name, loop, this.turn).catch(this.report);
  }

  private async start(name: SoundName, loop: boolean, turn: number): Promise<void> {
    const buffer = await this.load(name);
    if (turn !== this.turn) return;
    this.context ??= new AudioContext();
    const { context } = this;
    const source = new AudioBufferSourceNode(context, { buffer, loop });
    source.connect(context.destination);
    source.onended = () => this.ended(source);
    this.playing.add(source);
    source.start();
    await context.resume();
  }

  /** A resting context costs no battery. */
  private ended(source: AudioBufferSourceNode): void {
    this.playing.delete(source);
    if (this.playing.size === 0) this.context?.suspend().catch(this.report);
  }

  private load(name: SoundName): Promise<AudioBuffer> {
    const known = this.buffers.get(name);
    if (known) return known;
    const loading = this.fetchSound(name);
    this.buffers.set(name, loading);
    // A sound that could not be loaded is tried again when it is next needed.
    loading.catch(() => this.buffers.delete(name));
    return loading;
  }

  private async fetchSound(name: SoundName): Promise<AudioBuffer> {
    const reply = await fetch(FILES[name]);
    if (!reply.ok) throw new Error(`The sound "${name}" answered ${reply.status}`);
    // Decoding needs a context of its own: the playing one would keep running, and cost battery, from here on.
    return new OfflineAudioContext(1, 1, SAMPLE_RATE).decodeAudioData(await reply.arrayBuffer());
  }

  private readonly report = (error: unknown): void => this.logger.error('❌ The alert makes no sound: ', error);
}
