import { knownDexes } from '../markets/knownDexes';
import { useHyperliquidMarkets } from '../markets/venueMarketList';
import { sweepAllMargin } from './marginSweep';
import { useMarginTurns } from './useMarginTurns';

/** Takes idle margin home while the app is in front. For wallets that sign without asking anybody. */
export function useMarginSweep(enabled: boolean, intervalMs = 60_000): void {
  const { data: markets } = useHyperliquidMarkets(enabled);
  useMarginTurns(
    (session) => sweepAllMargin(session, knownDexes(markets)),
    enabled && markets !== undefined,
    intervalMs,
  );
}
