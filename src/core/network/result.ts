/** What an operation gives past the repository: a value, or why there is none. Nothing is thrown. */
export type Result<T, F> = { ok: true; value: T } | { ok: false; failure: F };

export const success = <T>(value: T): { ok: true; value: T } => ({ ok: true, value });
export const failed = <F>(failure: F): { ok: false; failure: F } => ({ ok: false, failure });

/** The contract of every operation of a feature: one parameter object in, a result out. */
export interface UseCase<T, Params, F> {
  call(params: Params): Promise<Result<T, F>>;
}

export type NoParams = Record<never, never>;
export const noParams: NoParams = {};
