import { settings } from '../platform/settings';

const EMPTY_PATHS = ['', '/', '/public', '/public/'];

function parse(address: string, base?: string): URL | undefined {
  try {
    return new URL(address, base);
  } catch {
    return undefined;
  }
}

/** The backend names pictures by their path in its public folder, by a whole address, or by words for "none". */
export const ImageUrlHelper = {
  /** The whole address, or nothing when there is no picture. */
  getFullImageUrl(reference: string | undefined, siteRoot = settings.siteRoot): string | undefined {
    if (!reference || reference === 'NONE') return undefined;
    const text = reference.trim();
    if (/^https?:\/\//.test(text)) {
      const url = parse(text);
      return url && EMPTY_PATHS.includes(url.pathname) ? undefined : text;
    }
    const path = text.replace(/^\//, '').replace(/^public\//, '');
    return path === '' || path === 'public' ? undefined : `${siteRoot}/public/${path}`;
  },

  /** The same for a picture on a page: always encrypted, but for the address that the app itself comes from. */
  getNetworkImage(reference: string | undefined): string | undefined {
    const address = ImageUrlHelper.getFullImageUrl(reference);
    const url = address === undefined ? undefined : parse(address, location.href);
    if (url?.protocol === 'http:' && url.host !== location.host) url.protocol = 'https:';
    return url?.href;
  },
};
