/*
 * Checks number-by-number comparison and the cutting of a version out of its text: 1.2.9 is older
 * than 1.10 because 2 is less than 10.
 */
import { expect, test } from 'vitest';
import { extractSemver, isVersionOlder } from './versions';

test.each([
  ['1.2', '1.2.0', false],
  ['1.2.9', '1.10', true],
  ['1.0.0+5', '1.0.0+7', true],
  ['1.0.0+5', '1.0.0', false],
  ['2.0', '1.9.9', false],
  ['v1.2.0 beta', 'v1.2.1 beta', true],
  ['', '1.0', false],
])('%s is older than %s: %s', (current, target, older) => expect(isVersionOlder(current, target)).toBe(older));

// Without any digit the trimmed text itself comes back.
test.each([
  ['v1.2.1 beta', '1.2.1'],
  ['3.2.1+45', '3.2.1'],
  [' soon ', 'soon'],
])('reads %s as %s', (text, version) => expect(extractSemver(text)).toBe(version));
