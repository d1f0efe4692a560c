import type { VenueConnection } from '../connection/createConnection';
import { ACCOUNT_LANE } from '../connection/routes';
import { parseUserFills, type UserFill } from './fills';
import { FILLS_MAX_ROWS } from './historyReads';

/** A read weighs a tenth of what the venue allows in a minute: the stream may save it. */
const STREAM_WAIT_MS = 2500;

interface FillListener {
  /** Trades that have just happened, in the venue's order. */
  onFills(fills: UserFill[]): void;
  /** Some may never be told: a list of trades has to be read anew. */
  onMissed(): void;
}

type FillStreamNeeds = Pick<
  VenueConnection,
  | 'time'
  | 'subscribeUserEvents'
  | 'onUserEventsBegun'
  | 'userEventsOpeningSince'
  | 'onLaneOpen'
  | 'fillsTold'
>;

/** The user's trades as they happen: whoever has read the list once adds them to it. */
export const createFillStream = ({
  time,
  subscribeUserEvents,
  onUserEventsBegun,
  userEventsOpeningSince,
  onLaneOpen,
  fillsTold,
}: FillStreamNeeds) => ({
  /** Over once the user's stream has begun, or has had its time to. */
  streamBegun(user: string): Promise<void> {
    const since = userEventsOpeningSince(user);
    const waitMs = since === null ? 0 : since + STREAM_WAIT_MS - time.now();
    if (waitMs <= 0) return Promise.resolve();
    return new Promise((resolve) => {
      const timer = time.timeout(end, Math.min(waitMs, STREAM_WAIT_MS));
      const stopListening = onUserEventsBegun(end);
      function end() {
        time.clear(timer);
        stopListening();
        resolve();
      }
    });
  },
  /**
   * The user's newest fills without a read: `first` as it would answer, the newest first, and those
   * since. Null unless the stream began with as many as a read brings: fewer may not be all.
   */
  peekToldFills(user: string): { first: UserFill[]; since: UserFill[] } | null {
    const told = fillsTold(user);
    if (!told || !Array.isArray(told.first) || told.first.length < FILLS_MAX_ROWS) return null;
    try {
      return { first: parseUserFills(told.first, user), since: parseUserFills(told.since, user) };
    } catch {
      return null;
    }
  },
  /** How many the stream began with: a read will hardly bring more. */
  toldFillsCount(user: string): number | undefined {
    const first = fillsTold(user)?.first;
    return Array.isArray(first) ? first.length : undefined;
  },
  /** Answers what ends it. */
  subscribeNewFills(user: string, { onFills, onMissed }: FillListener): () => void {
    const endEvents = subscribeUserEvents(user, ({ kind, data }) => {
      if (kind !== 'fill') return;
      let fills: UserFill[];
      try {
        fills = parseUserFills(data, user);
      } catch {
        return onMissed();
      }
      if (fills.length > 0) onFills(fills);
    });
    const endReopenings = onLaneOpen((lane, isFirst) => {
      if (lane.name === ACCOUNT_LANE && !isFirst) onMissed();
    });
    return () => {
      endEvents();
      endReopenings();
    };
  },
});
