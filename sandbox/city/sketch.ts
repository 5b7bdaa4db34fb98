/*
 * Holds the hand-placed data for drawing a city: junctions, main roads, exits at the border,
 * roundabouts, labelled places and names for small streets. Positions of junctions and places are
 * written as short offsets in degrees and converted to metres on the flat sheet of plane.ts, while
 * the border and the exits are given in those metres directly. Roads, exits and roundabouts refer
 * to junctions by key, and other modules turn such a key into a position through the exported
 * lookup. Places are converted once when the module loads, junctions at each lookup.
 */
import { type Point, toPlane } from './plane.ts';

/*
 * A sketch of central Amman for development. Junctions and districts stand where people commonly know them, roughly;
 * everything smaller is invented. It is no map of the real city.
 */

/** Thousandths of a degree north of 31 and east of 35. */
type Spot = readonly [north: number, east: number];
/**
 * For c1, [952, 923.6] becomes latitude 31.952 and longitude 35.9236, about 1228 metres east and
 * 211 south of CENTRE before the wave is taken off. Because toPlane removes the wave, toPlace
 * later bends the point back to the coordinates written here. Numbers above 1000 simply run on
 * into the next degree: 1012 is latitude 32.012.
 */
const point = ([north, east]: Spot): Point => toPlane({ latitude: 31 + north / 1000, longitude: 35 + east / 1000 });

/**
 * The keys are the words used in ROADS, EXITS and ROUNDABOUTS, so renaming one means changing it
 * there too; the compiler does not compare them. Roads that name the same key meet in exactly the
 * same point: c4 joins Zahran Street, Arar Street and Abdoun Bridge, and also has a roundabout. A
 * key must not contain a space, since spaces separate the names in a road's list. Keep new spots
 * inside EDGE; ring3, one of the northernmost, lies roughly 7330 metres north, with the border at
 * 8000.
 */
const JUNCTIONS: Record<string, Spot> = {
  c1: [952, 923.6],
  c2: [952.6, 917],
  c3: [953.6, 910.8],
  c4: [956.6, 901.4],
  c5: [959.8, 890],
  c6: [959.4, 878.6],
  c7: [957.2, 860.4],
  c8: [954.6, 845],
  balad: [950.6, 933.6],
  theatre: [952.2, 940],
  raghadan: [955.2, 946],
  rainbow: [950.2, 930.6],
  rasain: [945.4, 925.4],
  muhajireen: [939.6, 917.6],
  interior: [972, 909.8],
  abdali: [961.6, 917.4],
  firas: [965.4, 922.6],
  nuzha: [974.6, 931],
  hashmi: [965.6, 951.8],
  tabarbour: [994, 938],
  sports: [982.6, 896.6],
  sportsNorth: [993, 903.6],
  university: [1012, 874.6],
  waha: [985.8, 874.8],
  gardens: [991.6, 851],
  medinaNorth: [1010, 866.6],
  mecca0: [968.4, 880.4],
  mecca1: [973.2, 862],
  mecca2: [977, 838],
  abdoun: [948.6, 886.6],
  abdounSouth: [936.6, 889.6],
  bridge: [943.4, 899.6],
  bridgeSouth: [931.6, 905.4],
  wahdat: [926.6, 934.6],
  madaba: [927.4, 921],
  yarmouk: [938.8, 941],
  ashrafieh: [942.8, 934.8],
  nasr: [944, 955],
  marka: [972.6, 972],
  airport1: [944, 862.4],
  airport2: [920, 866],
  ring1: [971, 836.6],
  ring2: [995, 829.6],
  ring3: [1020, 832],
  bayader: [951, 834],
  sweileh: [1022, 846],
  shmeisani: [968.4, 897.6],
  saqra: [958.8, 912.4],
  weibdeh: [957.4, 923.8],
  khalda: [996, 841],
  jandaweel: [964, 849],
};

/**
 * Converts anew at each call, so the same name gives equal numbers but not the same array. Compare
 * the results by their coordinates, not by identity.
 */
export function junction(name: string): Point {
  const spot = JUNCTIONS[name];
  // Any string passes the type check, so a misspelt key shows up only here. The error carries the
  // name, where an undefined spot would fail inside point without telling which junction was
  // meant.
  if (!spot) throw new Error(`No junction "${name}"`);
  return point(spot);
}

/** From the widest to the narrowest; 5 is a lane between houses. */
export type Rank = 1 | 2 | 3 | 4 | 5;

/** Rank, names, and the junctions that the road passes. */
export const ROADS: readonly [rank: Rank, ar: string, en: string, via: string][] = [
  [1, 'شارع زهران', 'Zahran Street', 'c1 c2 c3 c4 c5 c6 c7 c8 bayader'],
  [3, 'شارع الرينبو', 'Rainbow Street', 'c1 rainbow balad'],
  [1, 'شارع الملك حسين', 'King Hussein Street', 'balad weibdeh abdali interior'],
  [1, 'شارع الملكة رانيا', 'Queen Rania Street', 'interior sports university sweileh'],
  [1, 'شارع الاستقلال', 'Al-Istiqlal Street', 'interior nuzha hashmi marka'],
  [1, 'شارع الأردن', 'Al-Urdon Street', 'raghadan nuzha tabarbour'],
  [2, 'شارع الجيش', 'Al-Jaish Street', 'theatre raghadan hashmi'],
  [2, 'شارع قريش', 'Quraysh Street', 'theatre balad rasain muhajireen bridgeSouth'],
  [1, 'شارع مكة', 'Mecca Street', 'shmeisani mecca0 mecca1 mecca2'],
  [1, 'شارع المدينة المنورة', 'Al-Madina Al-Munawara Street', 'mecca0 waha medinaNorth university'],
  [1, 'شارع وصفي التل', 'Wasfi Al-Tal Street', 'sports waha gardens khalda'],
  [2, 'شارع الشريف عبد الحميد شرف', 'Abdul Hamid Sharaf Street', 'interior shmeisani c5'],
  [2, 'شارع عرار', 'Arar Street', 'abdali saqra c4'],
  [2, 'شارع القاهرة', 'Cairo Street', 'c5 abdoun abdounSouth'],
  [1, 'جسر عبدون', 'Abdoun Bridge', 'c4 bridge bridgeSouth madaba wahdat'],
  [2, 'شارع سعد عبده شموط', 'Saad Abdo Shamout Street', 'abdoun bridge'],
  [1, 'طريق المطار', 'Airport Road', 'mecca1 c7 airport1 airport2'],
  [1, 'شارع الملك عبد الله الثاني', 'King Abdullah II Street', 'airport1 c8 ring1 mecca2 ring2 ring3'],
  [2, 'شارع الأمير حسن', 'Prince Hassan Street', 'balad ashrafieh wahdat'],
  [2, 'شارع اليرموك', 'Al-Yarmouk Street', 'wahdat yarmouk nasr raghadan'],
  [2, 'شارع خالد بن الوليد', 'Khaled Ibn Al-Walid Street', 'abdali firas nuzha'],
  [2, 'شارع الشهيد', 'Al-Shaheed Street', 'sports sportsNorth tabarbour'],
  [3, 'شارع عبد الله غوشة', 'Abdullah Ghosheh Street', 'c7 jandaweel ring1'],
  [3, 'شارع الكلية العلمية', 'College Street', 'c1 weibdeh firas'],
  [2, 'شارع المهاجرين', 'Al-Muhajireen Street', 'c3 rasain'],
  [2, 'شارع عبدون الجنوبي', 'South Abdoun Street', 'airport1 abdounSouth bridgeSouth'],
];

/** West, south, east and north end of the sketch, in metres. */
export const EDGE = { west: -8600, south: -7200, east: 7400, north: 8000 };

/** Where roads leave the sketch. */
export const EXITS: readonly [junction: string, to: Point][] = [
  ['ring3', [-7300, EDGE.north]],
  ['sweileh', [-6300, EDGE.north]],
  ['tabarbour', [3200, EDGE.north]],
  ['marka', [EDGE.east, 2400]],
  ['nasr', [EDGE.east, -1400]],
  ['wahdat', [2600, EDGE.south]],
  ['airport2', [-4100, EDGE.south]],
  ['bayader', [EDGE.west, -900]],
  ['khalda', [EDGE.west, 5200]],
  ['madaba', [700, EDGE.south]],
];

/** The radius of each roundabout. */
export const ROUNDABOUTS: Record<string, number> = {
  c1: 26,
  c2: 26,
  c3: 32,
  c4: 36,
  c5: 36,
  c6: 34,
  c7: 44,
  c8: 40,
  interior: 46,
  abdoun: 34,
  firas: 24,
  waha: 38,
  raghadan: 30,
};

export interface Place {
  kind: 'district' | 'sight' | 'park';
  ar: string;
  en: string;
  /**
   * In metres on the flat sheet, not in degrees; toPlace turns it into a GeoPoint.
   */
  at: Point;
}

/**
 * Spot is a pair, so the rest parameter takes exactly two numbers, north first and then east.
 * Swapping them still compiles and puts the place far outside the sketch. This constant and point
 * must stand above PLACES, which calls them while the module loads.
 */
const place = (kind: Place['kind'], ar: string, en: string, ...spot: Spot): Place => ({
  kind,
  ar,
  en,
  at: point(spot),
});

/**
 * These positions are independent of JUNCTIONS, even where the names agree: the district Abdoun
 * lies a few hundred metres from the junction abdoun. Moving a junction therefore leaves its label
 * behind.
 */
export const PLACES: readonly Place[] = [
  place('district', 'جبل عمّان', 'Jabal Amman', 951.4, 914.4),
  place('district', 'وسط البلد', 'Downtown', 949, 935.6),
  place('district', 'جبل اللويبدة', 'Jabal Al-Weibdeh', 957.6, 919.4),
  place('district', 'العبدلي', 'Al-Abdali', 964.2, 909),
  place('district', 'الشميساني', 'Shmeisani', 971.6, 900.6),
  place('district', 'جبل الحسين', 'Jabal Al-Hussein', 967.8, 917.4),
  place('district', 'عبدون', 'Abdoun', 951.2, 889.4),
  place('district', 'الصويفية', 'Sweifieh', 954.6, 867.6),
  place('district', 'أم أذينة', 'Um Uthaina', 964.4, 874),
  place('district', 'الرابية', 'Al-Rabieh', 977.4, 884.6),
  place('district', 'تلاع العلي', 'Tla Al-Ali', 993.6, 862),
  place('district', 'الجبيهة', 'Al-Jubaiha', 1016, 884),
  place('district', 'خلدا', 'Khalda', 987, 841.6),
  place('district', 'دير غبار', 'Deir Ghbar', 943, 876.4),
  place('district', 'الأشرفية', 'Al-Ashrafieh', 938, 929),
  place('district', 'الوحدات', 'Al-Wehdat', 929, 940),
  place('district', 'النزهة', 'Al-Nuzha', 980, 926),
  place('district', 'الهاشمي', 'Al-Hashmi', 970.6, 957.6),
  place('district', 'بيادر وادي السير', 'Al-Bayader', 948.4, 839.6),
  place('district', 'جبل النصر', 'Jabal Al-Nasr', 949, 957),
  place('district', 'طبربور', 'Tabarbour', 999, 930),
  place('sight', 'جبل القلعة', 'The Citadel', 954.8, 935.2),
  place('sight', 'المدرج الروماني', 'Roman Theatre', 951, 941.4),
  place('sight', 'المسجد الحسيني', 'Al-Husseini Mosque', 949.4, 932.4),
  place('sight', 'مسجد الملك عبد الله الأول', 'King Abdullah I Mosque', 962.6, 912.6),
  place('park', 'مدينة الحسين للشباب', 'Al-Hussein Sports City', 987.6, 905),
  place('park', 'الجامعة الأردنية', 'University of Jordan', 1014.6, 869),
  place('park', 'حديقة الملك عبد الله', 'King Abdullah Park', 966, 892),
];

/** For the small streets, whose places are invented. */
export const SMALL_STREETS: readonly [ar: string, en: string][] = [
  ['شارع الزيتون', 'Al-Zaytoun Street'],
  ['شارع الياسمين', 'Al-Yasmeen Street'],
  ['شارع ابن سينا', 'Ibn Sina Street'],
  ['شارع الفارابي', 'Al-Farabi Street'],
  ['شارع المتنبي', 'Al-Mutanabbi Street'],
  ['شارع البتراء', 'Petra Street'],
  ['شارع جرش', 'Jerash Street'],
  ['شارع مؤتة', 'Mutah Street'],
  ['شارع الكرامة', 'Al-Karamah Street'],
  ['شارع اللوز', 'Al-Lawz Street'],
  ['شارع الأرز', 'Al-Arz Street'],
  ['شارع السنديان', 'Al-Sindyan Street'],
  ['شارع ابن خلدون', 'Ibn Khaldoun Street'],
  ['شارع الخوارزمي', 'Al-Khwarizmi Street'],
  ['شارع طارق بن زياد', 'Tariq Bin Ziyad Street'],
  ['شارع القدس', 'Al-Quds Street'],
  ['شارع حطين', 'Hittin Street'],
  ['شارع الأندلس', 'Al-Andalus Street'],
  ['شارع بغداد', 'Baghdad Street'],
  ['شارع دمشق', 'Damascus Street'],
  ['شارع النخيل', 'Al-Nakheel Street'],
  ['شارع الفل', 'Al-Full Street'],
  ['شارع الريحان', 'Al-Rayhan Street'],
  ['شارع الصنوبر', 'Al-Snobar Street'],
];
