import { USDC_TOKEN_INDEX } from '@/lib/venueCoin';
import { useSpotMarkets } from '@/spot/pairs/useSpotMarkets';
import type { AccountSnapshot } from '@/venue/account/accountSnapshot';
import { peekSpotPair, peekSpotUniverseIndexes } from '@/venue/userAccount';
import { accountSpot, holdsCoins, type AccountSpotFigures } from './accountSpot';

export interface AccountSpot extends AccountSpotFigures {
  /** When the prices came, in epoch milliseconds; 0 before the first. */
  pricesAt: number;
  /** Asks for the prices again. */
  retry(): void;
}

/** Prices are read only while a coin is held. */
export function useAccountSpot(snapshot: AccountSnapshot | null | undefined): AccountSpot {
  const markets = useSpotMarkets(holdsCoins(snapshot));
  const { data, refused, dataUpdatedAt, refetch } = markets;
  const isError = markets.isError || (!data && markets.errorUpdateCount > 0);
  return {
    ...accountSpot(snapshot, { data, isError, refused }, hasUsdcPair),
    pricesAt: dataUpdatedAt,
    // One that is on its way is new enough.
    retry: () => void refetch({ cancelRefetch: false }),
  };
}

const hasUsdcPair = (token: number): boolean =>
  [...peekSpotUniverseIndexes()].some((index) => {
    const pair = peekSpotPair(index);
    return pair?.baseToken === token && pair.quoteToken === USDC_TOKEN_INDEX && !pair.delisted;
  });
