import { textOfError } from '../../../core/network/attempt';
import { Failure, NetworkFailure } from '../../../core/network/failures';

/** Says which operation went wrong, and why. The captain reads its message as it stands. */
export class OperationFailure extends Failure {
  readonly type = 'OperationFailure';

  override toString(): string {
    return this.message;
  }
}

/** Puts the operation in front of whatever goes wrong in it. */
export async function operation<T>(prefix: string, run: () => Promise<T>): Promise<T> {
  try {
    return await run();
  } catch (error) {
    // A lost network says enough by itself, whatever it interrupted.
    if (error instanceof NetworkFailure) throw error;
    throw new OperationFailure(prefix + textOfError(error));
  }
}
