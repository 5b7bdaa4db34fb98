import { settings } from './settings';

/** What stands in an address that names the site but no picture. */
const NO_PICTURE = ['', '/', '/public', '/public/'];

export const ImageUrlHelper = {
  /** The address of a picture as the backend stores it, or nothing when there is none behind it. */
  getFullImageUrl(reference: string | undefined): string | undefined {
    if (!reference || reference === 'NONE') return undefined;
    const text = reference.trim();
    if (/^https?:\/\//.test(text)) return isPicture(text) ? text : undefined;
    const path = text.replace(/^\//, '').replace(/^public\//, '');
    return path === '' || path === 'public' ? undefined : `${settings.siteRoot}/public/${path}`;
  },
};

function isPicture(address: string): boolean {
  return !URL.canParse(address) || !NO_PICTURE.includes(new URL(address).pathname);
}
