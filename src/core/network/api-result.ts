import { Failure } from './failures';
import { replyMessage } from './network-client';
import { TransportError, type TransportErrorKind } from './transport-error';

export interface ApiErrorModel {
  message: string;
  /** The status of a refused reply, or a negative number for anything else that went wrong. */
  code?: number;
}

export class ApiFailure extends Failure {
  readonly type = 'ApiFailure';

  constructor(readonly error: ApiErrorModel) {
    super(error.message, error.code);
  }
}

/** What the service-order features get from the backend. A success may be empty. */
export class ApiResult<T> {
  private constructor(private readonly outcome: { data: T } | { failure: ApiFailure }) {}

  static success<T>(data: T): ApiResult<T> {
    return new ApiResult({ data });
  }

  static failure<T>(failure: ApiFailure): ApiResult<T> {
    return new ApiResult<T>({ failure });
  }

  when<R>(on: { success: (data: T) => R; failure: (failure: ApiFailure) => R }): R {
    return 'failure' in this.outcome ? on.failure(this.outcome.failure) : on.success(this.outcome.data);
  }
}

const TRANSPORT: Record<Exclude<TransportErrorKind, 'badResponse'>, ApiErrorModel> = {
  connectionTimeout: { message: 'Connection timeout', code: -1 },
  sendTimeout: { message: 'Connection timeout', code: -1 },
  receiveTimeout: { message: 'Connection timeout', code: -1 },
  cancelled: { message: 'Request was cancelled', code: -2 },
  badCertificate: { message: 'Certificate error', code: -3 },
  unknown: { message: 'Unknown error', code: -4 },
  connectionError: { message: 'No internet connection', code: -6 },
};

export const ErrorHandler = {
  /** Turns whatever a call threw into a failure. */
  handle(error: unknown): ApiFailure {
    if (error instanceof ApiFailure) return error;
    if (!(error instanceof TransportError)) return new ApiFailure({ message: String(error), code: -1 });
    if (error.kind !== 'badResponse') return new ApiFailure(TRANSPORT[error.kind]);
    return new ApiFailure({ message: replyMessage(error.reply), code: error.reply?.status });
  },
};

/** Runs a repository's call. A logical refusal inside a good reply is thrown as an `ApiFailure`. */
export async function apiResult<T>(run: () => Promise<T>): Promise<ApiResult<T>> {
  try {
    return ApiResult.success(await run());
  } catch (error) {
    return ApiResult.failure(ErrorHandler.handle(error));
  }
}
