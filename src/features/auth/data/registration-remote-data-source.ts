import { objectOf } from '../../../core/format/json';
import { ApiEndpoints } from '../../../core/network/api-endpoints';
import { named } from '../../../core/network/attempt';
import { ServerFailure } from '../../../core/network/failures';
import type { NetworkService } from '../../../core/network/network-client';
import type { RegisterRequestEntity, RegisterResponseEntity } from '../domain/register-entity';
import type { OnProgress } from '../domain/registration-repository';
import { readCarModels, readCars, readCities, readColorCarModels, readManufactureYears } from './lookup-models';
import { readRegisterResponse, registerForm } from './register-model';
import type { UnverifiedAccount } from './unverified-account';

const FOR_CAPTAINS = { app_type: 'captain' };

export class RegistrationRemoteDataSource {
  constructor(
    private readonly network: NetworkService,
    private readonly unverified: UnverifiedAccount,
  ) {}

  register(request: RegisterRequestEntity, onSendProgress?: OnProgress): Promise<RegisterResponseEntity> {
    return named('Failed to register: ', async () => {
      const options = { headers: FOR_CAPTAINS, onSendProgress };
      const body = objectOf(await this.network.postForm('/captain/register', registerForm(request), options));
      if (!body) throw new ServerFailure('Unexpected response format from server');
      const response = readRegisterResponse(body);
      // With an id the account is there, whatever the status says: it only waits for its verification.
      if (!response.status && !response.userId) throw new ServerFailure(response.message || 'server_failure');
      this.unverified.keep(response.userId, request.email);
      return response;
    });
  }

  getCities = () =>
    named('Failed to get cities: ', async () =>
      readCities(await this.network.get('/allCities', { headers: FOR_CAPTAINS })),
    );

  getCars = () => named('Failed to get cars: ', async () => readCars(await this.network.get('/get_car')));

  getCarModels = (carId: number) =>
    named('Failed to get car models: ', async () =>
      readCarModels(await this.network.get(ApiEndpoints.getCarModels(carId))),
    );

  getColorCarModels = (modelId: number) =>
    named('Failed to get color car models: ', async () =>
      readColorCarModels(await this.network.get(ApiEndpoints.getCarModelsColor(modelId))),
    );

  getManufactureYears = (modelId: number) =>
    named('Failed to get manufacture years: ', async () =>
      readManufactureYears(await this.network.get(ApiEndpoints.getCarManufactureYears(modelId))),
    );
}
