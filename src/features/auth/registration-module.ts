/*
 * Registers what registration, verification and password recovery need, and exports their screens
 * beside it, so one import of the module brings both. Two chains are built, each leading from a
 * data source over a repository and use cases to cubits. The network service, the remembered
 * unverified account and the sign-in data source are taken from the locator but not registered
 * here, so the locator must know them before a screen asks for a cubit.
 */
import type { Locator } from '../../core/di/locator';
import { NetworkService } from '../../core/network/network-client';
import { AuthRemoteDataSource } from './data/auth-remote-data-source';
import { RegistrationRemoteDataSource } from './data/registration-remote-data-source';
import { RegistrationRepositoryImpl } from './data/registration-repository-impl';
import { UnverifiedAccount } from './data/unverified-account';
import { VerificationRemoteDataSource } from './data/verification-remote-data-source';
import { VerificationRepositoryImpl } from './data/verification-repository-impl';
import { RegistrationRepository } from './domain/registration-repository';
import {
  GetCarModelsUseCase,
  GetCarsUseCase,
  GetCitiesUseCase,
  GetColorCarModelsUseCase,
  GetManufactureYearsUseCase,
  RegisterUseCase,
} from './domain/registration-use-cases';
import { VerificationRepository } from './domain/verification-repository';
import { ForgotPasswordUseCase, ResendOtpUseCase, VerificationUseCase } from './domain/verification-use-cases';
import { ForgotPasswordCubit } from './presentation/recovery/forgot-password-cubit';
import { RegistrationCubit } from './presentation/registration/registration-cubit';
import { VerificationCubit } from './presentation/verification/verification-cubit';

export { ForgotPasswordScreen } from './presentation/recovery/forgot-password-screen';
export { UpdatePasswordScreen } from './presentation/recovery/update-password-screen';
export { RegistrationScreen } from './presentation/registration/registration-screen';
export { VehiclePhotoDialog } from './presentation/registration/vehicle-photo-dialog';
export { VerificationScreen } from './presentation/verification/verification-screen';

export function register(sl: Locator): void {
  // The get calls sit inside the closure, so they wait until the instance is built and do not
  // depend on the order of the entries here.
  sl.lazySingleton(
    RegistrationRemoteDataSource,
    () =>
      new RegistrationRemoteDataSource(sl.get(NetworkService), sl.get(UnverifiedAccount), sl.get(AuthRemoteDataSource)),
  );
  // The domain's repository class is the key and the implementation is the value, so the use cases
  // need not know the data layer.
  sl.lazySingleton(RegistrationRepository, () => new RegistrationRepositoryImpl(sl.get(RegistrationRemoteDataSource)));
  for (const UseCase of [
    RegisterUseCase,
    GetCarsUseCase,
    GetCarModelsUseCase,
    GetColorCarModelsUseCase,
    GetManufactureYearsUseCase,
    GetCitiesUseCase,
  ]) {
    // The loop works because the six constructors take the repository as their one argument. The
    // type argument object gives these different classes a common type.
    sl.lazySingleton<object>(UseCase, () => new UseCase(sl.get(RegistrationRepository)));
  }
  // A cubit holds the state of a page, so it is registered with factory, unlike the parts beneath
  // it. The use cases are passed by position, so their order must follow the constructor.
  sl.factory(
    RegistrationCubit,
    () =>
      new RegistrationCubit(
        sl.get(RegisterUseCase),
        sl.get(GetCarsUseCase),
        sl.get(GetCarModelsUseCase),
        sl.get(GetColorCarModelsUseCase),
        sl.get(GetManufactureYearsUseCase),
        sl.get(GetCitiesUseCase),
      ),
  );

  sl.lazySingleton(
    VerificationRemoteDataSource,
    () => new VerificationRemoteDataSource(sl.get(NetworkService), sl.get(UnverifiedAccount)),
  );
  sl.lazySingleton(VerificationRepository, () => new VerificationRepositoryImpl(sl.get(VerificationRemoteDataSource)));
  // Checking a code, resending it and recovering a password share one repository.
  sl.lazySingleton(VerificationUseCase, () => new VerificationUseCase(sl.get(VerificationRepository)));
  sl.lazySingleton(ResendOtpUseCase, () => new ResendOtpUseCase(sl.get(VerificationRepository)));
  sl.lazySingleton(ForgotPasswordUseCase, () => new ForgotPasswordUseCase(sl.get(VerificationRepository)));
  // The cubit gets UnverifiedAccount beside the use cases because it looks up a missing id there
  // before it calls them.
  sl.factory(
    VerificationCubit,
    () => new VerificationCubit(sl.get(VerificationUseCase), sl.get(ResendOtpUseCase), sl.get(UnverifiedAccount)),
  );
  sl.factory(ForgotPasswordCubit, () => new ForgotPasswordCubit(sl.get(ForgotPasswordUseCase)));
}
