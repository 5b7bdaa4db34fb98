import { ImageUrlHelper } from '../../../core/format/image-url';
import { isObject, textOf } from '../../../core/format/json';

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

/** The value's text, if it names a picture. */
export function pictureOf(value: unknown): string | undefined {
  const text = textOf(value);
  return ImageUrlHelper.getFullImageUrl(text) && text;
}
