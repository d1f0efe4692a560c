import { USDC_TOKEN_INDEX } from '@/lib/venueCoin';
import { deriveSpotHoldings, type SpotHolding } from '@/spot/holdings/spotHoldings';
import { spotMarketsByBaseToken, type SpotMarket } from '@/spot/pairs/spotMarkets';
import type { AccountSnapshot } from '@/venue/account/accountSnapshot';
import { spotCoinsValue } from './accountTotal';

/** The spot wallet of an account, in USDC. Null is not known yet. */
export interface AccountSpotFigures {
  holdings: readonly SpotHolding[] | null;
  /** Without USDC. */
  coinsValue: number | null;
  spotUsdc: number | null;
  /** What is missing could not be read. */
  failed: boolean;
  /** The prices are the last good ones. */
  held: boolean;
}

interface MarketsRead {
  data: readonly SpotMarket[] | undefined;
  isError: boolean;
  refused: boolean;
}

const UNKNOWN = { holdings: null, coinsValue: null, spotUsdc: null, held: false };

/**
 * @param hasPair the venue trades this token for USDC, whether or not it has told a price
 */
export function accountSpot(
  snapshot: Pick<AccountSnapshot, 'model' | 'spotRows'> | null | undefined,
  markets: MarketsRead,
  hasPair: (token: number) => boolean,
): AccountSpotFigures {
  const rows = snapshot?.spotRows;
  // In a unified account these rows are the account.
  if (!rows) return { ...UNKNOWN, failed: snapshot?.model === 'unified' };
  const spotUsdc = rows.find(({ token }) => token === USDC_TOKEN_INDEX)?.total ?? 0;
  if (!holdsCoins(snapshot)) {
    return { holdings: [], coinsValue: 0, spotUsdc, failed: false, held: false };
  }
  const hasFailed = markets.isError || markets.refused;
  if (!markets.data || markets.refused) return { ...UNKNOWN, spotUsdc, failed: hasFailed };

  const holdings = deriveSpotHoldings(rows, spotMarketsByBaseToken(markets.data));
  const lacksPrice = holdings.some(
    ({ token, total, pairIndex }) =>
      token !== USDC_TOKEN_INDEX && total > 0 && pairIndex === null && hasPair(token),
  );
  const coinsValue = lacksPrice ? null : spotCoinsValue(holdings);
  return { holdings, coinsValue, spotUsdc, failed: coinsValue === null, held: hasFailed };
}

export const holdsCoins = (
  snapshot: Pick<AccountSnapshot, 'spotRows'> | null | undefined,
): boolean =>
  snapshot?.spotRows?.some(({ token, total }) => token !== USDC_TOKEN_INDEX && total > 0) ?? false;
