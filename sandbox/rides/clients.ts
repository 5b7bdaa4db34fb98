/**
 * Supplies the clients who ask for rides, each with a rating and lasting wishes. nextClient picks
 * one by the number of rides so far: with six clients, rides 0 and 6 get the same one.
 */
export interface Client {
  id: number;
  name: string;
  phone: string;
  rating: string;
  /** What he asks of every captain. */
  wishes: readonly Wish[];
}

const WISHES = {
  calm: { id: 1, title: { ar: 'بدون سرعة', en: 'No speeding' } },
  quiet: { id: 2, title: { ar: 'هدوء', en: 'Quiet' } },
  smokeless: { id: 3, title: { ar: 'بدون تدخين', en: 'No smoking' } },
  family: { id: 6, title: { ar: 'عائلي', en: 'Family' } },
  women: { id: 8, title: { ar: 'مناسب للسيدات', en: 'Suitable for women' } },
} as const;

/**
 * Taken from the table itself, so a client can only have wishes that are listed there.
 */
type Wish = (typeof WISHES)[keyof typeof WISHES];

/**
 * The id is padded to four digits: 301 gives the phone 962795000301.
 */
const client = (id: number, name: string, rating: string, ...wishes: Wish[]): Client => ({
  id,
  name,
  phone: `96279500${String(id).padStart(4, '0')}`,
  rating,
  wishes,
});

/**
 * Has a name of her own because nextClient falls back on her when the index finds nobody, as for a
 * negative number.
 */
const LINA = client(301, 'لينا حداد', '4.9', WISHES.smokeless, WISHES.quiet);
const CLIENTS: readonly Client[] = [
  LINA,
  client(302, 'محمد العبادي', '4.7'),
  client(303, 'سارة النمري', '5.0', WISHES.women),
  client(304, 'يزن الزعبي', '4.2', WISHES.calm),
  client(305, 'هبة المصري', '4.8', WISHES.family, WISHES.calm),
  client(306, 'عمر الطراونة', '4.6', WISHES.smokeless),
];

/** One after the other, over and over. */
export const nextClient = (rides: number): Client => CLIENTS[rides % CLIENTS.length] ?? LINA;
