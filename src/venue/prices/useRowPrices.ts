import { market, peekMid } from '../market';
import { useHeldStore } from '../screen/useHeldStore';

const { prices } = market.liveMarks;

/**
 * The live mid of a list row. The list tells the venue which coins are on screen
 * (`onScreenCoins`); the row only looks.
 */
export function useRowLiveMid(coin: string): number | undefined {
  return useHeldStore(prices.subscribe, () => prices.getState().mids.get(coin), { scope: coin });
}

export function useRowLiveMark(coin: string): number | undefined {
  return useHeldStore(prices.subscribe, () => prices.getState().marks.get(coin), { scope: coin });
}

/**
 * The newest mid of a list row, from its own stream or from those of whole dexes. A list that
 * follows these is not drawn again itself when one of its prices moves.
 */
export const useRowMid = (coin: string): number | undefined =>
  useHeldStore(subscribeMids, () => peekMid(coin) || undefined, { scope: coin });

function subscribeMids(onChange: () => void): () => void {
  const endings = [prices.subscribe(onChange), market.allMids.mids.subscribe(onChange)];
  return () => endings.forEach((end) => end());
}
