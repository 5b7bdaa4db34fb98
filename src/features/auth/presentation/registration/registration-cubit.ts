/*
 * Keeps one form and emits it again with each event, so that a listener sees both what happened
 * and what is chosen. Lookups hang together from car to model to colours and years: a choice
 * clears what depends on it, asks the backend and writes the answer only if no newer choice came
 * in between. While a registration is under way, the sent field of the form shows its progress and
 * blocks a second one. The finished registration is remembered outside the state, so that a repeat
 * for the same email needs no backend.
 */
import { Cubit } from '../../../../core/cubit/cubit';
import type { Failure } from '../../../../core/network/failures';
import type { Result } from '../../../../core/network/result';
import type { RegisterRequestEntity } from '../../domain/register-entity';
import type {
  GetCarModelsUseCase,
  GetCarsUseCase,
  GetCitiesUseCase,
  GetColorCarModelsUseCase,
  GetManufactureYearsUseCase,
  RegisterUseCase,
} from '../../domain/registration-use-cases';
import {
  type DocumentType,
  EMPTY_FORM,
  LOADING,
  type Lookup,
  NOT_ASKED,
  type RegistrationEvent,
  type RegistrationForm,
  type RegistrationState,
  type RegistrationSuccess,
} from './registration-state';

/**
 * A failure leaves an empty list; its message travels separately, in the event that loaded emits.
 */
const lookupOf = <T>(result: Result<readonly T[], Failure>): Lookup<T> =>
  result.ok ? { status: 'loaded', items: result.value } : { status: 'failed', items: [] };

/** Holds what the captain chooses and photographs for his registration, and sends it. */
export class RegistrationCubit extends Cubit<RegistrationState> {
  /** Counts the choices of a brand or model, so that an answer for an earlier one can be told. */
  private choice = 0;
  /**
   * Set after a success and kept, since the next event, such as the choice of a city, replaces the
   * kind of the state.
   */
  private registered?: RegistrationSuccess;

  constructor(
    private readonly registerUseCase: RegisterUseCase,
    private readonly getCars: GetCarsUseCase,
    private readonly getCarModels: GetCarModelsUseCase,
    private readonly getColorCarModels: GetColorCarModelsUseCase,
    private readonly getManufactureYears: GetManufactureYearsUseCase,
    private readonly getCities: GetCitiesUseCase,
  ) {
    super({ kind: 'RegistrationInitial', form: EMPTY_FORM });
  }

  /** A success may lead on twice: the captain came back from the page that it opened. */
  protected override same(before: RegistrationState, next: RegistrationState): boolean {
    return next.kind !== 'RegistrationSuccess' && super.same(before, next);
  }

  /**
   * The change is spread over the current form, so a key given as undefined clears that field,
   * while a key left out keeps its value.
   */
  private tell(event: RegistrationEvent, change: Partial<RegistrationForm> = {}): void {
    this.emit({ ...event, form: { ...this.state.form, ...change } });
  }

  private update(change: Partial<RegistrationForm>): void {
    this.tell({ kind: 'RegistrationFormUpdated' }, change);
  }

  /**
   * Writes the change even when a result failed, so that a failed lookup shows its status beside
   * the message. If several failed, the first in argument order supplies the message: of colours
   * and years, that is the colours.
   */
  private loaded(change: Partial<RegistrationForm>, ...results: Result<unknown, Failure>[]): void {
    const failed = results.find((result) => !result.ok);
    this.tell(
      failed && !failed.ok
        ? { kind: 'RegistrationError', message: failed.failure.message }
        : { kind: 'RegistrationDataLoaded' },
      change,
    );
  }

  async loadInitialData(): Promise<void> {
    this.tell({ kind: 'RegistrationDataLoading' }, { cars: LOADING });
    const [cars, cities] = await Promise.all([this.getCars.call(), this.getCities.call()]);
    // Without the backend's cities the governorates stay, so that is no error.
    const known = cities.ok && cities.value.length > 0 ? cities.value : this.state.form.cities;
    // Read after the answers are in, so a city chosen while they were under way counts. It
    // survives only if its id is in the new list.
    const { selectedCityId } = this.state.form;
    this.loaded(
      {
        cars: lookupOf(cars),
        cities: known,
        selectedCityId: known.some(({ id }) => id === selectedCityId) ? selectedCityId : undefined,
      },
      cars,
    );
  }

  selectCar(carId: number): Promise<void> {
    this.update({ selectedCarId: carId });
    return this.loadCarRelatedData(carId);
  }

  async loadCarRelatedData(carId: number): Promise<void> {
    // In a new cubit selectCar(1) draws 1 and selectCar(3) draws 2; when the models of car 1
    // arrive late, 1 no longer equals 2 and they are dropped.
    const choice = ++this.choice;
    this.tell(
      { kind: 'RegistrationDataLoading' },
      {
        carModels: LOADING,
        selectedCarModelId: undefined,
        colorCarModels: NOT_ASKED,
        selectedColorCarModelId: undefined,
        manufactureYears: NOT_ASKED,
        selectedManufactureYearId: undefined,
      },
    );
    const models = await this.getCarModels.call(carId);
    if (choice === this.choice) this.loaded({ carModels: lookupOf(models) }, models);
  }

  selectCarModel(modelId: number): Promise<void> {
    this.update({ selectedCarModelId: modelId });
    return this.loadModelRelatedData(modelId);
  }

  async loadModelRelatedData(modelId: number): Promise<void> {
    // The counter is shared with the cars, so choosing another car also voids the colours and
    // years still under way for the old model.
    const choice = ++this.choice;
    this.tell(
      { kind: 'RegistrationDataLoading' },
      {
        colorCarModels: LOADING,
        selectedColorCarModelId: undefined,
        manufactureYears: LOADING,
        selectedManufactureYearId: undefined,
      },
    );
    const [colors, years] = await Promise.all([
      this.getColorCarModels.call(modelId),
      this.getManufactureYears.call(modelId),
    ]);
    if (choice !== this.choice) return;
    this.loaded({ colorCarModels: lookupOf(colors), manufactureYears: lookupOf(years) }, colors, years);
  }

  /**
   * Arrow fields keep their this, so they can be handed on as plain callbacks.
   */
  selectColorCarModel = (id: number) => this.update({ selectedColorCarModelId: id });
  selectManufactureYear = (id: number) => this.update({ selectedManufactureYearId: id });
  selectCity = (id: number) => this.update({ selectedCityId: id });
  selectGender = (gender: string) => this.update({ selectedGender: gender });
  selectCarSize = (size: string) => this.update({ selectedCarSize: size });

  setPhotoByTypePublic(type: DocumentType, file: File): void {
    this.update({ photos: { ...this.state.form.photos, [type]: file } });
  }

  addVehiclePhotosPublic(files: readonly File[]): void {
    this.update({ vehiclePhotos: [...this.state.form.vehiclePhotos, ...files] });
  }

  /**
   * Goes by position, because the same file may be in the list twice. An index outside the list
   * removes nothing.
   */
  removeVehiclePhoto(index: number): void {
    this.update({ vehiclePhotos: this.state.form.vehiclePhotos.filter((_, place) => place !== index) });
  }

  /** Sends the registration once: neither while it is on its way, nor again when the backend has the account. */
  async register(request: RegisterRequestEntity): Promise<void> {
    // Compared with undefined, since 0 already means that the sending has begun.
    if (this.state.form.sent !== undefined) return;
    if (this.registered?.email === request.email) {
      this.tell(this.registered);
      return;
    }
    // Rounded down to hundredths: 0.999 becomes 0.99, so the progress does not read as complete
    // too early.
    const onProgress = (part: number) =>
      this.tell({ kind: 'RegistrationSubmitting' }, { sent: Math.floor(part * 100) / 100 });
    // Emitted before the first await, so a second tap already finds sent set.
    onProgress(0);
    const result = await this.registerUseCase.call({ request, onProgress });
    if (!result.ok) {
      this.tell({ kind: 'RegistrationError', message: result.failure.message }, { sent: undefined });
      return;
    }
    this.registered = { kind: 'RegistrationSuccess', email: request.email, userId: result.value.userId };
    this.tell(this.registered, { sent: undefined });
  }
}
