import type { ServerPositionRow } from '@contract/backend';
import { isListReadSince } from '@/core/backend/serverAnswers';
import { queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import {
  overlayAddOrder,
  overlayAddPosition,
  overlayUpdatePositions,
  type OrderListRow,
} from '@/core/overlay/overlay';
import { noteOwnOpenOrdersChange } from '@/core/overlay/ownOrderChange';
import {
  AVG_PRICE_PLACES,
  dAdd,
  dDiv,
  dMul,
  dNeg,
  dSign,
  dStr,
  dSub,
  parseDec,
  type ExactDecimal,
} from '@/lib/exactDecimal';
import { clock } from '@/platform/clock';
import type { SignedOrderParams } from '@/signing/actions/orderParams';
import type { SpotIntentParams } from '@/signing/actions/spotIntentParams';

/*
 * What the venue has just said is in the user's lists before the backend has booked it.
 */

export interface Fill {
  oid: number;
  avgPx: string;
  totalSz: string;
}

export type FilledTerms = Pick<
  SignedOrderParams,
  'symbol' | 'side' | 'reduceOnly' | 'collateral' | 'leverage'
>;

const ZERO: ExactDecimal = { m: 0n, s: 0 };

/** What was listed when an order was posted: its answer may come after the list has counted it. */
export interface PostingMark {
  /** `clock.monotonic()` */
  at: number;
  wasOpen: boolean;
}

export const markPosting = (symbol: string): PostingMark => ({
  at: clock.monotonic(),
  wasOpen: openRow(listedPositions(), symbol) !== undefined,
});

const listedPositions = () =>
  queryClient.getQueryData<ServerPositionRow[]>(queryKeys.positions) ?? [];

const openRow = (rows: readonly ServerPositionRow[], symbol: string) =>
  rows.find((row) => row.symbol === symbol && row.status === 'open');

/** Does nothing for a fill whose price or size the venue did not say. */
export function patchPositionsAtAck(
  order: FilledTerms,
  { oid, avgPx, totalSz }: Fill,
  posted?: PostingMark,
): void {
  const price = parseDec(avgPx) ?? ZERO;
  const size = parseDec(totalSz) ?? ZERO;
  if (dSign(price) === 0 || dSign(size) === 0) return;

  const rows = listedPositions();
  const listed = openRow(rows, order.symbol);
  const isCounted = posted !== undefined && isListReadSince('positions', posted.at);
  if (isCounted && (listed || posted.wasOpen)) return;

  const replaceListed = (changed: ServerPositionRow | null) =>
    queryClient.setQueryData(
      queryKeys.positions,
      rows.flatMap((row) => (row === listed ? (changed ?? []) : row)),
    );
  const isAgainst = (row: ServerPositionRow) => order.reduceOnly || row.side !== order.side;
  if (listed && !isAgainst(listed)) {
    replaceListed(grown(listed, size, price));
    return;
  }

  let left = size;
  const shrink = (row: ServerPositionRow) => {
    const [changed, unused] = shrunk(row, left);
    left = unused;
    return changed;
  };
  if (listed) replaceListed(shrink(listed));
  else {
    overlayUpdatePositions((row) => {
      if (row.symbol !== order.symbol) return row;
      if (isAgainst(row)) return shrink(row);
      const whole = grown(row, left, price);
      left = ZERO;
      return whole;
    });
  }
  // What is more than the position was worth opens one on the other side.
  if (dSign(left) > 0 && !order.reduceOnly) {
    overlayAddPosition(optimisticPosition(order, oid, left, price));
  }
}

function grown(row: ServerPositionRow, size: ExactDecimal, price: ExactDecimal): ServerPositionRow {
  const before = figuresOf(row);
  if (!before) return row;
  const total = dAdd(before.size, size);
  const cost = dAdd(dMul(before.size, before.entryPrice), dMul(size, price));
  return {
    ...row,
    size: dStr(total),
    entryPrice: dStr(dDiv(cost, total, AVG_PRICE_PLACES)),
    notional: dStr(cost),
  };
}

/** The position after a fill against it, null when it is closed, and what the fill had left. */
function shrunk(
  row: ServerPositionRow,
  size: ExactDecimal,
): [ServerPositionRow | null, left: ExactDecimal] {
  const before = figuresOf(row);
  if (!before) return [row, ZERO];
  const rest = dSub(before.size, size);
  if (dSign(rest) <= 0) return [null, dNeg(rest)];
  const notional = dStr(dMul(rest, before.entryPrice));
  return [{ ...row, size: dStr(rest), notional }, ZERO];
}

/** Null for a row whose figures the backend did not know: the next answer has to tell. */
function figuresOf(row: ServerPositionRow) {
  const size = parseDec(row.size);
  const entryPrice = parseDec(row.entryPrice);
  return size && entryPrice && { size, entryPrice };
}

const optimisticPosition = (
  { symbol, side, collateral, leverage }: FilledTerms,
  oid: number,
  size: ExactDecimal,
  price: ExactDecimal,
): ServerPositionRow => ({
  id: `optimistic-${oid}`,
  symbol,
  side,
  status: 'open',
  size: dStr(size),
  entryPrice: dStr(price),
  markPrice: dStr(price),
  notional: dStr(dMul(price, size)),
  collateral,
  leverage,
  unrealizedPnl: '0',
  realizedPnl: '0',
  liquidationPrice: '0',
});

export function patchOrdersAtAck(
  { symbol, side, price, size, clientOrderId = '' }: SignedOrderParams,
  oid: number,
): void {
  const venueOrderId = String(oid);
  const rows = queryClient.getQueryData<OrderListRow[]>(queryKeys.orders);
  if (rows?.some((row) => row.venueOrderId === venueOrderId)) return;
  overlayAddOrder({
    id: `optimistic-${oid}`,
    symbol,
    side,
    orderType: 'limit',
    state: 'resting',
    status: 'resting',
    limitPrice: price,
    filledSize: '0',
    notional: dStr(dMul(parseDec(price) ?? ZERO, parseDec(size) ?? ZERO)),
    venueOrderId,
    clientOrderId,
  });
}

/** Among the user's spot orders until the venue's own list has it. */
export interface OptimisticSpotOrder extends Pick<
  SpotIntentParams,
  'pairIndex' | 'side' | 'price' | 'size' | 'tif' | 'clientOrderId'
> {
  oid: number;
  filledSize: string;
  optimistic: true;
  /** When the venue accepted it, in epoch milliseconds: a list asked for later would hold it. */
  acceptedAt: number;
}

export function patchSpotOrdersAtAck(order: SpotIntentParams, oid: number): void {
  noteOwnOpenOrdersChange('');
  const { pairIndex, side, price, size, tif, clientOrderId } = order;
  const row = { oid, pairIndex, side, price, size, filledSize: '0', tif, clientOrderId };
  queryClient.setQueryData<{ oid: number }[]>(queryKeys.spotOrders, (rows = []) =>
    rows.some((known) => known.oid === oid)
      ? rows
      : [
          ...rows,
          { ...row, optimistic: true, acceptedAt: clock.now() } satisfies OptimisticSpotOrder,
        ],
  );
}
