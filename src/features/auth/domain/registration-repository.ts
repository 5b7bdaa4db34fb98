/*
 * Declares what the registration needs from its data source: one call that sends the finished
 * request and several that fetch the lists to choose from. Nothing is implemented here; the use
 * cases depend on this class alone.
 */
import type { Failure } from '../../../core/network/failures';
import type { Result } from '../../../core/network/result';
import type {
  CarEntity,
  CarModelSimpleEntity,
  CityEntity,
  ColorCarModelEntity,
  ManufactureYearEntity,
} from './lookup-entities';
import type { RegisterRequestEntity, RegisterResponseEntity } from './register-entity';

/**
 * A refusal arrives as a Failure inside the resolved Result, so callers look at the result instead
 * of catching.
 */
type Reply<T> = Promise<Result<T, Failure>>;

/** Told how much of the registration has gone out, from 0 to 1. */
export type OnProgress = (part: number) => void;

export abstract class RegistrationRepository {
  abstract register(request: RegisterRequestEntity, onProgress?: OnProgress): Reply<RegisterResponseEntity>;
  abstract getCities(): Reply<readonly CityEntity[]>;
  abstract getCars(): Reply<readonly CarEntity[]>;
  abstract getCarModels(carId: number): Reply<readonly CarModelSimpleEntity[]>;
  /**
   * Colours and years hang on the model's id, not the brand's.
   */
  abstract getColorCarModels(modelId: number): Reply<readonly ColorCarModelEntity[]>;
  abstract getManufactureYears(modelId: number): Reply<readonly ManufactureYearEntity[]>;
}
