import { useEffect, useSyncExternalStore } from 'react';
import type { MarketTagTable } from '../tags/marketTags';
import { ensureIconManifest, peekMarketTags, subscribeAssetIconHost } from './iconHost';

/** What the product site says of the builder dexes' assets; null before it has. */
export function useMarketTags(): MarketTagTable | null {
  useEffect(() => void ensureIconManifest(), []);
  return useSyncExternalStore(subscribeAssetIconHost, peekMarketTags);
}
