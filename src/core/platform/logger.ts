/** Where lines go when diagnostics are on: the console of a development build, nowhere in the captain's app. */
export class AppLogger {
  write(message: string, ...details: unknown[]): void {
    if (import.meta.env.DEV && import.meta.env.MODE !== 'test') console.warn(message, ...details);
  }
}

/**
 * The app's diagnostics, for development only.
 * Never hand it a token, a password, a code, a name or a phone number.
 */
export class Logger {
  /** Debug lines are written only while this is true. */
  static isDebug = false;

  constructor(private readonly sink = new AppLogger()) {}

  debug(message: string): void {
    if (Logger.isDebug) this.sink.write(message);
  }

  error(message: string, error?: unknown): void {
    if (error === undefined) this.sink.write(message);
    else this.sink.write(message, error);
  }
}

export const logger = new Logger();
