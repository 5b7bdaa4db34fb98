// @vitest-environment jsdom
import { act } from 'react';
import { createRoot } from 'react-dom/client';
import { expect, onTestFinished, test, vi } from 'vitest';
import { snackBars } from '../widgets/snack-bars';
import { navigator } from './navigator';
import { NavigatorView } from './navigator-view';
import { route } from './route';

/**
 * Both tests share the one navigator object. Unmounting removes the React root but not the
 * entries, so the first test's page is still in the stack during the second.
 */
async function shownNavigator(): Promise<HTMLElement> {
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true);
  const frame = document.createElement('div');
  const root = createRoot(frame);
  onTestFinished(() => act(async () => root.unmount()));
  await act(async () => root.render(<NavigatorView />));
  return frame;
}

test('a page that cannot be drawn leaves, and the one beneath it stays', async () => {
  const reported = vi.fn();
  vi.stubGlobal('reportError', reported);
  // React also logs an error that a boundary catches; this keeps it out of the test output.
  vi.spyOn(console, 'error').mockReturnValue();
  const home = route('/home', async () => () => 'at home');
  const broken = route('/broken', async () => () => {
    throw new Error('odd data');
  });
  const frame = await shownNavigator();
  // The push promise settles only when the entry closes, so it is discarded with void instead of
  // awaited, which would hang.
  await act(async () => void navigator.push(home, undefined));
  await act(async () => void navigator.push(broken, undefined));

  expect(navigator.top?.route.name).toBe('/home');
  // The broken entry stays in the list for the fade, but its Guard already renders null and adds
  // no text.
  expect(frame.textContent).toBe('at home');
  expect(reported).toHaveBeenCalledWith(new Error('odd data'));
  expect(snackBars.state.card?.type).toBe('error');
});

test('a page is not drawn anew when something opens above it', async () => {
  await shownNavigator();
  const draw = vi.fn(() => 'at home');
  await act(
    async () =>
      void navigator.push(
        route('/home', async () => draw),
        undefined,
      ),
  );
  // Counted after the first opening, so only draws caused by the later steps can fail the test.
  const drawn = draw.mock.calls.length;
  await act(
    async () =>
      void navigator.push(
        route('sheet', async () => () => 'asked', 'sheet'),
        undefined,
      ),
  );
  await act(async () => navigator.pop());
  // Unlike the sheet, a page also turns `covered` true for the one below, so EntryView renders
  // again while its memoized view must not.
  await act(
    async () =>
      void navigator.push(
        route('/next', async () => () => 'next'),
        undefined,
      ),
  );
  expect(draw).toHaveBeenCalledTimes(drawn);
});
