/*
 * Answers the requests of all peers on one port and lets ordered faults spoil the answers. The
 * path picks the peer, then at most one fault is taken, the peer carries the request out unless
 * the fault forbids it, and the answer is altered, logged, delayed, and sent or withheld, in that
 * order. Faults, log and clock are those of the shared `world`.
 */
import type { HttpBindings } from '@hono/node-server';
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response';
import { Hono, type Context } from 'hono';
import { cors } from 'hono/cors';
import type { ContentfulStatusCode, StatusCode } from 'hono/utils/http-status';
import type { World } from '../world';
import type { FaultReply } from './faults';
import { readIncoming } from './incoming';
import { createPeers, peerOf } from './peers';
import type { Reply } from './reply';

type Served = Context<{ Bindings: HttpBindings }>;

/** Backend, venue, login service and the other hosts on one port. */
export function createMainApp(world: World) {
  // The CORS middleware goes before the catch-all route, so it answers preflight requests itself
  // and they use up no fault.
  const app = new Hono<{ Bindings: HttpBindings }>();
  app.use(
    cors({
      origin: '*',
      allowMethods: ['GET', 'POST', 'PUT', 'PATCH', 'DELETE'],
      allowHeaders: ['Authorization', 'Content-Type', 'Accept'],
      exposeHeaders: ['Date', 'Retry-After'],
      maxAge: 600,
    }),
  );
  const peers = createPeers(world);
  app.all('*', (c) => serve(world, peers, c));
  return app;
}

type Peers = ReturnType<typeof createPeers>;

/** With these, an answer must not even have an empty body. */
const BODILESS = [204, 205, 304];

/** Answered for a request that was not carried out. */
const NOTHING: Reply = { status: 200, json: {} };

async function serve(world: World, peers: Peers, c: Served): Promise<Response> {
  const incoming = await readIncoming(c);
  const { method, path, body, bodyText } = incoming;
  const peer = peerOf(path);
  if (!peer) {
    world.printOnce(`${method} ${path}: nobody here answers this`);
    return c.text('Not found', 404);
  }

  // Taking a fault counts as a use, even if the request is then not carried out. An action of type
  // `order` sent to /exchange can be matched by either of these two names.
  const fault = world.faults.take(peer, { names: [path, ...typesOf(body)], record: body });
  // Only an explicit false skips the peer. A fault that merely closes the connection therefore
  // leaves the request done, with the client not knowing.
  const reply = fault?.execute === false ? null : peers[peer](incoming);
  const withheld = typeof fault?.reply === 'string' ? fault.reply : null;
  const sent = typeof fault?.reply === 'object' ? spoiled(reply, fault.reply) : (reply ?? NOTHING);
  const text = 'text' in sent ? sent.text : JSON.stringify(sent.json);
  // Logged before the delay, so a request shows up while its answer is still held back. A null
  // status marks an answer that was withheld.
  world.log.add({
    at: world.now(),
    method,
    path,
    bodyText,
    signer: reply?.signer,
    status: withheld ? null : sent.status,
    answerText: withheld ? '' : text,
  });

  if (fault) await world.faults.delay(fault);
  // The peer's or the fault's own headers come last and win. The clock offset shifts the Date
  // header but not the time in the log.
  const headers = {
    'Content-Type': 'text' in sent ? 'text/plain' : 'application/json',
    Date: new Date(world.now() + world.clockOffsetMs).toUTCString(),
    ...sent.headers,
  };
  if (withheld) return withhold(c, withheld, text, headers);
  if (BODILESS.includes(sent.status)) return c.body(null, sent.status as StatusCode, headers);
  return c.body(text, sent.status as ContentfulStatusCode, headers);
}

/** The type of a read or the type of a signed action, as far as there is one. */
function typesOf(body: unknown): string[] {
  const { type, action } = (body ?? {}) as { type?: unknown; action?: { type?: unknown } | null };
  return [type, action?.type].filter((value) => typeof value === 'string');
}

/** The answer as the fault wants it. */
function spoiled(reply: Reply | null, wanted: FaultReply): Reply {
  const usual = reply ?? NOTHING;
  const { status = usual.status, headers = usual.headers, body, patch } = wanted;
  // A patch takes precedence over `body`; an answer that was text is patched as if it were an
  // empty record.
  if (patch) return { status, headers, json: merged('json' in usual ? usual.json : {}, patch) };
  if (typeof body === 'string') return { status, headers, text: body };
  return body === undefined ? { status, headers, text: '' } : { status, headers, json: body };
}

/**
 * Arrays are merged by index: [1, 2] with the patch {"1": 5} becomes [1, 5]. Anything else that is
 * no record is replaced.
 */
function merged(value: unknown, patch: unknown): unknown {
  if (!isRecord(value) || !isRecord(patch)) return patch;
  const copy: Record<string, unknown> = { ...value };
  for (const key of Object.keys(patch)) copy[key] = merged(copy[key], patch[key]);
  return Array.isArray(value) ? Object.values(copy) : copy;
}

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null;

/** Ends the connection, or leaves the client waiting until it gives up. */
function withhold({ env, res }: Served, way: string, text: string, headers: object): Response {
  if (way === 'close') env.outgoing.destroy();
  if (way === 'stall') {
    // Promises one byte more than is sent, so the client keeps waiting: for `{}` it announces 3
    // and gets 2.
    const length = { 'Content-Length': Buffer.byteLength(text) + 1 };
    // Written past Hono, so the headers already set on its response, such as those for CORS, must
    // be copied by hand.
    env.outgoing.writeHead(200, { ...Object.fromEntries(res.headers), ...headers, ...length });
    env.outgoing.write(text);
  }
  // Tells the Node adapter to write nothing itself. For the ways not handled above, the connection
  // simply stays open.
  return RESPONSE_ALREADY_SENT;
}
