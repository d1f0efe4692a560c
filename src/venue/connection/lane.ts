import { isRecord } from '@/lib/record';
import { decodeL2, type L2Frame } from '../l2/frame';
import type { OpenSocket, VenueSocket } from './socket';
import {
  keyForMessage,
  keyForSub,
  userNamed,
  wireSub,
  type VenueSubscription,
} from './subscription';
import type { TimerId, VenueTime } from './time';

const WS_CONNECT_MS = 8000;
const WS_CONNECT_MAX_MS = 30_000;
const PING_EVERY_MS = 10_000;
const SILENCE_CHECK_EVERY_MS = 5000;
const SILENCE_MAX_MS = 15_000;
/**
 * Each of these streams begins with the newest 2000 fills in one message, behind which all others wait.
 * Over a slow network it takes longer than a silence may last, and would begin anew for ever.
 */
const STREAMS_OF_FILLS: readonly string[] = ['userFills', 'userTwapSliceFills'];
const FIRST_FILLS_MAX_MS = 60_000;
const RECONNECT_AFTER_MS = 2000;
/** While no read is answered either. Once one is, the lane is woken. */
const OUTAGE_RECONNECT_AFTER_MS = 60_000;
const WAKE_ANSWER_MS = 3000;

/** To listeners of a compressed book: the stream starts anew, with a snapshot. */
export const L2_NEW_SOCKET = Symbol('l2: new socket');
/** To every listener of a compressed book on the lane: a frame was lost, and it may have been theirs. */
export const L2_UNREADABLE = Symbol('l2: unreadable message');

/** What listeners of the "l2" subscription receive. All others receive the message's data as it came. */
export type L2Event = L2Frame | typeof L2_NEW_SOCKET | typeof L2_UNREADABLE;

export type LaneListener = (data: unknown) => void;

export interface LaneState {
  open: boolean;
  /** Whole milliseconds; null without an open connection. */
  silentMs: number | null;
}

export interface Lane {
  readonly name: string;
  /** Answers the function that removes the listener. */
  subscribe(subscription: VenueSubscription, listener: LaneListener): () => void;
  holds(subscription: VenueSubscription): boolean;
  /** Since the last message; infinite without an open connection. */
  silentMs(): number;
  /** When a message last arrived, in milliseconds since the epoch; 0 before the first. */
  messageAt(): number;
  /** When the connection opened, if it was heard within the limit; else null. */
  liveSince(limitMs: number): number | null;
  /** After a pause of the app: tests the connection, or replaces it at once. */
  wake(reopen: boolean): void;
  debugState(): LaneState;
}

interface LaneNeeds {
  name: string;
  url: string;
  time: VenueTime;
  openSocket: OpenSocket;
  isAppActive(): boolean;
  isVenueOut(): boolean;
  /** Told when a connection stands and every subscription was sent. */
  onOpened(isFirst: boolean): void;
  onErrorFrame(text: string): void;
}

interface Subscribed {
  /** As it was sent, to be taken back with the same words. */
  readonly subscription: VenueSubscription;
  readonly listeners: Set<LaneListener>;
  /** When this socket was asked for it; null once it has brought a message of it. */
  awaitedSince: number | null;
  /** Its first message was still on its way when a socket was given up: the next one gets longer. */
  beginsSlowly: boolean;
}

/**
 * One lasting connection and what is subscribed on it. The subscriptions outlive the socket: each
 * new one gets them all again. The lane alone decides when a socket is over. Once it let go of one,
 * it ignores what that one still reports, which may be a minute late.
 */
export function createLane(needs: LaneNeeds): Lane {
  const { name, url, time, openSocket } = needs;
  const subscribed = new Map<string, Subscribed>();
  let socket: VenueSocket | null = null;
  let isOpen = false;
  /** Also by its opening, for the watch over the socket. */
  let heardAt = 0;
  let messageAt = 0;
  let openedAt = 0;
  let connectTimeouts = 0;
  let connectTimer: TimerId | null = null;
  let pingTimer: TimerId | null = null;
  let silenceTimer: TimerId | null = null;
  let reconnectTimer: TimerId | null = null;

  function silentMs(): number {
    if (!isOpen) return Infinity;
    const now = time.now();
    // Times that lie ahead are from before the phone's clock was set back.
    heardAt = Math.min(heardAt, now);
    openedAt = Math.min(openedAt, now);
    return now - heardAt;
  }

  function send(message: object) {
    try {
      socket?.send(JSON.stringify(message));
    } catch {
      // The socket is closing: whatever was lost is sent again on the next one.
    }
  }

  const sendSub = (method: 'subscribe' | 'unsubscribe', { subscription }: Subscribed) =>
    send({ method, subscription: wireSub(subscription) });

  function ask(entry: Subscribed) {
    entry.awaitedSince = time.now();
    sendSub('subscribe', entry);
  }

  function ensureOpen() {
    // A phone may crash on the empty address of a build that lacks its setting.
    if (socket || !url.startsWith('ws')) return;
    const ifCurrent =
      <T extends unknown[]>(handle: (...args: T) => void) =>
      (...args: T) => {
        if (own && own === socket) handle(...args);
      };
    let own: VenueSocket | null = null;
    try {
      own = openSocket(url, {
        opened: ifCurrent(opened),
        message: ifCurrent(received),
        closed: ifCurrent(closed),
      });
    } catch {
      return closed();
    }
    socket = own;
    const limitMs = Math.min(WS_CONNECT_MAX_MS, WS_CONNECT_MS * 2 ** connectTimeouts);
    connectTimer = time.timeout(connectTimedOut, limitMs);
  }

  function connectTimedOut() {
    connectTimeouts += 1;
    letGo();
    reopen();
  }

  function opened() {
    time.clear(connectTimer);
    connectTimeouts = 0;
    const isFirst = heardAt === 0;
    isOpen = true;
    openedAt = time.now();
    heardAt = openedAt;
    for (const entry of [...subscribed.values()]) {
      ask(entry);
      if (entry.subscription.type === 'l2') tell(entry, L2_NEW_SOCKET);
    }
    pingTimer = time.interval(() => send({ method: 'ping' }), PING_EVERY_MS);
    silenceTimer = time.interval(() => {
      if (subscribed.size > 0) endIfSilent(SILENCE_MAX_MS);
    }, SILENCE_CHECK_EVERY_MS);
    needs.onOpened(isFirst);
  }

  function endIfSilent(limitMs: number) {
    const awaited = [...subscribed.values()].filter(
      ({ subscription, awaitedSince }) =>
        awaitedSince !== null && STREAMS_OF_FILLS.includes(subscription.type),
    );
    const isSlow = awaited.some(({ beginsSlowly }) => beginsSlowly);
    if (silentMs() <= (isSlow ? FIRST_FILLS_MAX_MS : limitMs)) return;
    // If more time did not help either, the line was dead: the next one gets no more than others do.
    for (const entry of awaited) entry.beginsSlowly = !isSlow;
    closed();
  }

  function closed() {
    letGo();
    if (subscribed.size === 0 || reconnectTimer !== null) return;
    const waitMs = needs.isVenueOut() ? OUTAGE_RECONNECT_AFTER_MS : RECONNECT_AFTER_MS;
    reconnectTimer = time.timeout(() => {
      reconnectTimer = null;
      reopen();
    }, waitMs);
  }

  /** What closes in the background stays closed: the return to the front opens it. */
  function reopen() {
    if (subscribed.size > 0 && needs.isAppActive()) ensureOpen();
  }

  /** Ends the socket here and now; its own close event is not waited for. */
  function letGo() {
    [connectTimer, pingTimer, silenceTimer].forEach(time.clear);
    const old = socket;
    socket = null;
    isOpen = false;
    openedAt = 0;
    try {
      old?.close();
    } catch {
      // It was closed already.
    }
  }

  function received(text: string) {
    time.pump();
    heardAt = time.now();
    messageAt = heardAt;
    let message: unknown;
    try {
      message = JSON.parse(text);
    } catch {
      return;
    }
    if (!isRecord(message)) return;
    const { channel, data } = message;
    if (channel === 'l2') return receivedL2(data);
    if (channel === 'error') {
      return needs.onErrorFrame(typeof data === 'string' ? data : JSON.stringify(data));
    }
    const key = keyForMessage(channel, data);
    const entry = key === null ? undefined : subscribed.get(key);
    if (!entry || isForAnotherUser(entry, data)) return;
    if (entry.awaitedSince !== null) {
      entry.beginsSlowly &&= heardAt - entry.awaitedSince > SILENCE_MAX_MS;
      entry.awaitedSince = null;
    }
    tell(entry, data);
  }

  function receivedL2(data: unknown) {
    const frame = decodeL2(data);
    if (frame) {
      const entry = subscribed.get(keyForSub({ type: 'l2', coin: frame.coin }));
      if (entry) tell(entry, frame);
      return;
    }
    for (const entry of [...subscribed.values()]) {
      if (entry.subscription.type === 'l2') tell(entry, L2_UNREADABLE);
    }
  }

  function end(key: string, entry: Subscribed) {
    subscribed.delete(key);
    if (isOpen) sendSub('unsubscribe', entry);
  }

  return {
    name,
    subscribe(subscription, listener) {
      const key = keyForSub(subscription);
      let entry = subscribed.get(key);
      if (entry && userNamed(entry.subscription) !== userNamed(subscription)) {
        // Some keys name no user: the last user's stream would go on under the next one's screens.
        end(key, entry);
        entry = undefined;
      }
      if (!entry) {
        entry = { subscription, listeners: new Set(), awaitedSince: null, beginsSlowly: false };
        subscribed.set(key, entry);
        if (isOpen) ask(entry);
      }
      const own = entry;
      own.listeners.add(listener);
      ensureOpen();

      return () => {
        own.listeners.delete(listener);
        if (own.listeners.size === 0 && subscribed.get(key) === own) end(key, own);
      };
    },
    holds(subscription) {
      const entry = subscribed.get(keyForSub(subscription));
      return !!entry && userNamed(entry.subscription) === userNamed(subscription);
    },
    silentMs,
    messageAt: () => messageAt,
    liveSince: (limitMs) => (silentMs() < limitMs ? openedAt : null),
    wake(reopen) {
      if (subscribed.size === 0) return;
      time.clear(reconnectTimer);
      reconnectTimer = null;
      if (reopen) letGo();
      if (!isOpen) return ensureOpen();

      send({ method: 'ping' });
      const tested = socket;
      time.timeout(() => {
        if (socket === tested) endIfSilent(WAKE_ANSWER_MS);
      }, WAKE_ANSWER_MS);
    },
    debugState() {
      const silent = silentMs();
      return silent === Infinity
        ? { open: false, silentMs: null }
        : { open: true, silentMs: Math.round(silent) };
    },
  };
}

function tell({ listeners }: Subscribed, data: unknown) {
  for (const listener of [...listeners]) listener(data);
}

function isForAnotherUser({ subscription }: Subscribed, data: unknown): boolean {
  const meant = userNamed(data);
  return meant !== null && meant !== userNamed(subscription);
}
