import { sureTimeout } from '@/core/timers/sureTimers';
import { hlCoin } from '@/lib/venueCoin';
import { market } from '@/venue/market';
import { readLastPerpSymbol } from './lastPerpSymbol';
import { DEFAULT_PERP_SYMBOL } from './marketChoice';

/** By then whatever page was opened follows its prices itself. */
const HELD_MS = 10_000;

/**
 * Has the prices of the Trade tab on their way while its code is still loaded and drawn: they are
 * there when it is.
 */
export function followFirstPrices(): void {
  const coin = hlCoin(readLastPerpSymbol() ?? DEFAULT_PERP_SYMBOL);
  const endMids = market.allMids.follow([]);
  const book = market.subscribeLiveBook(coin, null, () => {});
  sureTimeout(() => {
    endMids();
    book.off();
  }, HELD_MS);
}
