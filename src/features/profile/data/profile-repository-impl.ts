/*
 * Runs each call of the remote data source inside attempt, so that callers receive a Result
 * instead of having to catch what the data source throws. It adds no caching or rules.
 */
import { attempt } from '../../../core/network/attempt';
import type { EditProfileRequest } from '../domain/profile-entity';
import type { ProfileRepository } from '../domain/profile-repository';
import type { ProfileRemoteDataSource } from './profile-remote-data-source';

export class ProfileRepositoryImpl implements ProfileRepository {
  constructor(private readonly remote: ProfileRemoteDataSource) {}

  getProfile = () => attempt(() => this.remote.getProfile());
  editProfile = (request: EditProfileRequest) => attempt(() => this.remote.editProfile(request));
  logout = () => attempt(() => this.remote.logout());
}
