import { hlCoin } from '@/lib/venueCoin';
import type { BookLevels } from '../l2/bookLevels';
import { market } from '../market';
import { useScreenHold } from '../screen/ScreenHoldProvider';
import { useLiveState } from '../useLive';
import { createDisplayBook, type DisplayBookOptions } from './displayBook';

/** The order book, up to 20 levels a side; null until the first one. */
export function useHlBook(symbol: string, options: DisplayBookOptions = {}): BookLevels | null {
  const hold = useScreenHold();
  const coin = hlCoin(symbol);
  return useLiveState([coin, options.priority, options.active, hold], () =>
    createDisplayBook(coin, { ...market, ...options, hold }),
  );
}
