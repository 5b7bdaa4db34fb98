import { onLifecycleChange } from './app-lifecycle';

/** The status window that floats over other apps. Both calls deal with their own failures. */
export interface StatusBubble {
  showBubble(): Promise<unknown>;
  hideBubble(): Promise<unknown>;
}

/** Shows the bubble while another app is in front. */
export class AppLifecycleObserver {
  constructor(private readonly bubble: StatusBubble) {}

  /** Observes until the returned function is called. */
  start(): () => void {
    return onLifecycleChange(
      (state) => void (state === 'paused' ? this.bubble.showBubble() : this.bubble.hideBubble()),
    );
  }
}
