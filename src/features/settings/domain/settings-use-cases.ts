/*
 * Hands the cubit's request for settings on to the repository and returns its Result unchanged.
 * The presentation layer thereby depends on the domain contract alone.
 */
import type { Failure } from '../../../core/network/failures';
import type { NoParams, Result, UseCase } from '../../../core/network/result';
import type { SettingsEntity } from './settings-entity';
import type { SettingsRepository } from './settings-repository';

export class GetSettingsUseCase implements UseCase<SettingsEntity, NoParams, Failure> {
  constructor(private readonly repository: SettingsRepository) {}

  call(_params: NoParams): Promise<Result<SettingsEntity, Failure>> {
    return this.repository.getSettings();
  }
}
