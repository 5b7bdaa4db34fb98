import { Failure, ServerFailure } from './failures';
import { failed, type Result, success } from './result';

/**
 * Runs a data source's call for a repository. What it throws becomes a value: a failure stays as it is, anything
 * else is a reply that could not be understood.
 */
export async function attempt<T>(run: () => Promise<T>): Promise<Result<T, Failure>> {
  try {
    return success(await run());
  } catch (error) {
    return failed(error instanceof Failure ? error : new ServerFailure(`Unexpected error: ${textOfError(error)}`));
  }
}

/** For data sources that name their operation in front of what went wrong. Failures pass unchanged. */
export async function named<T>(prefix: string, run: () => Promise<T>): Promise<T> {
  try {
    return await run();
  } catch (error) {
    throw error instanceof Failure ? error : new ServerFailure(prefix + textOfError(error));
  }
}

/** An error's text form as the screens show it. */
export function textOfError(error: unknown): string {
  if (error instanceof Failure) return error.toString();
  return error instanceof Error ? `Exception: ${error.message}` : String(error);
}
