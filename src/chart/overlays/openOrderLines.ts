import { clamp } from '@/lib/clamp';
import { fmtNum } from '@/lib/numberFormat';
import { fmtPrice } from '@/lib/priceFormat';
import type { BasicOrderRow, TriggerOrderRow } from '@/venue/orders/openOrderRows';
import type { Tone } from './chartOverlays';

export const OPEN_ORDER_LINE_CAP = 10;
const SIZE_DECIMALS_UNKNOWN = 8;

export interface OpenOrderLine {
  oid: number;
  price: number;
  tone: Tone;
  /** "Limit", "Order", or the venue's own words. */
  typeLabel: string;
  /** Null where the order has no size of its own. */
  sizeText: string | null;
  priceText: string;
  placedMs: number;
}

interface OrderLineContext {
  szDecimals?: number;
  /** Of prices. */
  dec: number;
  cap?: number;
}

/** The orders of a coin that wait for their price, the newest first. */
export function selectOpenOrderLines(
  basicRows: readonly BasicOrderRow[],
  triggers: readonly TriggerOrderRow[],
  coin: string,
  { szDecimals, dec, cap = OPEN_ORDER_LINE_CAP }: OrderLineContext,
): OpenOrderLine[] {
  const lineOf = (
    { oid, isBuy, timestamp }: BasicOrderRow | TriggerOrderRow,
    typeLabel: string,
    price: number,
    size: number,
  ): OpenOrderLine => ({
    oid,
    price,
    tone: isBuy ? 'up' : 'down',
    typeLabel,
    sizeText: size > 0 && Number.isFinite(size) ? fmtSizeText(size, szDecimals) : null,
    priceText: fmtPrice(price, dec),
    placedMs: timestamp,
  });

  const resting = basicRows
    // One at market is about to fill.
    .filter((row) => row.coin === coin && row.execution !== 'market')
    .map((row) => lineOf(row, basicTypeLabel(row), Number(row.limitPx), Number(row.sz)));
  const waiting = triggers
    // One that belongs to a resting order is not armed yet.
    .filter((row) => row.coin === coin && row.pendingParentOid === undefined)
    .map((row) => lineOf(row, row.orderType || 'Order', Number(row.triggerPx), Number(row.sz)));
  return [...resting, ...waiting]
    .filter(({ price }) => price > 0 && Number.isFinite(price))
    .sort((one, other) => other.placedMs - one.placedMs || other.oid - one.oid)
    .slice(0, cap);
}

const basicTypeLabel = ({ execution, orderType }: BasicOrderRow): string =>
  execution === 'limit' ? 'Limit' : orderType || 'Order';

/** Never signed. */
export function fmtSizeText(size: number, szDecimals?: number): string {
  const decimals = Number.isFinite(szDecimals) ? Math.floor(szDecimals!) : SIZE_DECIMALS_UNKNOWN;
  return fmtNum(Math.abs(size), clamp(decimals, 0, 20));
}
