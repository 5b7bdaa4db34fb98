import type { Failure } from '../../../core/network/failures';
import type { Result } from '../../../core/network/result';
import type { EditProfileRequest, ProfileEntity } from './profile-entity';

export abstract class ProfileRepository {
  abstract getProfile(): Promise<Result<ProfileEntity, Failure>>;
  abstract editProfile(request: EditProfileRequest): Promise<Result<ProfileEntity | undefined, Failure>>;
  /** Tells the backend that the token is no longer used. */
  abstract logout(): Promise<Result<void, Failure>>;
}
