import type { VenueConnection } from '../connection/createConnection';
import { ACCOUNT_LANE } from '../connection/routes';
import { parseUserFills, type UserFill } from './fills';

interface FillListener {
  /** Trades that have just happened, in the venue's order. */
  onFills(fills: UserFill[]): void;
  /** Some may never be told: a list of trades has to be read anew. */
  onMissed(): void;
}

/** The user's trades as they happen: whoever has read the list once adds them to it. */
export const createFillStream = ({
  subscribeUserEvents,
  onLaneOpen,
}: Pick<VenueConnection, 'subscribeUserEvents' | 'onLaneOpen'>) => ({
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
