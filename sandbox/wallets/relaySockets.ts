import type { WebSocket } from 'ws';
import type { World } from '../world';
import type { Mail, Reader } from './relay';

/** A client in Node takes a relay that does not ping it for dead. */
const PING_MS = 20_000;

interface RelayCall {
  id?: unknown;
  method?: unknown;
  params?: Record<string, unknown>;
}

/** One client of the relay, until it hangs up. `auth` is the token by which it names itself. */
export function serveRelay(world: World, auth: string | null, socket: WebSocket) {
  const { relay } = world;
  const topics = new Set<string>();
  /** Passed on, without a receipt so far. */
  const unread = new Map<unknown, { topic: string; mail: Mail }>();
  let lastId = 0;
  const send = (record: object) => socket.send(JSON.stringify({ jsonrpc: '2.0', ...record }));
  const reader: Reader = {
    id: issuerOf(auth),
    receive(topic, mail) {
      const { message, tag, publishedAt } = mail;
      const data = { topic, message, tag, publishedAt };
      unread.set(++lastId, { topic, mail });
      send({ id: lastId, method: 'irn_subscription', params: { id: idOf(topic), data } });
    },
  };

  const subscribe = (topic: string) => {
    topics.add(topic);
    relay.subscribe(topic, reader);
    return idOf(topic);
  };
  const publish = (topic: unknown, message: unknown, tag: unknown) => {
    const mail = { message: `${message}`, tag: Number(tag), publishedAt: world.now() };
    relay.publish(`${topic}`, { ...mail, from: reader.id });
    return true;
  };
  const calls: Record<string, (params: Record<string, unknown>) => unknown> = {
    irn_subscribe: ({ topic }) => subscribe(`${topic}`),
    irn_batchSubscribe: (params) => (params.topics as string[]).map(subscribe),
    irn_unsubscribe: ({ topic }) => {
      topics.delete(`${topic}`);
      relay.unsubscribe(`${topic}`, reader);
      return true;
    },
    irn_batchFetchMessages: () => ({ messages: [], hasMore: false }),
    irn_publish: ({ topic, message, tag }) => publish(topic, message, tag),
    wc_proposeSession({ pairingTopic, sessionProposal }) {
      subscribe(`${pairingTopic}`);
      return publish(pairingTopic, sessionProposal, 1100);
    },
    wc_approveSession({
      pairingTopic,
      sessionTopic,
      sessionProposalResponse,
      sessionSettlementRequest,
    }) {
      subscribe(`${sessionTopic}`);
      publish(pairingTopic, sessionProposalResponse, 1101);
      return publish(sessionTopic, sessionSettlementRequest, 1102);
    },
  };

  const pings = setInterval(() => socket.ping(), PING_MS);
  socket.on('error', () => socket.terminate());
  socket.on('close', () => {
    clearInterval(pings);
    for (const topic of topics) relay.unsubscribe(topic, reader);
    for (const { topic, mail } of unread.values()) relay.pass(topic, mail);
  });
  socket.on('message', (data) => {
    try {
      const { id, method, params } = JSON.parse(`${data}`) as RelayCall;
      if (typeof method !== 'string') return void unread.delete(id);
      const call = calls[method];
      if (call) send({ id, result: call(params ?? {}) });
      else send({ id, error: { code: -32601, message: `The relay has no ${method}.` } });
    } catch (error) {
      // Thrown here, it would end the sandbox for everybody.
      world.printFault(error);
    }
  });
}

/** One subscription for each topic and client is enough. */
const idOf = (topic: string) => `subscription-${topic}`;

/** The middle part of the token is a record, and says who signed it. */
function issuerOf(auth: string | null): string {
  const claims = auth?.split('.')[1] ?? '';
  try {
    const { iss } = JSON.parse(Buffer.from(claims, 'base64url').toString()) as { iss?: unknown };
    return `${iss}`;
  } catch {
    return 'anybody';
  }
}
