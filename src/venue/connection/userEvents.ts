import { isRecord } from '@/lib/record';
import type { AccountVersion } from './accountVersion';
import type { FeedHealth } from './feedHealth';
import type { Lanes } from './lanes';

const ACCOUNT_LANE_HEARD_WITHIN_MS = 20_000;
/** What was read this soon after the stream went live may miss a change from just before. */
export const ACCOUNT_EVENTS_SETTLE_MS = 5000;
/** The venue may announce a change a little after a read already shows it. */
const READ_MARGIN_MS = 2000;

export interface AccountEvent {
  kind: 'order' | 'fill';
  /** As the venue sent it. */
  data: unknown;
}

export interface UserEvents {
  /** Orders and fills of the user from now on; answers what ends it. */
  subscribeUserEvents(user: string, listener: (event: AccountEvent) => void): () => void;
  /** Since when every change of this account has been announced; null while that is not sure. */
  accountEventsLiveSince(user: string | null): number | null;
  /** Whether what was read of the account at that time still holds. */
  accountUnchangedSince(user: string | null, readAt: number): boolean;
  /** Whether orders on a builder dex have ever been announced. */
  dexEventsSeen(): boolean;
}

interface UserEventsNeeds {
  lanes: Pick<Lanes, 'subscribe' | 'laneFor'>;
  accountVersion: AccountVersion;
  feedHealth: Pick<FeedHealth, 'resumedAt'>;
}

export function createUserEvents({
  lanes,
  accountVersion,
  feedHealth,
}: UserEventsNeeds): UserEvents {
  let dexEventsSeen = false;

  function accountEventsLiveSince(user: string | null): number | null {
    if (!user) return null;
    const [orders, fills] = streamsOf(user);
    const lane = lanes.laneFor(orders);
    if (!lane.holds(orders) || !lane.holds(fills)) return null;
    return lane.liveSince(ACCOUNT_LANE_HEARD_WITHIN_MS);
  }

  return {
    subscribeUserEvents(user, listener) {
      const [orders, fills] = streamsOf(user);
      const endOrders = lanes.subscribe(orders, (data) => {
        dexEventsSeen ||= namesDexCoin(data);
        accountVersion.bump();
        listener({ kind: 'order', data });
      });
      const endFills = lanes.subscribe(fills, (data) => {
        if (isRecord(data) && data.isSnapshot === true) return;
        accountVersion.bump();
        listener({ kind: 'fill', data: (isRecord(data) && data.fills) || data });
      });
      return () => {
        endOrders();
        endFills();
      };
    },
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

function namesDexCoin(orders: unknown): boolean {
  if (!Array.isArray(orders)) return false;
  return orders.some((row: unknown) => {
    const order = isRecord(row) ? row.order : null;
    return isRecord(order) && typeof order.coin === 'string' && order.coin.includes(':');
  });
}
