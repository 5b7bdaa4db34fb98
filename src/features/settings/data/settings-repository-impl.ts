/*
 * Passes the remote read to `attempt`, which yields the Result that the domain contract asks for.
 */
import { attempt } from '../../../core/network/attempt';
import type { SettingsRepository } from '../domain/settings-repository';
import type { SettingsRemoteDataSource } from './settings-remote-data-source';

export class SettingsRepositoryImpl implements SettingsRepository {
  constructor(private readonly remote: SettingsRemoteDataSource) {}

  getSettings = () => attempt(() => this.remote.getSettings());
}
