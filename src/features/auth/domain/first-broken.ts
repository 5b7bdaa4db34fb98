import { ValidationFailure } from '../../../core/network/failures';
import { failed } from '../../../core/network/result';

/** The message of the first rule that is broken, as a failure. */
export function firstBroken(...rules: [broken: boolean, message: string][]) {
  const broken = rules.find(([isBroken]) => isBroken);
  return broken && failed(new ValidationFailure(broken[1]));
}
