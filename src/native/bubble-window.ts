import { PlatformError } from './channel';

const SIZE = { width: 240, height: 72 };

/**
 * The small window that stays above other apps, where the browser has one (phones have none).
 * It opens from a tap only, so an open window is what the permission to draw over other apps is elsewhere: it stays
 * until the captain closes it, bright while the app is away and dim while the app is in front.
 */
export class BubbleWindow {
  private button?: HTMLButtonElement;

  get isOpen(): boolean {
    return this.button !== undefined;
  }

  async open(): Promise<void> {
    if (this.isOpen) return;
    const opener = window.documentPictureInPicture;
    if (!opener) throw new PlatformError('unavailable', 'This browser has no window above other apps');
    const bubble = await opener.requestWindow(SIZE);
    bubble.addEventListener('pagehide', () => {
      this.button = undefined;
    });
    const button = bubble.document.createElement('button');
    button.style.cssText =
      'position:fixed;inset:0;border:0;background:#ffbc07;color:#1a1a1a;font:700 20px "Cairo Variable",system-ui;cursor:pointer;transition:opacity .3s';
    button.onclick = () => window.focus();
    bubble.document.body.style.background = '#0d0d0d';
    bubble.document.body.append(button);
    this.button = button;
    this.show(document.title);
    this.rest();
  }

  show(text: string): void {
    if (!this.button) throw new PlatformError('permission_denied', 'The captain has not opened the window');
    this.button.textContent = text;
    this.button.style.opacity = '1';
  }

  rest(): void {
    if (this.button) this.button.style.opacity = '0.4';
  }
}
