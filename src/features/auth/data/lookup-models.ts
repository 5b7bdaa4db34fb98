import { FormatError, isObject, parseObject, Reader, textOf } from '../../../core/format/json';
import { integerOf } from '../../../core/format/numbers';
import type {
  CarEntity,
  CarModelSimpleEntity,
  CityEntity,
  ColorCarModelEntity,
  ManufactureYearEntity,
} from '../domain/lookup-entities';

/** The names come as an object, as the JSON text of one, or as one name for both languages. */
function cityNames(name: unknown): Pick<CityEntity, 'nameEn' | 'nameAr'> {
  const text = typeof name === 'string' ? name.trim() : '';
  const names = isObject(name) ? name : parseObject(text);
  return {
    nameEn: textOf(names ? (names.en ?? names.name) : text) ?? '',
    nameAr: textOf(names ? (names.ar ?? names.name) : text) ?? '',
  };
}

/** Nothing but a broken list fails: the app has the governorates to fall back on. */
export function readCities(reply: unknown): CityEntity[] {
  const cities = Reader.of(reply, 'reply').listOrNone('data') ?? [];
  return cities.map((city) => {
    const { source } = Reader.of(city, 'city');
    return { id: integerOf(source.id) ?? 0, ...cityNames(source.name) };
  });
}

/** The other lists are all or nothing: with a wrong id the captain would register another car. */
const listOf =
  <T>(read: (item: Reader) => T) =>
  (reply: unknown): T[] => {
    const reader = Reader.of(reply, 'reply');
    reader.text('message');
    reader.boolean('status');
    const items = reader.listOrNone('data');
    if (!items) throw new FormatError('reply.data', 'a list');
    return items.map((item) => read(Reader.of(item, 'data')));
  };

export const readCars = listOf<CarEntity>((car) => ({ id: car.integer('id'), brand: car.textOrNone('brand') }));

export const readCarModels = listOf<CarModelSimpleEntity>((model) => ({
  id: model.integer('id'),
  modelName: model.text('model_name'),
}));

export const readColorCarModels = listOf<ColorCarModelEntity>((color) => ({
  id: color.integer('id'),
  colorName: color.text('color_name'),
}));

export const readManufactureYears = listOf<ManufactureYearEntity>((year) => ({
  id: year.integer('id'),
  manufactureYear: year.text('manufacture_year'),
}));
