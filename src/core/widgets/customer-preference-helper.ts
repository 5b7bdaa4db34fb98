/*
 * Turns loosely shaped preference data into items with a label, icon and colour. The input is
 * first split into candidates, each candidate is resolved against a table of known wishes, and
 * then blanks and repeated labels are dropped. A wish that the table doesn't know is kept with its
 * own text and a neutral icon.
 */
import {
  BriefcaseBusiness,
  CigaretteOff,
  CircleCheck,
  Crown,
  createLucideIcon,
  Gauge,
  type LucideIcon,
  UsersRound,
  Venus,
  VolumeX,
} from 'lucide-react';
import { firstOf, objectOf, textOf } from '../format/json';

export interface CustomerPreferenceItem {
  key: string;
  /** In Arabic. The card shows it in the captain's language. */
  label: string;
  icon: LucideIcon;
  color: string;
}

interface Known extends CustomerPreferenceItem {
  /** The whole text, in lower case. */
  words: readonly string[];
  /** A piece of the text. */
  pieces: readonly string[];
}

/**
 * Made with the library's own factory, so it can be used and styled like the imported icons.
 */
const MusicOff = createLucideIcon('MusicOff', [
  ['path', { d: 'M9 18V9m0-4 12-2v12M3 3l18 18', key: 'note' }],
  ['circle', { cx: 6, cy: 18, r: 3, key: 'head' }],
]);

/** Some texts fit several; the first one counts. */
const KNOWN: readonly Known[] = [
  {
    key: 'no_speed',
    label: 'بدون سرعة',
    icon: Gauge,
    color: 'var(--accent-text)',
    words: ['1', 'no_speed', 'speed'],
    pieces: ['سرعة'],
  },
  {
    key: 'quiet',
    label: 'بدون إزعاج (هدوء)',
    icon: VolumeX,
    color: 'var(--info)',
    words: ['2', 'quiet', 'no_noise', 'no_disturbance'],
    pieces: ['ازعاج', 'إزعاج', 'هدوء'],
  },
  {
    key: 'no_smoke',
    label: 'بدون تدخين',
    icon: CigaretteOff,
    color: 'var(--error)',
    words: ['3', 'smoke', 'no_smoking', 'no_smoke'],
    pieces: ['تدخين'],
  },
  {
    key: 'no_music',
    label: 'بدون موسيقى',
    icon: MusicOff,
    color: 'var(--purple)',
    words: ['4', 'music', 'no_music'],
    pieces: ['موسيقى', 'موسيقي'],
  },
  {
    key: 'executive',
    label: 'تنفيذي',
    icon: Crown,
    color: 'var(--teal)',
    words: ['5', 'executive'],
    pieces: ['تنفيذي'],
  },
  {
    key: 'family',
    label: 'عائلي',
    icon: UsersRound,
    color: 'var(--success)',
    words: ['6', 'family'],
    pieces: ['عائلي'],
  },
  {
    key: 'business',
    label: 'أعمال',
    icon: BriefcaseBusiness,
    color: 'var(--indigo)',
    words: ['7', 'business'],
    pieces: ['أعمال', 'اعمال'],
  },
  {
    key: 'women',
    label: 'مناسب للسيدات',
    icon: Venus,
    color: 'var(--pink)',
    words: ['8', 'women'],
    pieces: ['سيدات', 'نساء'],
  },
];

/** What a customer wishes for his ride. The backend sends codes, words of two languages, lists and maps of them. */
export const CustomerPreferenceHelper = {
  resolvePreference(raw: unknown): CustomerPreferenceItem {
    const map = objectOf(raw);
    if (map) {
      const name = firstOf(map, ['title', 'name', 'label', 'id']);
      // Some names come in two languages.
      const text = textOf(firstOf(objectOf(name) ?? { name }, ['ar', 'en', 'name']));
      // A map is reduced to one text, or to its id when that text is empty, and resolved again: {
      // title: '', id: 4 } ends as no_music. The object is named instead of this because
      // parsePreferences passes the method to map unbound.
      return CustomerPreferenceHelper.resolvePreference(text || map.id);
    }
    const text = textOf(raw)?.trim() ?? '';
    const word = text.toLowerCase();
    // Whole words are compared in lower case, pieces with the text as written. Digits stand only
    // among the whole words, so '12' doesn't match '1'.
    const known = KNOWN.find(
      ({ words, pieces }) => words.includes(word) || pieces.some((piece) => text.includes(piece)),
    );
    // The key is lowered but the label keeps its spelling, so two items can share a key. Only the
    // label is unique after parsing.
    if (!known) return { key: word, label: text, icon: CircleCheck, color: 'var(--accent-text)' };
    const { key, label, icon, color } = known;
    return { key, label, icon, color };
  },

  parsePreferences(raw: unknown): CustomerPreferenceItem[] {
    const items = candidates(raw).map(CustomerPreferenceHelper.resolvePreference);
    // Keeps the first item of each label: 3, 'no_smoking', 'NO_SMOKE', 4 leaves no_smoke and
    // no_music. An empty label, as from null or {}, drops out.
    return items.filter(({ label }, index) => label && items.findIndex((item) => item.label === label) === index);
  },
};

function candidates(raw: unknown): readonly unknown[] {
  if (Array.isArray(raw)) return raw;
  // Splits at the Latin and the Arabic comma.
  if (typeof raw === 'string') return raw.split(/[,،]/).filter((piece) => piece.trim());
  const data = objectOf(raw)?.data;
  // A value that isn't a list becomes a list of one, so 7 or { id: 5 } takes the same path.
  return Array.isArray(data) ? data : [raw];
}
