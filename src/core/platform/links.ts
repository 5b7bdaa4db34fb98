import { settings } from './settings';

const ALLOWED = /^(https|tel|mailto|whatsapp|geo|google\.navigation|comgooglemaps|waze):$/;

/** A phone number for a link: its digits and at most one leading "+", whatever the backend sent. */
export function phoneForLink(phone: string): string {
  const digits = phone.replace(/\D/g, '');
  return phone.trim().startsWith('+') ? `+${digits}` : digits;
}

/**
 * Opens an address outside the app. Only web pages, calls, mails, chats and maps are opened; anything else, and an
 * address that came without a scheme, is refused with false.
 */
export function openLink(address: string): boolean {
  let url: URL;
  try {
    url = new URL(address);
  } catch {
    return false;
  }
  const local = url.protocol === 'http:' && url.origin === location.origin;
  if (!ALLOWED.test(url.protocol) && !local) return false;
  // With "noopener" the browser answers null also on success, so the answer says nothing.
  window.open(url, url.protocol.startsWith('http') ? '_blank' : '_self', 'noopener,noreferrer');
  return true;
}

export const callPhone = (phone: string): boolean => {
  const number = phoneForLink(phone);
  return number !== '' && openLink(`tel:${number}`);
};

/** Opens a WhatsApp chat. The web address leads into the installed app, and to the web where there is none. */
export function openWhatsApp(phone: string, text?: string): boolean {
  const number = phoneForLink(phone).replace('+', '');
  if (!number) return false;
  const query = text ? `?text=${encodeURIComponent(text)}` : '';
  return openLink(`${settings.whatsAppWebAddress}${number}${query}`);
}
