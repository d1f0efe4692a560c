/*
 * Sends a device its pushes over one socket. Each message may take a stream fault, is logged at
 * once, and then goes out, late or not at all if the fault wants it so.
 */
import type { PushMessage } from '@contract/backend';
import type { WebSocket } from 'ws';
import type { World } from '../world';

/** One device that listens for its pushes, until either side hangs up. */
export function servePushes(world: World, token: string, socket: WebSocket) {
  const end = world.pushes.listen(token, (message) => push(world, socket, message));
  socket.on('close', end);
  socket.on('error', () => socket.terminate());
}

function push(world: World, socket: WebSocket, message: PushMessage) {
  const fault = world.faults.take('stream', { names: ['push'], record: message });
  // Any reply given by name holds the push back; `close` also ends the socket.
  const withheld = typeof fault?.reply === 'string';
  const text = JSON.stringify(message);
  world.log.add({
    at: world.now(),
    method: 'PUSH',
    path: '/push',
    bodyText: '',
    status: withheld ? null : 200,
    answerText: text,
  });
  if (fault?.reply === 'close') socket.terminate();
  if (!withheld) setTimeout(() => socket.send(text), fault?.delayMs ?? 0);
}
