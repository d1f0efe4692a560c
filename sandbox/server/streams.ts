import type { Server } from 'node:http';
import { WebSocketServer, type WebSocket } from 'ws';
import { serveRelay } from '../wallets/relaySockets';
import type { World } from '../world';
import { servePushes } from './pushSockets';

/** A client that does not read is cut off before its unsent frames fill the memory. */
const MOST_UNSENT_BYTES = 16 * 1024 * 1024;

/** The sockets of all listeners. */
export class Streams {
  private readonly sockets = new Set<Connection>();
  private readonly server = new WebSocketServer({ noServer: true });

  constructor(private readonly world: World) {}

  attach(listener: Server) {
    listener.on('upgrade', (request, socket, head) => {
      const [path, query] = (request.url ?? '').split('?');
      const fields = new URLSearchParams(query);
      const token = path === '/push' && fields.get('token');
      if (path !== '/ws' && path !== '/relay' && !token) {
        // Whoever has hung up meanwhile would end the sandbox for everybody.
        socket.on('error', () => {});
        socket.end('HTTP/1.1 404 Not Found\r\n\r\n');
        return;
      }
      this.server.handleUpgrade(request, socket, head, (client) => {
        if (token) return servePushes(this.world, token, client);
        if (path === '/relay') return serveRelay(this.world, fields.get('auth'), client);
        const connection = new Connection(this.world, client);
        this.sockets.add(connection);
        client.on('close', () => this.sockets.delete(connection));
        this.strike([connection]);
      });
    });
  }

  /**
   * A fault that names no subscription falls on every open socket at once; without one it waits for
   * the next.
   */
  strike(connections: Iterable<Connection> = this.sockets) {
    const struck = [...connections];
    const fault = struck.length > 0 && this.world.faults.take('socket', { names: [] });
    if (!fault) return;
    for (const connection of struck) {
      if (fault.reply === 'close') connection.end();
      else connection.isDead = true;
    }
  }

  closeAll() {
    for (const client of this.server.clients) client.terminate();
  }
}

/** One client and its subscriptions, until either side hangs up. */
export class Connection {
  /** Open, but nothing comes out of it any more. */
  isDead = false;
  private readonly subscriptions = new Map<string, () => void>();

  constructor(
    private readonly world: World,
    private readonly socket: WebSocket,
  ) {
    socket.on('message', (data) => {
      try {
        this.receive(`${data}`);
      } catch (error) {
        // Thrown here, it would end the sandbox for everybody.
        world.printFault(error);
        this.refuse('Internal error');
      }
    });
    socket.on('error', () => this.end());
    socket.on('close', () => {
      for (const unsubscribe of this.subscriptions.values()) unsubscribe();
      this.subscriptions.clear();
    });
  }

  end() {
    this.socket.terminate();
  }

  private receive(text: string) {
    const { method, subscription } = parseFrame(text);
    if (method === 'ping') this.send('{"channel":"pong"}');
    else if (method === 'subscribe') this.subscribe(subscription);
    else if (method === 'unsubscribe') this.unsubscribe(subscription);
    else this.refuse(`Error parsing JSON into valid websocket request: ${text.slice(0, 200)}`);
  }

  private subscribe(subscription: unknown) {
    const key = keyOf(subscription);
    if (this.subscriptions.has(key)) return this.refuse(`Already subscribed: ${key}`);
    // Taken before the first frame, which comes while the venue is still subscribing.
    this.subscriptions.set(key, () => {});
    const end = this.world.venue.subscribe(
      subscription,
      this.pusher(subscription),
      this.world.now(),
    );
    if (end) return void this.subscriptions.set(key, end);
    this.subscriptions.delete(key);
    this.world.printOnce(`/ws subscribe ${key}: there is no such stream`);
    this.refuse(`Invalid subscription ${key}`);
  }

  private unsubscribe(subscription: unknown) {
    const key = keyOf(subscription);
    const end = this.subscriptions.get(key);
    if (!end) return this.refuse(`Already unsubscribed: ${key}`);
    end();
    this.subscriptions.delete(key);
  }

  /** Passes frames on, as far as no fault is meant for this subscription. */
  private pusher(subscription: unknown) {
    const { type } = (subscription ?? {}) as { type?: string };
    let isMute = false;
    return (frame: string) => {
      if (isMute) return;
      const { faults } = this.world;
      const occasion = { names: [type], record: subscription };
      const fault = faults.isAny ? faults.take('stream', occasion) : null;
      if (!fault) return this.send(frame);
      if (fault.reply === 'hang') isMute = true;
      else if (fault.reply === 'close') this.end();
      else if (typeof fault.reply === 'object') this.send(`${fault.reply.body}`);
      else setTimeout(() => this.send(frame), fault.delayMs);
    };
  }

  private refuse(text: string) {
    this.send(JSON.stringify({ channel: 'error', data: text }));
  }

  private send(frame: string) {
    if (this.isDead || this.socket.readyState !== this.socket.OPEN) return;
    if (this.socket.bufferedAmount > MOST_UNSENT_BYTES) this.end();
    else this.socket.send(frame);
  }
}

/** The same subscription has the same key, whatever the order of its fields. */
function keyOf(subscription: unknown): string {
  const entries = Object.entries((subscription ?? {}) as object);
  return JSON.stringify(Object.fromEntries(entries.sort(([a], [b]) => (a < b ? -1 : 1))));
}

function parseFrame(text: string): { method?: unknown; subscription?: unknown } {
  try {
    return (JSON.parse(text) ?? {}) as object;
  } catch {
    return {};
  }
}
