import { afterEach, expect, test, vi } from 'vitest';
import { openWebSocket } from './socket';

afterEach(() => vi.unstubAllGlobals());

test('a connection that is given up before it stands is closed once it does', () => {
  const socket = { close: vi.fn(), onopen: () => {} };
  vi.stubGlobal('WebSocket', function () {
    return socket;
  });
  const opened = vi.fn();
  openWebSocket('ws://venue', { opened, message() {}, closed() {} }).close();
  socket.close.mockClear();
  socket.onopen();
  expect(socket.close).toHaveBeenCalledOnce();
  expect(opened).not.toHaveBeenCalled();
});
