/** A JSON object whose members are unknown until a reader has checked them. */
export type Json = Record<string, unknown>;

export function isObject(value: unknown): value is Json {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

/** The object, or nothing when the value is of another kind. */
export const objectOf = (value: unknown): Json | undefined => (isObject(value) ? value : undefined);

/** The text, or nothing when the value is of another kind. */
export const textIn = (value: unknown): string | undefined => (typeof value === 'string' ? value : undefined);

/** Any value's text form; nothing for an absent one. Objects give their JSON. */
export function textOf(value: unknown): string | undefined {
  if (value === undefined || value === null) return undefined;
  return typeof value === 'object' ? JSON.stringify(value) : String(value);
}

/** Whether a flag is set. The backend writes one as true, 1, "1" or "true". */
export const isYes = (value: unknown): boolean => [true, 1, '1', 'true'].some((yes) => value === yes);

/** The first of the keys that is there and not null. */
export function firstOf(source: Json, keys: readonly string[]): unknown {
  for (const key of keys) if (source[key] !== undefined && source[key] !== null) return source[key];
  return undefined;
}

/** The decoded object, or nothing when the text holds anything else. */
export function parseObject(text: string): Json | undefined {
  try {
    return objectOf(JSON.parse(text));
  } catch {
    return undefined;
  }
}

/** A member of a reply that breaks its rule. It names the member, never its value: replies hold personal data. */
export class FormatError extends Error {
  override readonly name = 'FormatError';

  constructor(key: string, wanted: string) {
    super(`"${key}" is not ${wanted}`);
  }
}

/** Reads the members of one object that must have their kind. Absent and null count alike. */
export class Reader {
  constructor(
    readonly source: Json,
    private readonly path = '',
  ) {}

  static of(value: unknown, name: string): Reader {
    if (!isObject(value)) throw new FormatError(name, 'an object');
    return new Reader(value, `${name}.`);
  }

  private optional<T>(key: string, wanted: string, test: (value: unknown) => value is T): T | undefined {
    const value = this.source[key];
    if (value === undefined || value === null) return undefined;
    if (!test(value)) throw new FormatError(this.path + key, wanted);
    return value;
  }

  private required<T>(key: string, wanted: string, value: T | undefined): T {
    if (value === undefined) throw new FormatError(this.path + key, wanted);
    return value;
  }

  textOrNone(key: string): string | undefined {
    return this.optional(key, 'a text', (value) => typeof value === 'string');
  }

  text(key: string): string {
    return this.required(key, 'a text', this.textOrNone(key));
  }

  integerOrNone(key: string): number | undefined {
    return this.optional(key, 'a whole number', (value): value is number => Number.isInteger(value));
  }

  integer(key: string): number {
    return this.required(key, 'a whole number', this.integerOrNone(key));
  }

  numberOrNone(key: string): number | undefined {
    return this.optional(key, 'a number', (value) => typeof value === 'number');
  }

  booleanOrNone(key: string): boolean | undefined {
    return this.optional(key, 'true or false', (value) => typeof value === 'boolean');
  }

  boolean(key: string): boolean {
    return this.required(key, 'true or false', this.booleanOrNone(key));
  }

  listOrNone(key: string): unknown[] | undefined {
    return this.optional(key, 'a list', (value) => Array.isArray(value));
  }

  objectOrNone(key: string): Reader | undefined {
    const value = this.optional(key, 'an object', isObject);
    return value && new Reader(value, `${this.path + key}.`);
  }
}
