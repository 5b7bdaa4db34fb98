/*
 * Runs requestInitialPermissions through the three states of the location permission and checks
 * its answer and the dialogs pushed, first with the asking page open and then with it gone.
 */
import { expect, test, vi } from 'vitest';
import { FakePositions } from '../location/fake-positions';
import { Navigator } from '../navigation/navigator';
import { Logger } from './logger';
import { PermissionService } from './permission-service';

const EXPLAIN = 'locationExplanation';
const BLOCKED = 'locationBlocked';

// Columns: state before, answer to the explanation, state after the phone's question, result,
// dialogs in order. The browser's "prompt" is the service's "denied", and "denied" its
// "deniedForever".
test.each<[string, PermissionState, boolean | undefined, PermissionState, boolean, string[]]>([
  ['allowed before', 'granted', undefined, 'granted', true, []],
  ['explained and allowed', 'prompt', true, 'granted', true, [EXPLAIN]],
  ['the explanation was closed', 'prompt', undefined, 'granted', false, [EXPLAIN]],
  ['the phone’s question was put off', 'prompt', true, 'prompt', false, [EXPLAIN]],
  ['the phone’s question was refused for good', 'prompt', true, 'denied', false, [EXPLAIN, BLOCKED]],
  ['blocked before', 'denied', undefined, 'denied', false, [BLOCKED]],
])('%s', async (_case, state, goesOn, answer, result, shown) => {
  const positions = new FakePositions();
  Object.assign(positions.device, { state, answer });
  const navigator = new Navigator();
  const push = vi.spyOn(navigator, 'push').mockResolvedValue(goesOn);
  const service = new PermissionService(positions, navigator, new Logger());
  expect(await service.requestInitialPermissions()).toBe(result);
  expect(push.mock.calls.map(([route]) => route.name)).toEqual(shown);
  // With the page gone a blocked permission still gives false, but isOpen holds back the dialog.
  push.mockClear();
  positions.device.state = 'denied';
  expect(await service.requestInitialPermissions(() => false)).toBe(false);
  expect(push).not.toHaveBeenCalled();
});
