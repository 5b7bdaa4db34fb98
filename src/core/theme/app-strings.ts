/**
 * Turns a status word into a CSS colour variable by searching a small table, whatever its case:
 * 'Pending' gives var(--warning), and a word without a row gives var(--muted).
 */
const COLORS: readonly [color: string, words: readonly string[]][] = [
  ['var(--success)', ['active', 'completed', 'confirmed', 'active_order']],
  ['var(--warning)', ['pending', 'waiting']],
  ['var(--error)', ['cancelled', 'canceled', 'failed', 'rejected']],
  ['var(--info)', ['in_progress', 'on_the_way']],
];

/** The words of the backend, as the screens show them. */
export const AppStrings = {
  getStatusColor(status: string): string {
    const word = status.toLowerCase();
    return COLORS.find(([, words]) => words.includes(word))?.[0] ?? 'var(--muted)';
  },
};
