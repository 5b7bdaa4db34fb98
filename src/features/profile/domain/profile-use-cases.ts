/*
 * Hands the repository's operations to the cubit, split into reading with signing out and editing.
 * Failures come back as values in the Result, and a successful edit may carry undefined instead of
 * a profile.
 */
import type { Failure } from '../../../core/network/failures';
import type { UseCase } from '../../../core/network/result';
import type { EditProfileRequest, ProfileEntity } from './profile-entity';
import type { ProfileRepository } from './profile-repository';

export class ProfileUseCase {
  constructor(private readonly repository: ProfileRepository) {}

  getProfile = () => this.repository.getProfile();
  logout = () => this.repository.logout();
}

export class EditProfileUseCase implements UseCase<ProfileEntity | undefined, EditProfileRequest, Failure> {
  constructor(private readonly repository: ProfileRepository) {}

  call = (request: EditProfileRequest) => this.repository.editProfile(request);
}
