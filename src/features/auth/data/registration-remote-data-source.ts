/*
 * Sends a captain's registration and loads the lists its form chooses from. When a registration
 * gets no answer, its e-mail is remembered, and a repeat for that e-mail first asks through the
 * sign-in whether the account exists before uploading again. Ids of accounts that still need
 * verifying go to the shared UnverifiedAccount. The list getters keep no state and pass the raw
 * reply to the readers in lookup-models.
 */
import { objectOf } from '../../../core/format/json';
import { ApiEndpoints } from '../../../core/network/api-endpoints';
import { named } from '../../../core/network/attempt';
import { NetworkFailure, ServerFailure, UnverifiedUserFailure } from '../../../core/network/failures';
import type { NetworkService } from '../../../core/network/network-client';
import type { RegisterRequestEntity, RegisterResponseEntity } from '../domain/register-entity';
import type { OnProgress } from '../domain/registration-repository';
import type { AuthRemoteDataSource } from './auth-remote-data-source';
import { readCarModels, readCars, readCities, readColorCarModels, readManufactureYears } from './lookup-models';
import { readRegisterResponse, registerForm } from './register-model';
import type { UnverifiedAccount } from './unverified-account';

const FOR_CAPTAINS = { app_type: 'captain' };

export class RegistrationRemoteDataSource {
  /** The e-mail address of a registration that went out and got no answer. */
  private unanswered?: string;

  constructor(
    private readonly network: NetworkService,
    private readonly unverified: UnverifiedAccount,
    private readonly auth: Pick<AuthRemoteDataSource, 'signIn'>,
  ) {}

  register(request: RegisterRequestEntity, onSendProgress?: OnProgress): Promise<RegisterResponseEntity> {
    return named('Failed to register: ', async () => {
      // The memory lives in this object, so both attempts must go through the same instance.
      // Another e-mail skips the question and is sent directly.
      const known = this.unanswered === request.email ? await this.findRegistered(request) : undefined;
      if (known) return { status: true, userId: known };
      const body = objectOf(await this.send(request, onSendProgress));
      // A list or a text is no registration reply: [] ends here and never reaches
      // readRegisterResponse.
      if (!body) throw new ServerFailure('Unexpected response format from server');
      const response = readRegisterResponse(body);
      // With an id the account is there, whatever the status says: it only waits for its verification.
      if (!response.status && !response.userId) throw new ServerFailure(response.message || 'server_failure');
      if (response.userId) this.unverified.keep(response.userId, request.email);
      return response;
    });
  }

  private async send(request: RegisterRequestEntity, onSendProgress?: OnProgress): Promise<unknown> {
    // Cleared before sending, so that an attempt which does get an answer, even a refusal, leaves
    // no earlier mark behind.
    this.unanswered = undefined;
    try {
      return await this.network.postForm('/captain/register', registerForm(request), {
        headers: FOR_CAPTAINS,
        onSendProgress,
      });
    } catch (error) {
      // Any other error means that the outcome is known, and the next attempt may send the form
      // straight away.
      if (error instanceof NetworkFailure) this.unanswered = request.email;
      throw error;
    }
  }

  /** The lost answer may have been a yes. Then the sign-in knows the account, and the pictures need not go again. */
  private async findRegistered({ email, password }: RegisterRequestEntity): Promise<number | undefined> {
    try {
      await this.auth.signIn({ email, password });
    } catch (refusal) {
      // Still no connection: the question stays open. Throwing here keeps the upload from starting
      // and leaves unanswered set, so the next attempt asks again.
      if (refusal instanceof NetworkFailure) throw refusal;
      // The id may be missing here too; then register goes on and sends the form.
      if (refusal instanceof UnverifiedUserFailure) return refusal.user.userId;
    }
    // Another refusal, such as a wrong password, does not prove that the account exists, so the
    // form goes out again.
    return undefined;
  }

  /**
   * An arrow property rather than a method, because the repository passes it on without its
   * object.
   */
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
