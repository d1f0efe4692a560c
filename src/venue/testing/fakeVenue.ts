import { createVenueConnection, type VenueConnection } from '../connection/createConnection';
import type { SocketEvents, VenueSocket } from '../connection/socket';
import { sureTime } from '../connection/time';

type Frame = Record<string, unknown>;

export interface FakeSocket {
  readonly url: string;
  /** What the app sent, as records. */
  readonly sent: Frame[];
  isClosed: boolean;
  readonly events: SocketEvents;
  say(channel: string, data: unknown): void;
}

export interface FakeVenue {
  readonly connection: VenueConnection;
  readonly sockets: FakeSocket[];
  /** The newest socket. */
  socket(): FakeSocket;
  /** To the newest socket, as if the venue had sent it. */
  say(channel: string, data: unknown): void;
  /** Subscriptions that the app has asked for, over all sockets, as JSON. */
  subscribed(type: string): string[];
  /** Requests to the information endpoint, oldest first. */
  readonly asked: Frame[];
  /** Stands in for the global `fetch`. */
  readonly fetch: typeof fetch;
  isAppActive: boolean;
  /** False: connections stay open and silent. */
  answersPings: boolean;
}

/** A venue without a network: sockets that open by themselves, and answers by request. */
export function createFakeVenue({
  answer = () => ({}),
  opens = true,
  accountInfoUrl = 'http://venue/info',
}: {
  /** A record becomes a JSON answer; a `Response` is handed on as it is; a rejection is no network. */
  answer?: (request: Frame) => unknown;
  opens?: boolean;
  accountInfoUrl?: string;
} = {}): FakeVenue {
  const sockets: FakeSocket[] = [];
  const asked: Frame[] = [];

  function openSocket(url: string, events: SocketEvents): VenueSocket {
    const socket: FakeSocket = {
      url,
      sent: [],
      isClosed: false,
      events,
      say: (channel, data) => events.message(JSON.stringify({ channel, data })),
    };
    sockets.push(socket);
    if (opens) queueMicrotask(events.opened);
    return {
      send(text) {
        const frame = JSON.parse(text) as Frame;
        socket.sent.push(frame);
        if (frame.method === 'ping' && venue.answersPings) socket.say('pong', null);
      },
      close() {
        socket.isClosed = true;
      },
    };
  }

  const venue: FakeVenue = {
    connection: createVenueConnection({
      accountInfoUrl,
      marketInfoUrl: 'http://venue/info',
      time: sureTime,
      openSocket,
      isAppActive: () => venue.isAppActive,
      metrics: { throttled() {}, pricesShown() {}, chartReady() {} },
    }),
    sockets,
    socket: () => sockets.at(-1)!,
    say: (channel, data) => venue.socket().say(channel, data),
    subscribed: (type) =>
      sockets
        .flatMap(({ sent }) => sent)
        .filter(({ method }) => method === 'subscribe')
        .map(({ subscription }) => subscription as Frame)
        .filter((subscription) => subscription.type === type)
        .map((subscription) => JSON.stringify(subscription)),
    asked,
    fetch: async (_, init) => {
      const request = JSON.parse(String(init?.body)) as Frame;
      asked.push(request);
      const answered = await answer(request);
      return answered instanceof Response ? answered : Response.json(answered);
    },
    isAppActive: true,
    answersPings: true,
  };
  return venue;
}
