import { ImageUrlHelper } from '../../../core/format/image-url';
import { isObject, type Json, textOf } from '../../../core/format/json';

interface Attachment {
  type: string;
  value: string;
}

/** The captain's papers and pictures, by whatever the backend calls their kinds. */
export class Attachments {
  private readonly all: readonly Attachment[];

  constructor(list: unknown) {
    this.all = (Array.isArray(list) ? list.filter(isObject) : [])
      .map((item) => ({
        type: (textOf(item.type_attachment) ?? '').toLowerCase(),
        value: textOf(item.attachment) ?? '',
      }))
      .filter(({ value }) => value !== '');
  }

  /** Those whose kind holds one of the words; without words all of them. */
  find(...words: string[]): string[] {
    return this.all
      .filter(({ type }) => words.length === 0 || words.some((word) => type.includes(word)))
      .map(({ value }) => value);
  }
}

/** The text under the key, if it names a picture. */
export function pictureIn(source: Json, key: string): string | undefined {
  const text = textOf(source[key]);
  return ImageUrlHelper.getFullImageUrl(text) && text;
}
