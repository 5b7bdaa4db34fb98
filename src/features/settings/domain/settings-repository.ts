/*
 * The domain's contract for reading settings; an abstract class, because the locator needs a key
 * that exists at runtime.
 */
import type { Failure } from '../../../core/network/failures';
import type { Result } from '../../../core/network/result';
import type { SettingsEntity } from './settings-entity';

export abstract class SettingsRepository {
  abstract getSettings(): Promise<Result<SettingsEntity, Failure>>;
}
