export interface RawPosition {
  coords: {
    latitude: number;
    longitude: number;
    accuracy: number;
    speed: number | null;
    heading: number | null;
  };
}

interface Options {
  enableHighAccuracy?: boolean;
  timeout?: number;
  maximumAge?: number;
}

type OnPosition = (position: RawPosition) => void;
type OnError = (error: { code: number }) => void;

/** What is needed of the browser's geolocation. Tests put a phone of their own in its place. */
export interface PositionPhone {
  getCurrentPosition(onPosition: OnPosition, onError: OnError, options: Options): void;
  watchPosition(onPosition: OnPosition, onError: OnError, options: Options): number;
  clearWatch(id: number): void;
}

/** `unavailable` covers a phone without reception as well as one whose location is switched off. */
export type PositionErrorKind = 'denied' | 'unavailable' | 'timeout';

const KINDS: Record<number, PositionErrorKind> = { 1: 'denied', 3: 'timeout' };

export class PositionError extends Error {
  constructor(readonly kind: PositionErrorKind) {
    super(`No position: ${kind}`);
  }

  static of(code: number): PositionError {
    return new PositionError(KINDS[code] ?? 'unavailable');
  }
}
