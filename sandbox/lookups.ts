/*
 * Serves the lists that a registration form chooses from: governorates, car brands, models,
 * colours and years of manufacture. The brands and models are flattened once, at loading, from
 * BRANDS, and their ids are computed from their places in it. The routes then narrow these lists
 * by the id in the path, and isKnownModel lets other modules check a chosen pair against the same
 * data.
 */
import { GOVERNORATES } from '../src/features/auth/domain/lookup-entities.ts';
import { good, type Sandbox } from './sandbox.ts';

/** Each brand's models, with the years from which and up to which they were built. */
const BRANDS: Record<string, [model: string, from: number, to: number][]> = {
  Toyota: [
    ['Corolla', 2012, 2025],
    ['Camry', 2013, 2025],
    ['Prius', 2012, 2024],
    ['Yaris', 2014, 2023],
  ],
  Hyundai: [
    ['Elantra', 2013, 2025],
    ['Sonata', 2012, 2024],
    ['Ioniq', 2017, 2022],
    ['Accent', 2012, 2023],
    ['H-1', 2012, 2021],
  ],
  Kia: [
    ['Cerato', 2013, 2024],
    ['Optima', 2012, 2020],
    ['Niro', 2017, 2025],
    ['Sportage', 2014, 2025],
  ],
  Nissan: [
    ['Sunny', 2013, 2024],
    ['Leaf', 2015, 2023],
    ['Sentra', 2014, 2024],
  ],
  Ford: [
    ['Fusion', 2013, 2020],
    ['Escape', 2014, 2023],
  ],
  Honda: [
    ['Civic', 2012, 2025],
    ['Insight', 2012, 2022],
  ],
  Chevrolet: [
    ['Spark', 2013, 2022],
    ['Cruze', 2012, 2019],
  ],
  Mitsubishi: [
    ['Lancer', 2012, 2017],
    ['Attrage', 2015, 2024],
  ],
  Volkswagen: [
    ['Golf', 2013, 2024],
    ['ID.4', 2021, 2025],
  ],
  BYD: [],
};

const COLOURS = ['أبيض', 'أسود', 'فضي', 'رمادي', 'أزرق', 'أحمر', 'بيج'];

const DATES = { created_at: '2026-01-15T08:00:00.000000Z', updated_at: '2026-01-15T08:00:00.000000Z' };

/**
 * Ids follow the order of BRANDS: Toyota is 1, Hyundai 2. A brand inserted in the middle shifts
 * the ids after it, so new ones belong at the end.
 */
const cars = Object.keys(BRANDS).map((brand, index) => ({ id: index + 1, brand, photo: null, car_models: [] }));

/**
 * The brand's number fills the hundreds and the model's place the rest: Ioniq, third of Hyundai,
 * is 202. This keeps ids unique up to 100 models a brand.
 */
const models = Object.values(BRANDS).flatMap((list, index) =>
  list.map(([model_name, from, to], place) => ({
    id: (index + 1) * 100 + place,
    car_id: index + 1,
    model_name,
    tax: '0',
    commission: '15',
    total: '15',
    ...DATES,
    from,
    to,
  })),
);

/**
 * The pair has to fit: model 202 is known for car 2, but not for car 1.
 */
export const isKnownModel = (carId: string, modelId: string): boolean =>
  models.some(({ id, car_id }) => String(car_id) === carId && String(id) === modelId);

export function answerLookups(sandbox: Sandbox): void {
  sandbox.on('GET', '/api/allCities', () =>
    good(GOVERNORATES.map(({ id, nameEn, nameAr }) => ({ id, name: { en: nameEn, ar: nameAr }, status: 1, ...DATES }))),
  );
  sandbox.on('GET', '/api/get_car', () => good(cars));
  // The years of building are taken off the reply; they serve the route for years below. An
  // unknown brand, or one without models, gets an empty list.
  sandbox.on('GET', '/api/get_car_models/:car', ({ params }) =>
    good(
      models.filter(({ car_id }) => String(car_id) === params.car).map(({ from: _from, to: _to, ...model }) => model),
    ),
  );
  // Each model comes in the same colours. Model 202 has the ids from 2020 on; an eleventh colour
  // would run into those of model 203.
  sandbox.on('GET', '/api/get_color_model_car/:model', ({ params }) =>
    good(
      COLOURS.map((color_name, index) => ({
        id: Number(params.model) * 10 + index,
        model_car_id: Number(params.model),
        color_name,
        photo: [],
        ...DATES,
      })),
    ),
  );
  sandbox.on('GET', '/api/get_manufacture_years/:model', ({ params }) => {
    const model = models.find(({ id }) => String(id) === params.model);
    // Newest first, with both ends included: 2017 to 2022 gives six years, beginning with 2022. An
    // unknown model gets none.
    const years = model ? Array.from({ length: model.to - model.from + 1 }, (_, index) => model.to - index) : [];
    return good(
      years.map((year) => ({
        id: Number(params.model) * 10_000 + year,
        model_car_id: Number(params.model),
        manufacture_year: String(year),
        ...DATES,
      })),
    );
  });
}
