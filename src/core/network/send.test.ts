import { afterEach, expect, test, vi } from 'vitest';
import type { HttpRequest } from './http-client';
import { send } from './send';

/** A form's way to the network, as far as the time limits see it. */
class FakeCall {
  /**
   * `send` creates the call itself, so the test reaches the newest one through this field.
   */
  static last: FakeCall;
  upload: { onprogress?: (event: object) => void; onload?: () => void } = {};
  onabort?: () => void;
  open = vi.fn();
  send = vi.fn();
  constructor() {
    FakeCall.last = this;
  }
  abort(): void {
    this.onabort?.();
  }
}

afterEach(() => vi.useRealTimers());

test('a form waits 30 seconds for a connection, as long as it takes to go out, and 30 seconds for the answer', async () => {
  vi.useFakeTimers();
  vi.stubGlobal('XMLHttpRequest', FakeCall);
  // The headers stay empty because the fake has no `setRequestHeader`.
  const request: HttpRequest = { method: 'POST', path: '/x', headers: {}, body: new FormData() };
  const outcome = () => {
    const ended = vi.fn();
    send('/x', request, { timeout: 30_000 }).catch(({ kind }) => ended(kind));
    return ended;
  };

  const unconnected = outcome();
  await vi.advanceTimersByTimeAsync(30_000);
  expect(unconnected).toHaveBeenCalledWith('receiveTimeout');

  const slow = outcome();
  // One progress event stops the connection timer, so the next 90 seconds pass without a
  // rejection.
  FakeCall.last.upload.onprogress?.({ lengthComputable: true, loaded: 1, total: 9 });
  await vi.advanceTimersByTimeAsync(90_000);
  expect(slow).not.toHaveBeenCalled();
  // The end of the upload starts a fresh limit for the answer.
  FakeCall.last.upload.onload?.();
  await vi.advanceTimersByTimeAsync(30_000);
  expect(slow).toHaveBeenCalledWith('receiveTimeout');
});
