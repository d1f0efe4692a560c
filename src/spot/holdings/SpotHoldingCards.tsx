import { useState } from 'react';
import { clock } from '@/platform/clock';
import { PositionShareSheet } from '@/positions/share/PositionShareSheet';
import type { PositionShareSnapshot } from '@/positions/share/shareSnapshot';
import { LongList } from '@/ui/frame/LongList';
import { useStableCallback } from '@/ui/useStableCallback';
import { openSpotPair } from '../pairs/openSpotPair';
import type { SpotMarket } from '../pairs/spotMarkets';
import { SpotHoldingCard } from './SpotHoldingCard';
import type { SpotHolding } from './spotHoldings';
import { spotHoldingShareSnapshot } from './spotHoldingShareSnapshot';

interface SpotHoldingCardsProps {
  holdings: readonly SpotHolding[];
  markets: readonly SpotMarket[];
  /** The user does not want figures to be seen. */
  hidden?: boolean;
  inAssetsList?: boolean;
}

/** Each coin leads to its pair, and its result can be shared. */
export function SpotHoldingCards({
  holdings,
  markets,
  hidden = false,
  inAssetsList,
}: SpotHoldingCardsProps) {
  const marketOf = new Map(markets.map((market) => [market.index, market]));
  const [shared, setShared] = useState<PositionShareSnapshot | null>(null);
  const snapshotOf = (holding: SpotHolding, at: number) =>
    spotHoldingShareSnapshot(holding, marketOf.get(holding.pairIndex ?? -1), at);
  const share = useStableCallback((holding: SpotHolding) =>
    setShared(snapshotOf(holding, clock.now())),
  );
  return (
    <>
      <LongList
        rows={holdings}
        keyOf={({ token }) => String(token)}
        renderRow={(holding) => {
          const market = marketOf.get(holding.pairIndex ?? -1);
          return (
            <SpotHoldingCard
              holding={holding}
              market={market}
              hidden={hidden}
              onShare={!hidden && snapshotOf(holding, 0) ? share : undefined}
              onOpen={market && openSpotPair}
              inAssetsList={inAssetsList}
            />
          );
        }}
      />
      <PositionShareSheet snapshot={shared} onClose={() => setShared(null)} />
    </>
  );
}
