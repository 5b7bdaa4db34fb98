// @vitest-environment jsdom
import { expect, test } from 'vitest';
import { ImageUrlHelper } from './image-url';

/**
 * The address stands in for the backend's root, without a slash at its end, because the path is
 * joined to it with one.
 */
const ROOT = 'https://captain.example.com';

// Addresses whose path is empty or just the public folder name no picture. One that can't be
// parsed comes back as it was written.
test.each([
  ['/public/users/7.jpg', `${ROOT}/public/users/7.jpg`],
  ['users/7.jpg', `${ROOT}/public/users/7.jpg`],
  [' NONE ', `${ROOT}/public/NONE`],
  ['http://cdn.example.com/7.jpg', 'http://cdn.example.com/7.jpg'],
  ['https://[broken/7.jpg', 'https://[broken/7.jpg'],
  ['https://cdn.example.com/public', undefined],
  [`${ROOT}/public/`, undefined],
  [ROOT.replace('https', 'http'), undefined],
  ['public', undefined],
  ['/public/', undefined],
  ['  ', undefined],
  ['NONE', undefined],
  [undefined, undefined],
])('%s is %s', (reference, url) => expect(ImageUrlHelper.getFullImageUrl(reference, ROOT)).toBe(url));

test('pictures load over https, and plainly only from the app’s own address', () => {
  expect(ImageUrlHelper.getNetworkImage('http://cdn.example.com/7.jpg')).toBe('https://cdn.example.com/7.jpg');
  expect(ImageUrlHelper.getNetworkImage('7.jpg')).toBe(`${location.origin}/public/7.jpg`);
  // The full address passes through unread; parsing it for the page then fails, which gives
  // nothing.
  expect(ImageUrlHelper.getNetworkImage('https://[broken/7.jpg')).toBeUndefined();
});
