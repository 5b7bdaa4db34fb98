/*
 * Wraps the calls of the registration data source in attempt, so that callers get a Result. It
 * holds no state of its own; what is remembered between two registrations lives in the data
 * source, which must therefore be kept and not built anew for each call.
 */
import { attempt } from '../../../core/network/attempt';
import type { RegisterRequestEntity } from '../domain/register-entity';
import type { OnProgress, RegistrationRepository } from '../domain/registration-repository';
import type { RegistrationRemoteDataSource } from './registration-remote-data-source';

export class RegistrationRepositoryImpl implements RegistrationRepository {
  constructor(private readonly remote: RegistrationRemoteDataSource) {}

  register = (request: RegisterRequestEntity, onProgress?: OnProgress) =>
    attempt(() => this.remote.register(request, onProgress));
  /**
   * Can be passed bare because it is an arrow property there; register is a method and would lose
   * its this.
   */
  getCities = () => attempt(this.remote.getCities);
  getCars = () => attempt(this.remote.getCars);
  getCarModels = (carId: number) => attempt(() => this.remote.getCarModels(carId));
  getColorCarModels = (modelId: number) => attempt(() => this.remote.getColorCarModels(modelId));
  getManufactureYears = (modelId: number) => attempt(() => this.remote.getManufactureYears(modelId));
}
