import type { LedgerUpdate, UserFundingRow } from '@/venue/history/ledger';
import { mapFundingDelta, mapLedgerDelta, type AssetHistoryRow } from './perpLedgerRows';
import { mapSpotLedgerDelta, type SpotHistoryRow } from './spotLedgerRows';

/** What came and went without a trade, the newest first. One update may stand in both lists. */
export interface AssetHistory {
  rows: AssetHistoryRow[];
  /** Updates that may belong to `rows` but cannot be read with certainty. */
  refused: number;
  spotRows: SpotHistoryRow[];
  spotRefused: number;
}

export function mergeAssetHistory(
  user: string,
  ledgerUpdates: readonly LedgerUpdate[],
  fundingUpdates: readonly UserFundingRow[],
): AssetHistory {
  const address = user.toLowerCase();
  const perps = readEach(ledgerUpdates, (update) => mapLedgerDelta(address, update));
  const spot = readEach(ledgerUpdates, (update) => mapSpotLedgerDelta(address, update));
  return {
    rows: newestFirst([...perps.rows, ...fundingUpdates.map(mapFundingDelta)]),
    refused: perps.refused,
    spotRows: newestFirst(spot.rows),
    spotRefused: spot.refused,
  };
}

function readEach<Row>(
  updates: readonly LedgerUpdate[],
  read: (update: LedgerUpdate) => Row | null,
) {
  const rows: Row[] = [];
  let refused = 0;
  for (const update of updates) {
    try {
      const row = read(update);
      if (row) rows.push(row);
    } catch {
      refused += 1;
    }
  }
  return { rows, refused };
}

const newestFirst = <Row extends { time: number }>(rows: Row[]): Row[] =>
  rows.sort((one, other) => other.time - one.time);
