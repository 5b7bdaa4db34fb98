import { navigator } from './navigator';

/** Presses that can follow one another before the browser has walked forward again. */
const SPARE = 3;

let leave = (): void => undefined;

/** Ends the app as far as a page may: it closes, or else the next press of the back button leaves it. */
export const leaveApp = (): void => leave();

/**
 * Hands the phone's back button to the navigator.
 *
 * The browser skips history entries that a page added without a touch, so one entry pushed again after each press
 * would throw the captain out of the app at the second one. Spare entries are added once, in a tap; each press is
 * answered and then walked forward again, which adds none.
 */
export function guardBackButton(onLeave: () => void): void {
  const at = () => (typeof history.state === 'number' ? history.state : 0);
  let built = at() > 0;
  let leaving = false;

  const addSpares = () => {
    leaving = false;
    if (at() === SPARE) return;
    if (built) {
      history.go(SPARE - at());
      return;
    }
    built = true;
    for (let i = 1; i <= SPARE; i++) history.pushState(i, '');
  };

  const answer = () => {
    if (leaving || at() === SPARE) return;
    if (navigator.back()) {
      history.go(SPARE - at());
      return;
    }
    letGo();
  };

  const letGo = () => {
    leaving = true; // the next press leaves the app
    if (at() > 0) history.go(-at());
    onLeave();
  };
  leave = () => {
    window.close();
    if (!window.closed) letGo();
  };

  addEventListener('click', addSpares, true);
  addEventListener('popstate', answer);
}
