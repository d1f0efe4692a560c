import { isText } from '@/lib/checks';
import { isRecord } from '@/lib/record';
import type { AccountVersion, ChangedCoins } from './accountVersion';
import type { FeedHealth } from './feedHealth';
import type { Lane } from './lane';
import type { Lanes } from './lanes';
import type { VenueTime } from './time';

const ACCOUNT_LANE_HEARD_WITHIN_MS = 20_000;
/** What was read this soon after the stream went live may miss a change from just before. */
export const ACCOUNT_EVENTS_SETTLE_MS = 5000;
/** The venue may announce a change a little after a read already shows it. */
const READ_MARGIN_MS = 2000;

export interface AccountEvent {
  kind: 'order' | 'fill';
  /** Those it is about; null where it names none. */
  coins: ChangedCoins;
  /** The orders or fills as the venue sent them. */
  data: unknown;
}

type EventListener = (event: AccountEvent) => void;

/** A user's fills as the venue sent them: those that the stream began with, and all since. */
export interface ToldFills {
  readonly first: unknown;
  readonly since: readonly unknown[];
}

export interface UserEvents {
  /** Orders and fills of the user from now on; answers what ends it. */
  subscribeUserEvents(user: string, listener: EventListener): () => void;
  /**
   * Told once the venue announces what happens to a user: it may have missed what came before. A
   * connection that was lost and is back counts as a change instead.
   */
  onUserEventsBegun(listener: (user: string) => void): () => void;
  /** Null while one may be missing. */
  fillsTold(user: string): ToldFills | null;
  /** When they were asked for; null once the venue announces them, and while nobody listens. */
  userEventsOpeningSince(user: string): number | null;
  /** Since when every change of this account has been announced; null while that is not sure. */
  accountEventsLiveSince(user: string | null): number | null;
  /** Whether what was read of the account at that time still holds. */
  accountUnchangedSince(user: string | null, readAt: number): boolean;
  /** Whether orders on a builder dex have ever been announced. */
  dexEventsSeen(): boolean;
}

interface UserEventsNeeds {
  time: Pick<VenueTime, 'now'>;
  lanes: Pick<Lanes, 'subscribe' | 'laneFor'>;
  accountVersion: AccountVersion;
  feedHealth: Pick<FeedHealth, 'resumedAt'>;
}

interface Followed {
  readonly listeners: Set<EventListener>;
  openingSince(): number | null;
  fillsTold(since: number): ToldFills | null;
  end(): void;
}

export function createUserEvents({
  time,
  lanes,
  accountVersion,
  feedHealth,
}: UserEventsNeeds): UserEvents {
  let dexEventsSeen = false;
  /** By user, in lower case. */
  const followed = new Map<string, Followed>();
  const begunListeners = new Set<(user: string) => void>();

  /** The lane, if it carries both streams of this user. */
  function heldLane(user: string): Lane | null {
    const [orders, fills] = streamsOf(user);
    const lane = lanes.laneFor(orders);
    return lane.holds(orders) && lane.holds(fills) ? lane : null;
  }

  const accountEventsLiveSince = (user: string | null): number | null =>
    (user && heldLane(user)?.liveSince(ACCOUNT_LANE_HEARD_WITHIN_MS)) || null;

  /** However many listen, an event raises the account's version once. */
  function follow(user: string): Followed {
    const [orders, fills] = streamsOf(user);
    const listeners = new Set<EventListener>();
    let openingSince: number | null = time.now();
    let told: { at: number; first: unknown; since: unknown[] } | null = null;
    function tell(event: AccountEvent) {
      accountVersion.bump(event.coins);
      [...listeners].forEach((listener) => listener(event));
    }
    /** The venue takes subscriptions in their order: its first word on fills stands for both. */
    function noteSnapshot() {
      if (openingSince === null) return;
      openingSince = null;
      [...begunListeners].forEach((listener) => listener(user));
    }
    const endings = [
      lanes.subscribe(orders, (data) => {
        const coins = coinsOf(data, (row) => (isRecord(row) ? row.order : null));
        dexEventsSeen ||= coins?.some((coin) => coin.includes(':')) === true;
        tell({ kind: 'order', coins, data });
      }),
      lanes.subscribe(fills, (data) => {
        if (isRecord(data) && data.isSnapshot === true) {
          told = { at: time.now(), first: data.fills, since: [] };
          return noteSnapshot();
        }
        const rows = (isRecord(data) && data.fills) || data;
        if (Array.isArray(rows)) told?.since.push(...(rows as unknown[]));
        else told = null;
        tell({ kind: 'fill', coins: coinsOf(rows, (row) => row), data: rows });
      }),
    ];
    return {
      listeners,
      openingSince: () => openingSince,
      fillsTold: (since) => (told && told.at >= since ? told : null),
      end: () => endings.forEach((end) => end()),
    };
  }

  return {
    subscribeUserEvents(user, listener) {
      const key = user.toLowerCase();
      const known = followed.get(key);
      // Another user's subscription has taken the streams over, if they are not held.
      const own = known && heldLane(user) ? known : follow(user);
      followed.set(key, own);
      // One function may listen twice.
      const heard: EventListener = (event) => listener(event);
      own.listeners.add(heard);
      return () => {
        if (!own.listeners.delete(heard) || own.listeners.size > 0) return;
        own.end();
        if (followed.get(key) === own) followed.delete(key);
      };
    },
    onUserEventsBegun(listener) {
      begunListeners.add(listener);
      return () => void begunListeners.delete(listener);
    },
    fillsTold(user) {
      // A connection that is back begins with them anew: until then some are missing.
      const liveSince = accountEventsLiveSince(user);
      if (liveSince === null) return null;
      return followed.get(user.toLowerCase())?.fillsTold(liveSince) ?? null;
    },
    userEventsOpeningSince: (user) => followed.get(user.toLowerCase())?.openingSince() ?? null,
    accountEventsLiveSince,
    accountUnchangedSince(user, readAt) {
      const liveSince = accountEventsLiveSince(user);
      if (liveSince === null) return false;
      const sure = readAt - READ_MARGIN_MS;
      return (
        sure >= liveSince + ACCOUNT_EVENTS_SETTLE_MS &&
        sure > accountVersion.bumpedAt() &&
        sure > feedHealth.resumedAt()
      );
    },
    dexEventsSeen: () => dexEventsSeen,
  };
}

function streamsOf(user: string) {
  const address = user.toLowerCase();
  return [
    { type: 'orderUpdates', user: address },
    { type: 'userFills', user: address },
  ] as const;
}

/** One row that names no coin may be about any. */
function coinsOf(rows: unknown, recordOf: (row: unknown) => unknown): ChangedCoins {
  if (!Array.isArray(rows) || rows.length === 0) return null;
  const coins = new Set<string>();
  for (const row of rows as unknown[]) {
    const record = recordOf(row);
    if (!isRecord(record) || !isText(record.coin)) return null;
    coins.add(record.coin);
  }
  return [...coins];
}
