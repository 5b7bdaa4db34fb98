/*
 * Holds the Arabic and English files against each other, so that a key or a place to fill that
 * only one of them has fails the test.
 */
import { expect, test } from 'vitest';
import arabic from '../../../assets/translation/ar.json';
import english from '../../../assets/translation/en.json';

/**
 * Sorted, since a sentence may name its places in another order in each language; a repeated place
 * counts each time.
 */
const places = (text: string) => (text.match(/\{\w+\}/g) ?? []).sort();

test('both languages have the same keys, each with a text and the same places to fill', () => {
  expect(Object.keys(arabic).sort()).toEqual(Object.keys(english).sort());
  for (const [key, text] of Object.entries(english)) {
    const other = arabic[key as keyof typeof arabic];
    expect(places(other), key).toEqual(places(text));
    expect(other.trim() && text.trim(), key).toBeTruthy();
  }
});
