import { market } from '../market';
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
