import { hlCoin } from '@/lib/venueCoin';
import type { BookLevels } from '../l2/bookLevels';
import { market } from '../market';
import { useScreenHold } from '../screen/ScreenHoldProvider';
import { useLiveState } from '../useLive';
import { createAggBook } from './aggBook';

/** The order book with its prices rounded to so many figures. */
export function useHlAggBook(symbol: string, nSigFigs: number): BookLevels | null {
  const hold = useScreenHold();
  const coin = hlCoin(symbol);
  return useLiveState([coin, nSigFigs, hold], () =>
    createAggBook(coin, nSigFigs, { ...market, hold }),
  );
}
