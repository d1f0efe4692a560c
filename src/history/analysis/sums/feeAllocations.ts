import type { UserFill } from '@/venue/history/fills';
import { countedFills, feeUsdc, NO_SPOT_LABELS, type SpotFillLabels } from './countedFills';
import { addTo, slicesOf, type DonutSlice } from './slices';

/** What trades have cost, in USDC. */
export interface FeeAllocations {
  paid: DonutSlice[];
  /** Rebates, as positive amounts. */
  received: DonutSlice[];
  /** With the builder's part. */
  totalPaid: number;
  totalBuilderPaid: number;
}

export function feeAllocations(
  fills: readonly UserFill[],
  from: number,
  labels: SpotFillLabels = NO_SPOT_LABELS,
): FeeAllocations {
  const paid = new Map<string, number>();
  const received = new Map<string, number>();
  let totalPaid = 0;
  let totalBuilderPaid = 0;
  for (const fill of countedFills(fills, from, labels)) {
    const label = labels.get(fill.coin)?.label ?? fill.coin;
    const fee = feeUsdc(fill, fill.fee);
    if (fee < 0) {
      addTo(received, label, -fee);
      continue;
    }
    addTo(paid, label, fee);
    totalPaid += fee;
    totalBuilderPaid += feeUsdc(fill, fill.builderFee);
  }
  return { paid: slicesOf(paid), received: slicesOf(received), totalPaid, totalBuilderPaid };
}
