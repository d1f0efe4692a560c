/*
 * Maps the symbol to its coin and exposes a depth book as live state, keyed by the coin alone.
 */
import { hlCoin } from '@/lib/venueCoin';
import type { BookLevels } from '../l2/bookLevels';
import { market } from '../market';
import { useLiveState } from '../useLive';
import { createDepthBook } from './depthBook';

/** A deep order book, for drawing depth. */
export function useHlDepthBook(symbol: string): BookLevels | null {
  const coin = hlCoin(symbol);
  return useLiveState([coin], () => createDepthBook(coin, market));
}
