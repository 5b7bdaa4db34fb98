/*
 * Checks the registration cubit through its real use cases, with only the repository beneath them
 * replaced. cubitWith builds that chain from default answers, lets a test override single ones and
 * records the kinds of the emitted states, so that a test can look at the order of events as well
 * as at the final form. Covered are the fallback for cities, late answers, the clearing of
 * dependent choices, the single sending of a registration and the refusal of bad input.
 */
import { expect, test, vi } from 'vitest';
import { NetworkFailure } from '../../../../core/network/failures';
import { failed, success } from '../../../../core/network/result';
import { GOVERNORATES } from '../../domain/lookup-entities';
import type { RegistrationRepository } from '../../domain/registration-repository';
import {
  GetCarModelsUseCase,
  GetCarsUseCase,
  GetCitiesUseCase,
  GetColorCarModelsUseCase,
  GetManufactureYearsUseCase,
  RegisterUseCase,
} from '../../domain/registration-use-cases';
import { RegistrationCubit } from './registration-cubit';
import { EMPTY_FORM } from './registration-state';
import { NO_TEXTS, registerRequest } from './registration-texts';

const offline = failed(new NetworkFailure('No internet connection'));
const toyota = [{ id: 100, modelName: 'Corolla' }];
const kia = [{ id: 300, modelName: 'Niro' }];

/**
 * Overrides are spread last, so a reply given by a test replaces the default of the same name. The
 * listener is attached after construction, which is why kinds does not begin with
 * RegistrationInitial.
 */
function cubitWith(replies: Partial<RegistrationRepository>) {
  const repository: RegistrationRepository = {
    register: async () => success({ status: true, userId: 57 }),
    getCities: async () => success([]),
    getCars: async () => success([{ id: 1, brand: 'Toyota' }]),
    // Car 1 has the Corolla and any other id the Niro, so the items tell which car was answered.
    getCarModels: async (carId) => success(carId === 1 ? toyota : kia),
    getColorCarModels: async () => success([{ id: 5, colorName: 'أبيض' }]),
    getManufactureYears: async () => success([{ id: 9, manufactureYear: '2020' }]),
    ...replies,
  };
  const cubit = new RegistrationCubit(
    new RegisterUseCase(repository),
    new GetCarsUseCase(repository),
    new GetCarModelsUseCase(repository),
    new GetColorCarModelsUseCase(repository),
    new GetManufactureYearsUseCase(repository),
    new GetCitiesUseCase(repository),
  );
  const kinds: string[] = [];
  cubit.listen(({ kind }) => kinds.push(kind));
  return { cubit, kinds };
}

test('without the cities of the backend the governorates stay, without its cars there is an error', async () => {
  const { cubit, kinds } = cubitWith({ getCities: async () => offline });
  await cubit.loadInitialData();
  expect(kinds).toEqual(['RegistrationDataLoading', 'RegistrationDataLoaded']);
  // toBe compares identity: the fallback hands on the very array that EMPTY_FORM holds, not a
  // copy.
  expect(cubit.state.form.cities).toBe(GOVERNORATES);

  const broken = cubitWith({ getCars: async () => offline });
  await broken.cubit.loadInitialData();
  expect(broken.cubit.state).toMatchObject({ kind: 'RegistrationError', form: { cars: { status: 'failed' } } });
});

test('an answer for a past choice changes nothing', async () => {
  // Holds back the answer for car 1 until the test releases it, so that the answer for car 3
  // arrives first.
  const waiting: (() => void)[] = [];
  const { cubit } = cubitWith({
    getCarModels: async (carId) => {
      if (carId === 1) await new Promise<void>((answer) => waiting.push(answer));
      return success(carId === 1 ? toyota : kia);
    },
  });
  const first = cubit.selectCar(1);
  await cubit.selectCar(3);
  waiting[0]?.();
  await first;
  expect(cubit.state.form).toMatchObject({ selectedCarId: 3, carModels: { items: kia } });
});

test('another car takes its model, year and colour with it at once', async () => {
  const { cubit } = cubitWith({});
  await cubit.selectCar(1);
  await cubit.selectCarModel(100);
  cubit.selectManufactureYear(9);
  cubit.selectColorCarModel(5);
  // Left unawaited, so the checks below see the form before the models of car 3 have been
  // answered.
  void cubit.selectCar(3);
  const { selectedCarModelId, selectedManufactureYearId, selectedColorCarModelId, ...form } = cubit.state.form;
  expect([selectedCarModelId, selectedManufactureYearId, selectedColorCarModelId]).toEqual([
    undefined,
    undefined,
    undefined,
  ]);
  expect([form.carModels.items, form.colorCarModels.items, form.manufactureYears.items]).toEqual([[], [], []]);
});

const request = {
  ...registerRequest(NO_TEXTS, EMPTY_FORM),
  name: 'سامر خليل أحمد عودة',
  email: 'samer@example.com',
  password: 'secret1',
  passwordConfirmation: 'secret1',
  phone: '962791112223',
  whatsapp: '962791112223',
  click: 'SAMER',
  address: 'عمّان',
  vehicleCoding: '10',
  plateNumber: '2048213',
  numberPassengers: 4,
  cityId: 1,
};

test('a registration is sent once, and again only after it failed', async () => {
  const register = vi
    .fn<RegistrationRepository['register']>()
    .mockResolvedValueOnce(offline)
    .mockResolvedValue(success({ status: true, userId: 57 }));
  const { cubit, kinds } = cubitWith({ register });
  cubit.addVehiclePhotosPublic([new File([], 'car.jpg')]);

  // The first call sets sent to 0 before it waits for anything, so the second finds the sending
  // under way and returns. The failure that follows clears sent but leaves the photos in the form.
  await Promise.all([cubit.register(request), cubit.register(request)]);
  expect(register).toHaveBeenCalledTimes(1);
  expect(cubit.state).toMatchObject({ kind: 'RegistrationError', form: { vehiclePhotos: [{ name: 'car.jpg' }] } });

  await cubit.register(request);
  // He comes back from the verification page and taps once more.
  await cubit.register(request);
  // Two sendings for four calls: the doubled tap and the tap after the success do not reach the
  // repository, yet the latter reports its success again.
  expect(register).toHaveBeenCalledTimes(2);
  expect(kinds.filter((kind) => kind === 'RegistrationSuccess')).toHaveLength(2);
  expect(cubit.state).toMatchObject({ email: request.email, userId: 57 });
});

test.each([
  [{ cityId: undefined }, 'City is required'],
  [{ numberPassengers: 46 }, 'Passengers number must be between 1 and 45'],
  [{ phone: '962' }, 'Please enter a valid Jordan phone number'],
])('%j is refused before anything is sent', async (change, message) => {
  // A request that got through would meet this rejection and could not end in the expected
  // message.
  const { cubit } = cubitWith({ register: () => Promise.reject(new Error('sent')) });
  await cubit.register({ ...request, ...change });
  expect(cubit.state).toMatchObject({ kind: 'RegistrationError', message });
});
