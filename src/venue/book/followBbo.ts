import type { VenueConnection } from '../connection/createConnection';
import { parseBbo, type Bbo } from './bookAnswers';

const BBO_STALE_MS = 3000;

export interface FollowedBbo {
  /** Null when it may be older than a book that was read meanwhile. */
  current(): Bbo | null;
  end(): void;
}

/**
 * The best bid and offer, for orders and to lay over a book. Once their stream falls silent they are
 * out of the question: fresh books would be cut back to old prices, and people tap prices in these
 * books.
 */
export function followBbo(
  { subscribe, laneFor, onLaneOpen, marketFeedSilentMs }: VenueConnection,
  coin: string,
  onChange: () => void,
): FollowedBbo {
  const subscription = { type: 'bbo', coin } as const;
  let latest: Bbo | null = null;
  const endStream = subscribe(subscription, (data) => {
    const bbo = parseBbo(data);
    if (!bbo) return;
    latest = bbo;
    onChange();
  });
  const endReopening = onLaneOpen((lane) => {
    if (lane === laneFor(subscription)) latest = null;
  });
  return {
    current: () => (marketFeedSilentMs(coin) <= BBO_STALE_MS ? latest : null),
    end() {
      endStream();
      endReopening();
    },
  };
}
