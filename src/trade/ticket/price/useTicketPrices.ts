import { useStore } from 'zustand';
import { clock } from '@/platform/clock';
import { connection } from '@/venue/connection/connection';
import { VENUE_FEED_STALE_MS } from '@/venue/connection/feedHealth';
import { createAssetCtx } from '@/venue/prices/assetCtx';
import { useScreenHold } from '@/venue/screen/ScreenHoldProvider';
import { createTradeFeed } from '@/venue/trades/tradeFeed';
import { useLive } from '@/venue/useLive';

interface TicketPrices {
  /** Of the newest trade, else the mark; 0 when unknown. */
  lastPrice: number;
  markPx: number;
  /** When the mark arrived. */
  markAt?: number;
}

/**
 * The prices of a ticket. It is drawn again when a price that it uses changes, not with every trade
 * and every message.
 * @param uses what the ticket looks at beside the last price
 */
export function useTicketPrices(coin: string, uses: { mark: boolean; freshness: boolean }) {
  const hold = useScreenHold();
  const { state: trades } = useLive([coin, hold], () =>
    createTradeFeed(coin, 1, { connection, hold }),
  );
  const { state: context } = useLive([coin, hold], () =>
    createAssetCtx(coin, { connection, hold }),
  );

  const traded = useStore(trades, ([newest]) => newest?.price);
  const markPx = useStore(context, (latest) =>
    uses.mark || traded === undefined ? (latest?.markPx ?? 0) : 0,
  );
  const isFresh = useStore(
    context,
    (latest) => uses.freshness && latest !== null && clock.now() - latest.at <= VENUE_FEED_STALE_MS,
  );

  return {
    lastPrice: traded ?? markPx,
    markPx,
    isFresh,
    /** As they are at a tap. */
    peek(): TicketPrices {
      const latest = context.getState();
      const mark = latest?.markPx ?? 0;
      const [newest] = trades.getState();
      return { lastPrice: newest?.price ?? mark, markPx: mark, markAt: latest?.at };
    },
  };
}
