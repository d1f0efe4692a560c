import { useState } from 'react';
import { View } from 'react-native';
import { clock } from '@/platform/clock';
import { PositionShareSheet } from '@/positions/share/PositionShareSheet';
import type { PositionShareSnapshot } from '@/positions/share/shareSnapshot';
import { Dimmed } from '@/ui/loading/Dimmed';
import { FadeAfterWait } from '@/ui/loading/FadeAfterWait';
import { asRead } from '@/ui/loading/loadPhase';
import { useLoadPhase } from '@/ui/loading/useLoadPhase';
import { useStableCallback } from '@/ui/useStableCallback';
import { openSpotPair } from '../pairs/openSpotPair';
import { USDC_TOKEN_INDEX } from '../pairs/spotMarkets';
import { useSpotMarkets } from '../pairs/useSpotMarkets';
import { SpotHoldingCard } from './SpotHoldingCard';
import { visibleSpotHoldings, type SpotHolding } from './spotHoldings';
import { spotHoldingShareSnapshot } from './spotHoldingShareSnapshot';
import { useSpotBalances } from './useSpotBalances';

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
  const marketOf = new Map((!refused && data ? data : []).map((market) => [market.index, market]));
  const [shared, setShared] = useState<PositionShareSnapshot | null>(null);
  const snapshotOf = (holding: SpotHolding, at: number) =>
    spotHoldingShareSnapshot(holding, marketOf.get(holding.pairIndex ?? -1), at);
  const share = useStableCallback((holding: SpotHolding) =>
    setShared(snapshotOf(holding, clock.now())),
  );

  const shown = visibleSpotHoldings(listed ?? [], true).filter(
    ({ token }) => token !== USDC_TOKEN_INDEX,
  );
  if (shown.length === 0) return null;
  return (
    <FadeAfterWait phase={phase}>
      <Dimmed on={phase === 'stale'}>
        {shown.map((holding) => {
          const market = marketOf.get(holding.pairIndex ?? -1);
          return (
            <SpotHoldingCard
              key={holding.token}
              holding={holding}
              market={market}
              hidden={hidden}
              onShare={!hidden && snapshotOf(holding, 0) ? share : undefined}
              onOpen={market && openSpotPair}
              inAssetsList
            />
          );
        })}
      </Dimmed>
      <View>
        <PositionShareSheet snapshot={shared} onClose={() => setShared(null)} />
      </View>
    </FadeAfterWait>
  );
}
