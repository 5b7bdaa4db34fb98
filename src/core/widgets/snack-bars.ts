import { Cubit } from '../cubit/cubit';

export type SnackBarType = 'success' | 'error' | 'warning' | 'info';
export type AppSnackBarType = Exclude<SnackBarType, 'warning'>;

export interface SnackBar {
  id: number;
  message: string;
  type: SnackBarType;
  /** Milliseconds on screen. */
  time: number;
  /** What a tap does beside closing it. */
  onTap?: () => void;
}

interface SnackBars {
  /** The card above the bottom edge. */
  card?: SnackBar;
  /** The banner at the top. */
  banner?: SnackBar;
}

/** At most one card and one banner are on screen: a new one takes the place of the old. */
export class SnackBarCubit extends Cubit<SnackBars> {
  private nextId = 1;

  constructor() {
    super({});
  }

  show(place: keyof SnackBars, message: string, type: SnackBarType, time: number, onTap?: () => void): void {
    this.emit({ ...this.state, [place]: { id: this.nextId++, message, type, time, onTap } });
  }

  /** A late call for one that has been replaced changes nothing. */
  dismiss(place: keyof SnackBars, id: number): void {
    if (this.state[place]?.id === id) this.emit({ ...this.state, [place]: undefined });
  }
}

export const snackBars = new SnackBarCubit();

/** One line about the outcome of an action, on a card above the bottom edge. */
export function showModernSnackBar(message: string, type: SnackBarType): void {
  snackBars.show('card', message, type, 3000);
}

/** The same at the top of the screen, for pages whose bottom edge holds an action bar. */
export const AppSnackBar = {
  show: (message: string, type: AppSnackBarType, time: number, onTap?: () => void): void =>
    snackBars.show('banner', message, type, time, onTap),
  showSuccess: (message: string): void => AppSnackBar.show(message, 'success', 3000),
  showError: (message: string): void => AppSnackBar.show(message, 'error', 4000),
  showInfo: (message: string): void => AppSnackBar.show(message, 'info', 2000),
};
