/**
 * The choices offered during registration, with a built-in list of cities and the naming of a city
 * by language. The ids are what the backend gets back when a choice is made.
 */
export interface CityEntity {
  id: number;
  nameEn: string;
  nameAr: string;
}

export interface CarEntity {
  id: number;
  brand?: string;
}

export interface CarModelSimpleEntity {
  id: number;
  modelName: string;
}

export interface ColorCarModelEntity {
  id: number;
  colorName: string;
}

export interface ManufactureYearEntity {
  id: number;
  manufactureYear: string;
}

/**
 * An empty name counts as missing, so the other language steps in: { nameEn: 'Zarqa', nameAr: '' }
 * gives 'Zarqa' for 'ar' too. Any language but 'ar' prefers the English name.
 */
export const cityName = ({ nameAr, nameEn }: CityEntity, language: string): string =>
  language === 'ar' ? nameAr || nameEn : nameEn || nameAr;

/** The governorates, so that a city can be chosen before the backend's own list has come, or without it. */
export const GOVERNORATES: readonly CityEntity[] = [
  { id: 7, nameEn: 'Ajloun', nameAr: 'عجلون' },
  { id: 1, nameEn: 'Amman', nameAr: 'عمّان' },
  { id: 12, nameEn: 'Aqaba', nameAr: 'العقبة' },
  { id: 4, nameEn: 'Balqa', nameAr: 'البلقاء' },
  { id: 2, nameEn: 'Irbid', nameAr: 'إربد' },
  { id: 6, nameEn: 'Jerash', nameAr: 'جرش' },
  { id: 9, nameEn: 'Karak', nameAr: 'الكرك' },
  { id: 11, nameEn: 'Maan', nameAr: 'معان' },
  { id: 5, nameEn: 'Madaba', nameAr: 'مادبا' },
  { id: 8, nameEn: 'Mafraq', nameAr: 'المفرق' },
  { id: 10, nameEn: 'Tafilah', nameAr: 'الطفيلة' },
  { id: 3, nameEn: 'Zarqa', nameAr: 'الزرقاء' },
];
