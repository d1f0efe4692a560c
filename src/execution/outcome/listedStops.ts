import { dexOf, hlCoin } from '@/lib/venueCoin';
import type { SignedOrderParams } from '@/signing/actions/orderParams';
import { mapFrontendTriggerRows } from '@/venue/orders/openOrderRows';
import { readOpenOrdersNow } from '@/venue/userAccount';
import type { OrderRoad } from '../posting/orderRoad';
import { TPSL_UNCONFIRMED_WARNING, type RefusedOrder, type VenueOrderResult } from './orderResult';

type PlacedResult = Exclude<VenueOrderResult, RefusedOrder>;

/** The venue may list an order a little later than it answers. */
const LOOK_AGAIN_AFTER_MS = 1000;

/**
 * What a market order could not fill is gone, and its take profit and stop loss may have gone with it,
 * whatever the answer said of them. The list of open orders tells, which has to be read now anyway.
 */
export async function withListedStops(
  result: PlacedResult,
  wallet: string,
  { symbol, size, tpsl }: Pick<SignedOrderParams, 'symbol' | 'size' | 'tpsl'>,
  { wait }: Pick<OrderRoad, 'wait'>,
): Promise<PlacedResult> {
  const isCut = result.status === 'filled' && Number(result.totalSz) < Number(size);
  if (!tpsl || !isCut || result.warning) return result;

  async function areListed(): Promise<boolean> {
    const rows = mapFrontendTriggerRows(await readOpenOrdersNow(wallet, dexOf(symbol) ?? ''));
    // Ids rise: a stop of an earlier order may wait for the same price.
    const own = rows.filter(({ coin, oid }) => coin === hlCoin(symbol) && oid > result.oid);
    return [tpsl?.tp, tpsl?.sl].every(
      (leg) => !leg || own.some((row) => Number(row.triggerPx) === Number(leg.triggerPx)),
    );
  }
  async function areListedSoon(): Promise<boolean> {
    if (await areListed()) return true;
    await wait(LOOK_AGAIN_AFTER_MS);
    return areListed();
  }
  const isSure = await areListedSoon().catch(() => false);
  return isSure ? result : { ...result, warning: TPSL_UNCONFIRMED_WARNING };
}
