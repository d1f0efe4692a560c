import { useCallback } from 'react';
import { market, onScreenCoins, peekMid } from '../market';
import { useHeldStore } from '../screen/useHeldStore';

const { prices } = market.liveMarks;
/** How often a row follows its price that nobody sees. */
const OUT_OF_VIEW_MS = 3000;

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
export function useRowMid(coin: string): number | undefined {
  // By identity: another function is another subscription.
  const subscribe = useCallback((onChange: () => void) => followMids(coin, onChange), [coin]);
  return useHeldStore(subscribe, () => peekMid(coin) || undefined, { scope: coin });
}

/** Lists draw many more rows than are in view, and would draw them all again with every price. */
function followMids(coin: string, onChange: () => void): () => void {
  const { now } = market.connection.time;
  // Not all of them in the same moment.
  let toldAt = now() - Math.random() * OUT_OF_VIEW_MS;
  function onPrices() {
    const isEarly = Math.abs(now() - toldAt) < OUT_OF_VIEW_MS;
    if (isEarly && !onScreenCoins.isShown(coin)) return;
    toldAt = now();
    onChange();
  }
  const endings = [prices.subscribe(onPrices), market.allMids.mids.subscribe(onPrices)];
  return () => endings.forEach((end) => end());
}
