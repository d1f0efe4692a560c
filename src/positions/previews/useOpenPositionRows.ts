import type { ServerPositionRow } from '@contract/backend';
import { useDevFixtures } from '@/core/preview/devFixtures';
import { fixturePositions } from '@/core/preview/fixtureRows';
import { usePositions } from '@/execution/usePositions';
import type { UniverseRow } from '@/markets/universe';
import { PREVIEW } from '@/settings/auth';
import { rankByLiqProximity } from './marginHealth';
import { positionToPreview } from './positionPreview';

const NO_ROWS: readonly ServerPositionRow[] = [];

/**
 * The open positions, the nearest to liquidation first. Preview builds show sample ones, and trades on
 * paper beside them.
 */
export function useOpenPositionRows(enabled: boolean, markets: readonly UniverseRow[]) {
  const read = usePositions(enabled);
  const set = useDevFixtures((dev) => dev.set);
  const isZeroBalance = useDevFixtures((dev) => dev.zeroBalance) && PREVIEW;
  const fixtures = isZeroBalance ? null : fixturePositions(set);
  const rows = isZeroBalance ? NO_ROWS : [...(fixtures ?? NO_ROWS), ...(read.data ?? NO_ROWS)];

  const fundingBySymbol = new Map(
    markets.flatMap(({ symbol, fundingRate }) =>
      fundingRate === undefined ? [] : [[symbol, fundingRate]],
    ),
  );
  const openPositions = rankByLiqProximity(rows);
  const positions = openPositions.map((row) => positionToPreview(row, fundingBySymbol));
  return { read, isZeroBalance, fixtures, rows, openPositions, positions };
}
