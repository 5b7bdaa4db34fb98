/*
 * Stands between the registration's callers and the RegistrationRepository. A registration first
 * passes a list of rules, and a broken one is answered with a Failure before the repository is
 * touched. The lookups for cities, brands, models, colours and years have no rules and go straight
 * through. The classes keep nothing but the repository they are constructed with, so one call does
 * not influence the next.
 */
import { AppRegex } from '../../../core/forms/app-form-validator';
import type { Failure } from '../../../core/network/failures';
import type { NoParams, Result, UseCase } from '../../../core/network/result';
import { firstBroken } from './first-broken';
import type {
  CarEntity,
  CarModelSimpleEntity,
  CityEntity,
  ColorCarModelEntity,
  ManufactureYearEntity,
} from './lookup-entities';
import type { RegisterRequestEntity, RegisterResponseEntity } from './register-entity';
import type { OnProgress, RegistrationRepository } from './registration-repository';

/**
 * The limit itself is allowed: 45 passes and 46 is refused. The rule's message spells the number
 * out again, so the two have to change together.
 */
const MOST_PASSENGERS = 45;

export interface RegisterParams {
  request: RegisterRequestEntity;
  /**
   * Passed on as it is; a registration can be sent without it.
   */
  onProgress?: OnProgress;
}

export class RegisterUseCase implements UseCase<RegisterResponseEntity, RegisterParams, Failure> {
  constructor(private readonly repository: RegistrationRepository) {}

  async call({ request, onProgress }: RegisterParams): Promise<Result<RegisterResponseEntity, Failure>> {
    const { numberPassengers } = request;
    // Pairs of "is it broken" and the message to give. All conditions are computed before
    // firstBroken runs, so none may rely on an earlier one having passed. An empty e-mail breaks
    // both the "required" and the format rule, which is why the "required" rule stands first. The
    // car's ids and the photos have no rule here, so a request without them still goes out.
    const broken = firstBroken(
      [request.name === '', 'Name is required'],
      [request.email === '', 'Email is required'],
      [!AppRegex.email.test(request.email), 'Please enter a valid email'],
      [request.password === '', 'Password is required'],
      [!AppRegex.password.test(request.password), 'Password must be at least 6 characters'],
      [request.password !== request.passwordConfirmation, 'Passwords do not match'],
      [request.phone === '', 'Phone number is required'],
      [!AppRegex.phone.test(request.phone), 'Please enter a valid Jordan phone number'],
      [request.whatsapp === '', 'WhatsApp number is required'],
      [!AppRegex.phone.test(request.whatsapp), 'Please enter a valid Jordan WhatsApp number'],
      [request.click === '', 'Click is required'],
      [request.address === '', 'Address is required'],
      [request.cityId === undefined, 'City is required'],
      [request.vehicleCoding.trim() === '', 'Vehicle coding is required'],
      [request.plateNumber.trim() === '', 'Plate number is required'],
      [numberPassengers < 1 || numberPassengers > MOST_PASSENGERS, 'Passengers number must be between 1 and 45'],
    );
    // Nothing broken leaves a nullish value, and only then does the request reach the repository.
    return broken ?? this.repository.register(request, onProgress);
  }
}

export class GetCitiesUseCase implements UseCase<readonly CityEntity[], NoParams, Failure> {
  constructor(private readonly repository: RegistrationRepository) {}
  /**
   * An arrow property keeps its own `this`, so the function also works when it is handed on
   * without its object.
   */
  call = () => this.repository.getCities();
}

export class GetCarsUseCase implements UseCase<readonly CarEntity[], NoParams, Failure> {
  constructor(private readonly repository: RegistrationRepository) {}
  call = () => this.repository.getCars();
}

/** The models of a brand. */
export class GetCarModelsUseCase implements UseCase<readonly CarModelSimpleEntity[], number, Failure> {
  constructor(private readonly repository: RegistrationRepository) {}
  call = (carId: number) => this.repository.getCarModels(carId);
}

/** The colours in which a model is registered. */
export class GetColorCarModelsUseCase implements UseCase<readonly ColorCarModelEntity[], number, Failure> {
  constructor(private readonly repository: RegistrationRepository) {}
  call = (modelId: number) => this.repository.getColorCarModels(modelId);
}

export class GetManufactureYearsUseCase implements UseCase<readonly ManufactureYearEntity[], number, Failure> {
  constructor(private readonly repository: RegistrationRepository) {}
  call = (modelId: number) => this.repository.getManufactureYears(modelId);
}
