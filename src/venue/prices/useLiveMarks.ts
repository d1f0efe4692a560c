import { useEffect, useState } from 'react';
import { market } from '../market';
import { useHeldStore } from '../screen/useHeldStore';
import type { PriceMap } from './priceMap';

const { prices, acquireLiveMark, releaseLiveMark } = market.liveMarks;

/** What a screen needs of a coin's live mark. It is drawn again only when that changes. */
export function useLiveMarkSelect<T>(
  coin: string | null | undefined,
  select: (mark: number | undefined) => T,
): T {
  useEffect(() => {
    if (!coin) return undefined;
    acquireLiveMark(coin);
    return () => releaseLiveMark(coin);
  }, [coin]);
  return useHeldStore(
    prices.subscribe,
    () => select(coin ? prices.getState().marks.get(coin) : undefined),
    { scope: coin ?? '' },
  );
}

export function useLiveMark(coin: string | null | undefined): number | undefined {
  return useLiveMarkSelect(coin, (mark) => mark);
}

const BETWEEN_COINS = '\n';

/** The live marks of several coins; those without one are missing. */
export function useLiveMarks(coins: readonly string[]): PriceMap {
  const scope = [...new Set(coins)].filter(Boolean).sort().join(BETWEEN_COINS);
  useEffect(() => {
    const own = scope === '' ? [] : scope.split(BETWEEN_COINS);
    own.forEach(acquireLiveMark);
    return () => own.forEach(releaseLiveMark);
  }, [scope]);
  const [selection] = useState(createSelection);
  return useHeldStore(prices.subscribe, () => selection.of(scope, prices.getState().marks), {
    scope,
  });
}

/** Gives the same map until one of its marks has changed. */
function createSelection() {
  let last: PriceMap = new Map();
  return {
    of(scope: string, marks: PriceMap): PriceMap {
      const next = new Map<string, number>();
      for (const coin of scope.split(BETWEEN_COINS)) {
        const mark = marks.get(coin);
        if (mark !== undefined) next.set(coin, mark);
      }
      const isSame =
        next.size === last.size && [...next].every(([coin, mark]) => last.get(coin) === mark);
      if (!isSame) last = next;
      return last;
    },
  };
}
