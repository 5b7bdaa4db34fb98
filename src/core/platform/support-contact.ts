import { openWhatsApp } from './links';
import { settings } from './settings';

/** Whom the captain can write to. The remote settings name the number; until they are there, the build does. */
export class SupportContact {
  phone = '';

  openChat(text?: string): boolean {
    return openWhatsApp(this.phone || settings.supportWhatsAppFallback, text);
  }
}
