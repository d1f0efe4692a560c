import { useEffect } from 'react';
import { market } from '../market';
import { useHeldStore } from '../screen/useHeldStore';
import type { PriceMap } from './priceMap';

const { allMids } = market;
const NO_MIDS: PriceMap = new Map();

/** Mid prices of the main dex and of the builder dexes named, by venue coin. */
export function useHlAllMids(dexes: readonly string[], enabled = true): PriceMap {
  // As a text: another order of the same dexes is no other wish.
  const wish = [...new Set(dexes)].filter(Boolean).sort().join(',');
  useEffect(
    () => (enabled ? allMids.follow(wish === '' ? [] : wish.split(',')) : undefined),
    [wish, enabled],
  );
  return useHeldStore(
    enabled ? allMids.mids.subscribe : subscribeToNothing,
    enabled ? allMids.mids.getState : noMids,
    { scope: enabled ? 'on' : 'off' },
  );
}

/** Mid prices of spot pairs, by venue coin. */
export function useHlSpotMids(enabled = true): PriceMap {
  useEffect(() => (enabled ? allMids.followSpot() : undefined), [enabled]);
  return useHeldStore(
    enabled ? allMids.spotMids.subscribe : subscribeToNothing,
    enabled ? allMids.spotMids.getState : noMids,
    { scope: enabled ? 'on' : 'off' },
  );
}

const subscribeToNothing = () => () => {};
const noMids = () => NO_MIDS;
