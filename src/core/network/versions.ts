const UP_TO_FOUR_NUMBERS = /\d+(?:\.\d+){0,3}/;

/** A version as the backend may write it, without what stands around its numbers. */
export function extractSemver(text: string): string {
  return text.match(UP_TO_FOUR_NUMBERS)?.[0] ?? text.trim();
}

const numbersOf = (version: string): number[] => {
  const name = version.split('+')[0]?.trim() ?? '';
  return (name.match(/\d+(?:\.\d+)*/)?.[0] ?? name).split('.').map((piece) => Number.parseInt(piece, 10) || 0);
};

const buildOf = (version: string): number => Number.parseInt(version.split('+').at(-1) ?? '', 10) || 0;

/** Compares number by number; the build after a "+" decides only between equal versions that both name one. */
export function isVersionOlder(current: string, target: string): boolean {
  if (current.trim() === '' || target.trim() === '') return false;
  const [own, wanted] = [numbersOf(current), numbersOf(target)];
  for (let i = 0; i < Math.max(own.length, wanted.length); i++) {
    const difference = (own[i] ?? 0) - (wanted[i] ?? 0);
    if (difference !== 0) return difference < 0;
  }
  return current.includes('+') && target.includes('+') && buildOf(current) < buildOf(target);
}
