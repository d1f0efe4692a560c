import type { ServerMarketRow } from '@contract/backend';
import { useQuery } from '@tanstack/react-query';
import { queryClient } from '@/core/cache/queryClient';
import { baseCoin } from '@/lib/baseCoin';
import { marketsQuery } from '../useMarkets';
import { CMC_ICON_ID } from './logoAddresses';
import { useLogoPicture } from './useLogoPicture';

/** Whether no market is called so, and nothing of which the app has a picture. */
export function useIsFreeName(name: string): boolean {
  const coin = baseCoin(name);
  const pictures = [useLogoPicture(coin), useLogoPicture(`stocks:${coin}`)];
  // What is here already will do: a logo is worth no read.
  const { data: markets } = useQuery({ ...marketsQuery, enabled: false }, queryClient);
  return (
    !name.includes(':') &&
    pictures.every((picture) => picture === null) &&
    !Object.hasOwn(CMC_ICON_ID, coin) &&
    markets !== undefined &&
    !coinsOf(markets).has(coin)
  );
}

const coins = new WeakMap<readonly ServerMarketRow[], ReadonlySet<string>>();

/** Gathered once for each list: many tokens ask. */
function coinsOf(markets: readonly ServerMarketRow[]): ReadonlySet<string> {
  const found = coins.get(markets) ?? new Set(markets.map(({ symbol }) => baseCoin(symbol)));
  coins.set(markets, found);
  return found;
}
