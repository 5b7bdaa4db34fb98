/** The country around the city, for the wide views: towns, highways between them, and the Dead Sea. */
export const TOWNS: Record<string, { ar: string; at: [longitude: number, latitude: number] }> = {
  Amman: { ar: 'عمّان', at: [35.911, 31.954] },
  Zarqa: { ar: 'الزرقاء', at: [36.09, 32.07] },
  Irbid: { ar: 'إربد', at: [35.85, 32.556] },
  Jerash: { ar: 'جرش', at: [35.9, 32.28] },
  Mafraq: { ar: 'المفرق', at: [36.208, 32.343] },
  Salt: { ar: 'السلط', at: [35.727, 32.039] },
  Madaba: { ar: 'مادبا', at: [35.794, 31.716] },
  Karak: { ar: 'الكرك', at: [35.705, 31.185] },
  Tafilah: { ar: 'الطفيلة', at: [35.604, 30.838] },
  Maan: { ar: 'معان', at: [35.734, 30.196] },
  Aqaba: { ar: 'العقبة', at: [35.006, 29.532] },
  Azraq: { ar: 'الأزرق', at: [36.83, 31.88] },
};

/**
 * Each string names keys of TOWNS in the order the road passes them, split by spaces. The type is
 * plain string, so the compiler accepts a misspelt town.
 */
export const HIGHWAYS: readonly string[] = [
  'Amman Zarqa Mafraq Irbid',
  'Amman Jerash Irbid',
  'Amman Salt',
  'Amman Madaba Karak Tafilah Maan Aqaba',
  'Amman Maan',
  'Zarqa Azraq',
];

/**
 * A closed ring, clockwise from the north-west, with longitude first as in TOWNS. The last point
 * repeats the first, so move both together or the shore no longer closes.
 */
export const DEAD_SEA: readonly [longitude: number, latitude: number][] = [
  [35.47, 31.76],
  [35.56, 31.74],
  [35.58, 31.5],
  [35.53, 31.3],
  [35.44, 31.2],
  [35.4, 31.28],
  [35.46, 31.5],
  [35.47, 31.76],
];
