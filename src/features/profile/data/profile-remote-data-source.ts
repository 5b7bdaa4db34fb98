/*
 * Sends the profile requests and turns replies into entities. Loading and editing both pass the
 * reply through profileIn, which throws on a refusal and gives undefined when the reply holds no
 * person. Loading treats that undefined as a failure, editing as a success.
 */
import { Reader, textOf } from '../../../core/format/json';
import { named } from '../../../core/network/attempt';
import { ServerFailure } from '../../../core/network/failures';
import type { NetworkService } from '../../../core/network/network-client';
import type { EditProfileRequest, ProfileEntity } from '../domain/profile-entity';
import { readProfile } from './profile-model';

const NOT_FETCHED = 'Failed to fetch profile';

export class ProfileRemoteDataSource {
  constructor(private readonly network: NetworkService) {}

  getProfile = () =>
    named('Get profile failed: ', async () => {
      const profile = profileIn(await this.network.get('/get-profile'), NOT_FETCHED);
      // A reply such as { status: true, message: 'OK' } gets this far without a person in it, and
      // must not count as loaded.
      if (!profile) throw new ServerFailure(NOT_FETCHED);
      return profile;
    });

  /** Nothing when the backend has saved the changes but doesn't repeat them. */
  editProfile = ({ userId, name, email, address, phone }: EditProfileRequest) =>
    named('Edit profile failed: ', async () => {
      const body = { user_id: userId, name, email, address, phone };
      return profileIn(await this.network.put('/edit-profile', body), 'Failed to update profile');
    });

  /**
   * The reply's content isn't looked at, so only a rejected request makes signing out fail.
   */
  async logout(): Promise<void> {
    await this.network.post('/logout');
  }
}

function profileIn(reply: unknown, refusal: string): ProfileEntity | undefined {
  const body = Reader.of(reply, 'reply');
  // Only the boolean true is accepted: a status of 1 is refused even with a profile beside it. The
  // backend's own message goes before the general one.
  if (body.source.status !== true) throw new ServerFailure(textOf(body.source.message) ?? refusal);
  // Without a data object the reply itself is read as the profile.
  const profile = readProfile(body.objectOrNone('data')?.source ?? body.source);
  // A profile of nobody must never take the place of the captain's.
  return profile.id < 1 ? undefined : profile;
}
