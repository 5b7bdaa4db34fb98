import type { Json } from '../format/json';

/*
 * The failures of most features: a message, and the HTTP status where there was one.
 * Their type names are texts, since a production build renames classes and "ServerFailure: …" reaches the screen.
 * Another, smaller family of the same names is in `typed-failures.ts`.
 */
export abstract class Failure extends Error {
  abstract readonly type: string;

  constructor(
    message: string,
    readonly status?: number,
  ) {
    super(message);
  }

  override toString(): string {
    const status = this.status === undefined ? '' : ` (Status: ${this.status})`;
    return `${this.type}: ${this.message}${status}`;
  }
}

export class ServerFailure extends Failure {
  readonly type: string = 'ServerFailure';

  constructor(
    message: string,
    status?: number,
    readonly body?: Json,
  ) {
    super(message, status);
  }
}

export class NetworkFailure extends Failure {
  readonly type = 'NetworkFailure';
}

export class AuthFailure extends Failure {
  readonly type: string = 'AuthFailure';

  constructor(
    message: string,
    status?: number,
    readonly body?: Json,
  ) {
    super(message, status);
  }
}

export interface UnverifiedUser {
  userId?: number;
  email?: string;
  phone?: string;
}

/** Signing in was right, but the account must be verified first. */
export class UnverifiedUserFailure extends AuthFailure {
  override readonly type = 'UnverifiedUserFailure';

  constructor(
    message: string,
    status: number | undefined,
    readonly user: UnverifiedUser,
  ) {
    super(message, status);
  }
}

export class ValidationFailure extends Failure {
  readonly type = 'ValidationFailure';
}

export class UnknownFailure extends Failure {
  readonly type = 'UnknownFailure';
}

/** The phone's own store could not be read or written. */
export class CacheFailure extends Failure {
  readonly type = 'CacheFailure';
}

export class MaintenanceFailure extends Failure {
  readonly type = 'MaintenanceFailure';
}
