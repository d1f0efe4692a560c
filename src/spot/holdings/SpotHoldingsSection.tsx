import { USDC_TOKEN_INDEX } from '@/lib/venueCoin';
import { Dimmed } from '@/ui/loading/Dimmed';
import { FadeAfterWait } from '@/ui/loading/FadeAfterWait';
import { asRead } from '@/ui/loading/loadPhase';
import { useLoadPhase } from '@/ui/loading/useLoadPhase';
import type { SpotMarket } from '../pairs/spotMarkets';
import { useSpotMarkets } from '../pairs/useSpotMarkets';
import { SpotHoldingCards } from './SpotHoldingCards';
import { visibleSpotHoldings, type SpotHolding } from './spotHoldings';
import { useSpotBalances } from './useSpotBalances';

const NO_MARKETS: readonly SpotMarket[] = [];

interface SpotHoldingsSectionProps {
  walletAddress: string | null | undefined;
  /** The user does not want figures to be seen. */
  hidden: boolean;
  /** Null while the caller still loads them. Absent: the section reads them itself. */
  holdings?: readonly SpotHolding[] | null;
}

/** The coins of a wallet that are worth something. Without any there is nothing to see. */
export function SpotHoldingsSection({ walletAddress, hidden, holdings }: SpotHoldingsSectionProps) {
  const isOwn = holdings === undefined;
  const own = useSpotBalances(walletAddress, isOwn);
  const listed = isOwn ? own.balances && own.holdings : holdings;
  const { phase } = useLoadPhase(
    asRead({
      data: listed,
      loading: isOwn ? own.isLoading : listed === null,
      error: isOwn && own.isError && (own.error ?? true),
      retry: own.refetch,
      updatedAt: isOwn ? own.dataUpdatedAt || null : null,
    }),
  );
  const { data, refused } = useSpotMarkets(true);
  const shown = visibleSpotHoldings(listed ?? [], true).filter(
    ({ token }) => token !== USDC_TOKEN_INDEX,
  );
  if (shown.length === 0) return null;
  return (
    <FadeAfterWait phase={phase}>
      <Dimmed on={phase === 'stale'}>
        <SpotHoldingCards
          holdings={shown}
          markets={(!refused && data) || NO_MARKETS}
          hidden={hidden}
          inAssetsList
        />
      </Dimmed>
    </FadeAfterWait>
  );
}
