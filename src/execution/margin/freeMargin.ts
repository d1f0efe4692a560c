import { dexOf, hlCoin } from '@/lib/venueCoin';
import type { SignedOrderParams } from '@/signing/actions/orderParams';
import type { DexAccount } from '@/venue/account/clearinghouse';
import { hasNoFigures } from '@/venue/account/mode/accountMode';
import { ACCOUNT_MODE_FRESH_MS } from '@/venue/account/mode/accountModes';
import type { LanePosition } from '@/venue/account/positions';
import {
  fetchDexAccountWithPosition,
  fetchSpotUsdcBalance,
  resolveAccountMode,
} from '@/venue/userAccount';
import { balanceOrRefusal } from './laneReads';
import { marginNeed } from './marginPlan';

type OpeningOrder = Pick<SignedOrderParams, 'symbol' | 'side' | 'size' | 'price' | 'leverage'>;

/** Throws when the venue would refuse the order for want of margin, as far as its figures tell. */
export async function assertMarginCovers(wallet: string, order: OpeningOrder): Promise<void> {
  const { symbol } = order;
  const [mode, { account, position }] = await balanceOrRefusal(
    Promise.all([
      resolveAccountMode(wallet, ACCOUNT_MODE_FRESH_MS),
      fetchDexAccountWithPosition(wallet, dexOf(symbol) ?? '', hlCoin(symbol)),
    ]),
  );
  let free = freeOnLane(account);
  if (mode === 'unified') {
    const { total, hold } = await balanceOrRefusal(fetchSpotUsdcBalance(wallet));
    free = total - hold;
  }
  if (hasNoFigures(mode) || !lacksMargin(order, free, position)) return;
  throw new Error('Insufficient margin to place this order — nothing was sent.');
}

const freeOnLane = ({ crossAccountValue = NaN, crossMarginUsed = NaN }: DexAccount): number =>
  crossAccountValue - crossMarginUsed;

/** The venue's figures move with the prices. */
const TOLERANCE_USDC = 0.01;

/** @param free in USDC; NaN, where the venue did not tell, lacks nothing */
export function lacksMargin(
  { side, size, price, leverage }: Omit<OpeningOrder, 'symbol'>,
  free: number,
  position: Pick<LanePosition, 'szi' | 'marginUsed'> | null,
): boolean {
  const collateral = String((Number(size) * Number(price)) / Number(leverage));
  return marginNeed({ side, size, collateral }, position) > free + TOLERANCE_USDC;
}
