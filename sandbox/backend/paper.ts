/*
 * Keeps paper trades on the user record: placing one prices it with quoteOf, writes an order that
 * is already filled and opens a position under the same id. Listing the positions prices them anew
 * from the venue's mark, and closing one shrinks or deletes what is stored. Orders and positions
 * are kept apart, so closing a position leaves its order in the list.
 */
import type { PaperOrder, ServerOrderRow, ServerPositionRow } from '@contract/backend';
import type { Dec, Ms } from '@contract/notation';
import { notFound, Refusal } from '../server/reply';
import { fixed, fmtFixed, ONE, times } from '../venue/world/decimal';
import type { World } from '../world';
import { isoOf } from './iso';
import { quoteOf } from './quote';
import type { BackendUser } from './users';

const KEPT_ORDERS = 100;

/** Trades that the venue never hears of; they fill whole, at the price of the moment. */
export function placePaper(
  world: World,
  user: BackendUser,
  request: PaperOrder,
  now: Ms,
): ServerOrderRow {
  const quote = quoteOf(world, request);
  if (fixed(quote.size) === 0n) throw new Refusal(422, 'INVALID_SIZE', 'This order is too small.');
  // Counted up after the refusal above, so a refused order uses up no number. Trades of one symbol
  // are not merged: each opens a position of its own.
  const id = `paper-${++user.lastPaperTrade}`;
  const order: ServerOrderRow = {
    id,
    symbol: request.symbol,
    side: request.side === 'long' ? 'buy' : 'sell',
    orderType: 'market',
    state: 'filled',
    status: 'filled',
    notional: quote.notional,
    filledSize: quote.size,
    avgFillPrice: quote.entryPrice,
    venueOrderId: '',
    clientOrderId: '',
    createdAt: isoOf(now),
    isPaper: true,
  };
  // Newest first. The 101st order pushes out the oldest one, whose position stays open.
  user.paperOrders = [order, ...user.paperOrders].slice(0, KEPT_ORDERS);
  user.paperPositions.set(id, { ...request, size: quote.size, entryPrice: quote.entryPrice });
  return order;
}

export function paperPositions({ venue, now }: World, user: BackendUser): ServerPositionRow[] {
  return [...user.paperPositions].flatMap(([id, paper]) => {
    // Without a mark the position is left out of the answer but stays stored.
    const mark = venue.figures(paper.symbol, now())?.markPx;
    if (!mark) return [];
    const size = fixed(paper.size);
    const move = fixed(mark) - fixed(paper.entryPrice);
    // A short gains when the mark falls: size 2, entry 100 and mark 90 give a move of -10 and an
    // unrealized pnl of 20.
    return {
      id,
      symbol: paper.symbol,
      side: paper.side,
      status: 'open',
      size: paper.size,
      entryPrice: paper.entryPrice,
      markPrice: mark,
      liquidationPrice: '',
      notional: fmtFixed(times(size, fixed(mark))),
      collateral: paper.collateral,
      leverage: paper.leverage,
      unrealizedPnl: fmtFixed(times(size, paper.side === 'long' ? move : -move)),
      realizedPnl: '0',
      takeProfit: paper.takeProfit ?? null,
      stopLoss: paper.stopLoss ?? null,
      isPaper: true,
    };
  });
}

export function closePaper(user: BackendUser, id: string, fraction: Dec) {
  const paper = user.paperPositions.get(id);
  if (!paper) throw notFound('This position');
  // The share that stays: a fraction of 0.25 leaves 0.75, so size 2 becomes 1.5 and collateral 100
  // becomes 75, while entry price and leverage stay as they were.
  const left = ONE - fixed(fraction);
  if (left < 0n || left >= ONE) {
    throw new Refusal(400, 'INVALID_INPUT', 'The fraction is above 0 and up to 1.');
  }
  if (left === 0n) return void user.paperPositions.delete(id);
  const share = (value: Dec) => fmtFixed(times(fixed(value), left));
  user.paperPositions.set(id, {
    ...paper,
    size: share(paper.size),
    collateral: share(paper.collateral),
  });
}
