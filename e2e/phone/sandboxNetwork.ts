import { EventEmitter } from 'node:events';
import type { WebSocket } from 'ws';
import { createMainApp } from '../../sandbox/server/mainApp';
import { Connection } from '../../sandbox/server/streams';
import type { Sandbox } from '../../sandbox/start';
import type { PhoneContext } from './nativeSide.types';

const TRANSIT_MS = 20;
const TICK_MS = 500;

/**
 * The native modules by which an app reaches a sandbox in the same process, and its clock. Both live in
 * the phone's time, which stands still while an answer is written: a busy machine changes nothing.
 */
export function sandboxNetwork(sandbox: Sandbox, context: PhoneContext) {
  const { phone, setTimeout, setInterval } = context;
  const app = createMainApp(sandbox.world);
  const sockets = new Map<number, EventEmitter>();
  const tell = (id: number, event: string, details: object) =>
    void setTimeout(() => phone.tell(event, { id, ...details }), TRANSIT_MS);
  setInterval(sandbox.tick, TICK_MS);

  class NativeResponse {
    answer!: Response;
    content!: string;
    get status() {
      return this.answer.status;
    }
    get _rawHeaders() {
      return [...this.answer.headers];
    }
    async text() {
      return this.content;
    }
    addListener() {}
  }

  class NativeRequest {
    constructor(private readonly response: NativeResponse) {}

    async start(url: string, init: RequestInit, body: Uint8Array | null) {
      phone.awaited++;
      const answer = await app.request(url, { ...init, body: body && Buffer.from(body) });
      const content = await answer.text();
      phone.awaited--;
      await new Promise<void>((done) => setTimeout(done, TRANSIT_MS));
      Object.assign(this.response, { answer, content });
    }
    cancel() {}
  }

  return {
    RNCNetInfo: { getCurrentState: async () => ({ type: 'wifi', isInternetReachable: true }) },
    ExpoFetchModule: { NativeRequest, NativeResponse },
    WebSocketModule: {
      connect(_url: string, _protocols: unknown, _options: unknown, id: number) {
        const socket = Object.assign(new EventEmitter(), {
          OPEN: 1,
          readyState: 1,
          send: (data: string) => tell(id, 'websocketMessage', { type: 'text', data }),
        });
        new Connection(sandbox.world, socket as unknown as WebSocket);
        sockets.set(id, socket);
        tell(id, 'websocketOpen', {});
      },
      send: (text: string, id: number) => void sockets.get(id)?.emit('message', text),
      close(code: number, reason: string, id: number) {
        sockets.get(id)?.emit('close');
        tell(id, 'websocketClosed', { code, reason });
      },
    },
  };
}
