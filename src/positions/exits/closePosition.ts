import { attempt } from '@/core/attempt';
import { sessionWatch } from '@/core/intentSession';
import { isPositionClosedError, positionClosedError } from '@/execution/closing/positionClosed';
import type { SignedCloseOutcome } from '@/execution/closing/submitSignedClose';
import type { SignedOrderOutcome } from '@/execution/order/submitSignedOrder';
import { VenueOrderRejectedError } from '@/execution/posting/venueErrors';
import { UserError } from '@/i18n/userError';
import { userMessage } from '@/i18n/userMessage';
import { isNothingToReduce } from '@/i18n/venueReasons';
import { hlCoin } from '@/lib/venueCoin';
import { haptics } from '@/platform/haptics';
import { generateCloid } from '@/signing/actions/clientOrderId';
import { formatHlPrice, formatHlSize } from '@/signing/actions/venueNumber';
import { assertOnTick } from '@/trade/placing/assertOnTick';
import { restPriceOf, type LimitTerms } from '@/trade/placing/crossChoice';
import { placeOrAsk } from '@/trade/placing/placeOrAsk';
import { AloWouldCrossError, refusedByBook } from '@/trade/placing/postOnly';
import { sayAbout } from '@/trade/toast/sayAbout';
import { markRowAction, rowActionBusy } from '../actions/rowActions';
import { markClosedHere } from './closedHere';
import { reducedPct } from './closeOutcome';
import type { ClosablePosition, ClosingRoad } from './closePositions';

/** How the user has chosen to get out. */
export interface CloseOrder {
  position: ClosablePosition;
  /** In coins. Null: all that is open by the time the order is signed. */
  part: number | null;
  /** In coins: what was typed for all of it. By what the position has grown since then, it stays open. */
  atMost?: number;
  /** Null: at market. */
  limitPx: number | null;
}

/**
 * How much of the position went; null for all of it. "less": not all of the order filled, and nobody
 * can tell what is left. "resting": an order waits for its price.
 */
type CloseResult = { pct: number | null; realizedPnl?: string } | 'less' | 'resting';

/**
 * "gone": this order had nothing left to close. A stop was quicker, another device, or an earlier close
 * whose answer was lost. A failure is in the words that the user has read.
 */
export type CloseEnding = { result: CloseResult | 'gone' } | { failure: string };

/**
 * Runs until the outcome has been told, and answers it. Null: there was nothing to tell. A second call
 * for the same market does nothing meanwhile.
 */
export async function closePosition(
  order: CloseOrder,
  road: ClosingRoad,
): Promise<CloseEnding | null> {
  const { symbol } = order.position;
  const { t } = road;
  const say = sayAbout(road.say, t('qel:terminal.close'), symbol);
  if (rowActionBusy('close', [symbol])) return null;
  const release = markRowAction('close', symbol);
  const isSameUser = sessionWatch();
  const steps: ClosingRoad = {
    ...road,
    leftOf(position) {
      // The order is over: nobody has to wait for this answer to close the rest.
      release();
      return road.leftOf(position);
    },
  };
  try {
    const result = await (order.limitPx === null
      ? closeAtMarket(order, steps, isSameUser)
      : closeAtLimit({ ...order, limitPx: order.limitPx }, steps, isSameUser));
    if (!result || !isSameUser()) return null;
    attempt(haptics.success);
    if (result === 'resting') say('ok', t('qel:close.limitPlacedToast'));
    else if (result === 'less') say('warn', t('qel:terminal.closeAllPartialOne', { count: 1 }));
    else if (result.pct === null) say('ok', t('qel:close.closedToast'));
    else say('ok', t('qel:close.reducedToast', { pct: result.pct }));
    return { result };
  } catch (error) {
    if (!isSameUser()) return null;
    const failure = userMessage(error, t, t('qel:close.failed'));
    if (isPositionClosedError(error)) {
      // What the user wanted is so.
      say('info', failure);
      return { result: 'gone' };
    }
    attempt(haptics.failure);
    say('err', failure);
    return { failure };
  } finally {
    release();
  }
}

type Watch = ReturnType<typeof sessionWatch>;

async function closeAtMarket(
  order: CloseOrder,
  road: ClosingRoad,
  isSameUser: Watch,
): Promise<CloseResult | null> {
  const { position, part } = order;
  const result = road.isLive
    ? await sellNow(order, road, isSameUser)
    : { pct: await closeOnPaper(position, part, road) };
  if (typeof result === 'object' && result?.pct === null) {
    const { symbol, side, size, entry } = position;
    markClosedHere({ coin: hlCoin(symbol), side, size, entryPrice: entry });
  }
  return result;
}

/** Null: nothing was sent, for somebody else is signed in. */
async function sellNow(
  { position, part, atMost }: CloseOrder,
  road: ClosingRoad,
  isSameUser: Watch,
): Promise<CloseResult | null> {
  const { closeSigned, sizeOf, priceOf } = road;
  const { symbol, side, mark } = position;
  const [size, price] = await Promise.all([
    // It may have grown since it was read, and all of it is meant.
    part === null ? sizeOf(position) : position.size,
    priceOf(symbol),
  ]);
  if (!isSameUser()) return null;
  const asked = part ?? Math.min(size, atMost ?? size);
  const outcome = await closeSigned({
    symbol,
    side,
    closeSize: String(asked),
    isWhole: part === null && asked === size,
    reviewedExitPrice: String(price || mark),
    quoteAgeMs: 0,
  });
  return resultOf(outcome, position, { size, asked }, road);
}

async function resultOf(
  outcome: Partial<Omit<SignedCloseOutcome, 'status'>>,
  position: ClosablePosition,
  { size, asked }: { size: number; asked: number },
  { leftOf, szDecimalsOf }: ClosingRoad,
): Promise<CloseResult> {
  const { positionStatus, remainingSize, totalSz, realizedPnl } = outcome;
  const told = realizedPnl ? { realizedPnl } : undefined;
  const szDecimals = szDecimalsOf(position.symbol);
  const ordered = szDecimals === undefined ? asked : Number(formatHlSize(asked, szDecimals));
  const filled = Number(totalSz || ordered);
  const isTold = positionStatus === 'closed' || Boolean(remainingSize);
  if (isTold || filled >= ordered) return { pct: reducedPct(outcome, size, asked), ...told };
  // The book was thin, or the position smaller than anybody knew: then nothing is left of it.
  const left = await leftOf(position);
  if (left === null) return 'less';
  return { pct: reducedPct({ remainingSize: String(left) }, left + filled), ...told };
}

async function closeOnPaper(
  { id, size }: ClosablePosition,
  part: number | null,
  { closePaper }: ClosingRoad,
): Promise<number | null> {
  const pct = part === null ? null : reducedPct({}, size, part);
  await closePaper({ id, ...(pct !== null && { fraction: String(pct / 100) }) });
  return pct;
}

/** How often an order that is to rest follows a market that moves faster than its answers come. */
const REST_TRIES = 3;

async function closeAtLimit(
  { position, part, atMost, limitPx }: CloseOrder & { limitPx: number },
  road: ClosingRoad,
  isSameUser: Watch,
): Promise<CloseResult | null> {
  const { sizeOf, szDecimalsOf, placeOrder, t } = road;
  const { symbol, leverage } = position;
  const szDecimals = szDecimalsOf(symbol);
  if (szDecimals === undefined) {
    throw new UserError('terminal.marketMetaNotLoaded', "This market isn't ready yet. Try again.");
  }
  assertOnTick(limitPx, szDecimals);
  const size = part === null ? await sizeOf(position) : position.size;
  const asked = part ?? Math.min(size, atMost ?? size);
  const side = position.side === 'long' ? 'short' : 'long';

  function place({ limitPx: px, ioc }: LimitTerms) {
    const price = formatHlPrice(px, szDecimals!);
    return placeOrder({
      symbol,
      side,
      price,
      size: formatHlSize(asked, szDecimals!),
      reduceOnly: true,
      tif: ioc ? 'Ioc' : 'Alo',
      clientOrderId: generateCloid(),
      collateral: ((px * asked) / leverage).toFixed(2),
      leverage: String(leverage),
      reviewedEntryPrice: price,
      quoteAgeMs: 0,
    });
  }

  async function submit(order: LimitTerms, tries = REST_TRIES): Promise<SignedOrderOutcome> {
    try {
      return await place(order);
    } catch (error) {
      const book = refusedByBook(error);
      if (!book) throw isNothingLeft(error) ? positionClosedError() : error;
      if (!order.aloConsent) throw new AloWouldCrossError(book.bid, book.ask);
      // It is to rest, and the market has moved on since the question.
      if (tries === 0 || !isSameUser()) throw error;
      return submit({ ...order, limitPx: restPriceOf(side, book, order.limitPx) }, tries - 1);
    }
  }

  const terms: LimitTerms = { type: 'Limit', limitPx, reduceOnly: true };
  // Only the venue knows whether an order that reduces would execute at once.
  const outcome = await placeOrAsk(side, terms, {
    book: { bid: 0, ask: 0 },
    submit: (order) => submit(order),
    isSameUser,
    t,
  });
  if (!outcome) return null;
  if (outcome.status === 'resting') return 'resting';
  return resultOf(outcome, position, { size, asked }, road);
}

const isNothingLeft = (error: unknown): boolean =>
  error instanceof VenueOrderRejectedError &&
  !error.partial &&
  isNothingToReduce(error.message, error.venueStatus);
