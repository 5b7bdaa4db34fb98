/*
 * Checks which stored picture references become an address and which name no picture.
 */
import { expect, test } from 'vitest';
import { ImageUrlHelper } from './image-url-helper';

// Expected paths start at /public because siteRoot is "/api" with its ending cut off.
test.each([
  ['/public/photos/a.jpg', '/public/photos/a.jpg'],
  ['photos/a.jpg', '/public/photos/a.jpg'],
  [' https://example.com/a.jpg ', 'https://example.com/a.jpg'],
  ['javascript:alert(1)', '/public/javascript:alert(1)'],
  ...['', 'NONE', 'public', '/public/', 'https://example.com', 'http://example.com/public/'].map((none) => [
    none,
    undefined,
  ]),
])('"%s" loads from %s', (reference, address) => expect(ImageUrlHelper.getFullImageUrl(reference)).toBe(address));
