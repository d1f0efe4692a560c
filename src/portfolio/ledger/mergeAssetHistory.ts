import { dAdd, dec, dStr } from '@/lib/exactDecimal';
import type { LedgerUpdate } from '@/venue/history/ledger';
import { tokenOf } from './ledgerDelta';
import { mapLedgerDelta, type AssetHistoryRow } from './perpLedgerRows';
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
): AssetHistory {
  const address = user.toLowerCase();
  const charges = ledgerUpdates.filter(({ delta }) => delta.type === 'accountActivationGas');
  const whole = (update: LedgerUpdate) => withActivationFee(update, charges);
  const perps = readEach(ledgerUpdates, (update) => mapLedgerDelta(address, whole(update)));
  const spot = readEach(ledgerUpdates, (update) => mapSpotLedgerDelta(address, whole(update)));
  return {
    rows: newestFirst(perps.rows),
    refused: perps.refused,
    spotRows: newestFirst(spot.rows),
    spotRefused: spot.refused,
  };
}

/** The first transfer to a new account costs a fee, which the venue lists beside it. */
function withActivationFee(update: LedgerUpdate, charges: readonly LedgerUpdate[]): LedgerUpdate {
  const { time, hash, delta } = update;
  const charge =
    delta.type === 'send' && charges.find((each) => each.time === time && each.hash === hash);
  if (!charge) return update;
  const fee = dAdd(dec(String(delta.fee ?? 0)), dec(String(charge.delta.amount)));
  return { ...update, delta: { ...delta, fee: dStr(fee), feeToken: tokenOf(charge.delta) } };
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
