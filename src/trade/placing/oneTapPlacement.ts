import type { PaperOrder, QuoteRequest } from '@contract/backend';
import { isFetchDeadlineError, isNetworkFailure } from '@/core/timers/deadlines';
import type { SignedOrderOutcome } from '@/execution/order/submitSignedOrder';
import type { Translate } from '@/i18n/keys';
import { UserError } from '@/i18n/userError';
import { splitSymbol } from '@/lib/priceFormat';
import type { SignedOrderParams } from '@/signing/actions/orderParams';
import { formatHlSize } from '@/signing/actions/venueNumber';
import { loadFailureKind } from '@/ui/loading/loadFailure';
import { floorToStep } from '../ticket/amount/sizing';
import type { OneTapIntent, OrderSide } from '../ticket/intent';
import { assertPlaceable } from './assertPlaceable';
import { buildOneTapSignedParams, type OrderQuote } from './buildOneTapSignedParams';
import { readConditionalTrigger } from './conditionalRules';
import { outcomeReceipt, type OneTapReceipt } from './outcomeReceipt';
import { AloWouldCrossError, refusedByBook } from './postOnly';
import type { PositionSide } from './readOpenSize';
import { paperReceipt, paperReceiptSize } from './receipts';
import { tpslRefusal } from './tpslRefusal';

export interface OneTapRequest {
  symbol: string;
  side: OrderSide;
  /** The market's leverage now. */
  leverage: number;
  intent: OneTapIntent;
  /** The venue's middle price at the user's tap; 0 without a fresh one. */
  tappedPx?: number;
}

/** What a placement needs of the outside. */
export interface OneTapRoad {
  /** False in a preview build, which trades on paper. */
  isLive: boolean;
  now(): number;
  /** The venue's middle price; 0 without a fresh one. */
  midOf(symbol: string): number;
  szDecimalsOf(symbol: string): number | undefined;
  quote(order: QuoteRequest): Promise<OrderQuote>;
  submit(params: SignedOrderParams): Promise<SignedOrderOutcome>;
  /** How much of a position is open; null while nobody can tell. */
  openSize(position: PositionSide): Promise<number | null>;
  submitPaper(order: PaperOrder): Promise<PaperFill>;
}

interface PaperFill {
  id?: string;
  filledSize: string;
  avgFillPrice: string;
}

export interface OneTapOptions {
  t: Translate;
  /** Asked before every submission to the venue; stops it by throwing. */
  preSubmit?: () => void;
}

/**
 * Throws at once when the order cannot be placed; else answers the placement, to be run. Whatever
 * fails before the submission has sent nothing.
 */
export function oneTapPlacement(
  request: OneTapRequest,
  road: OneTapRoad,
  options: OneTapOptions,
): () => Promise<OneTapReceipt> {
  assertPlaceable(request.intent, road.isLive, road.now());
  return () => (road.isLive ? placeLive : placeOnPaper)(request, road, options);
}

async function placeLive(
  { intent, ...order }: OneTapRequest,
  road: OneTapRoad,
  { t, preSubmit = () => {} }: OneTapOptions,
): Promise<OneTapReceipt> {
  const { symbol, side } = order;
  const szDecimals = road.szDecimalsOf(symbol) ?? failUnready();
  const quotedAt = road.now();
  const quote = await quoteFor({ intent, ...order }, szDecimals, road);

  async function submit(intended: OneTapIntent, since: number): Promise<OneTapReceipt> {
    const refusal = tpslRefusal(side, openingPrice(intended, quote), intended.tpPx, intended.slPx);
    if (refusal) throw refusal;
    const params = buildOneTapSignedParams({
      ...order,
      intent: intended,
      quote,
      quotedAt: since,
      now: road.now(),
      szDecimals,
    });
    preSubmit();
    const outcome = await road.submit(params).catch(throwReadable);
    const placed = await asFarAsThereWas(params, outcome, road);
    return outcomeReceipt(t, placed, outcome, { quote, szDecimals });
  }

  try {
    return await submit(intent, quotedAt);
  } catch (error) {
    const book = refusedByBook(error);
    if (!book || intent.type !== 'Limit' || intent.ioc) throw error;
    if (!intent.aloConsent) throw new AloWouldCrossError(book.bid, book.ask);
    const limitPx = side === 'long' ? book.bid : book.ask;
    return submit({ ...intent, limitPx }, road.now());
  }
}

/** With guessed decimals a smaller size than the user's could go out. */
function failUnready(): never {
  throw new UserError('terminal.marketMetaNotLoaded', "This market isn't ready yet. Try again.");
}

/** An order that reduces may ask for more than is open. Once all is closed, nothing of it is missing. */
async function asFarAsThereWas(
  params: SignedOrderParams,
  { status, totalSz }: SignedOrderOutcome,
  { openSize }: OneTapRoad,
): Promise<SignedOrderParams> {
  const { symbol, side, size, reduceOnly } = params;
  if (!reduceOnly || status !== 'filled' || !totalSz || Number(totalSz) >= Number(size)) {
    return params;
  }
  const left = await openSize({ symbol, side: side === 'long' ? 'short' : 'long' });
  return left === 0 ? { ...params, size: totalSz } : params;
}

async function quoteFor(
  { symbol, side, leverage, intent }: OneTapRequest,
  szDecimals: number,
  road: OneTapRoad,
): Promise<OrderQuote> {
  const order = backendOrder({ symbol, side, leverage, intent });
  const entryPrice =
    road.midOf(symbol) || Number((await road.quote(order).catch(throwReadable)).entryPrice);
  if (!(entryPrice > 0)) throw new UserError('noReferencePrice', 'No price yet. Try again.');
  // Never the size of the backend's quote: what is ordered is worth what the user has typed.
  const size = floorToStep(intent.notionalUsdc / entryPrice, szDecimals);
  return { entryPrice: String(entryPrice), size: formatHlSize(size, szDecimals) };
}

/**
 * A request that carries a signature names its own failure, because it may have arrived. A bare
 * failure of the network is that of a read before it.
 */
function throwReadable(error: unknown): never {
  const isUnreached =
    isFetchDeadlineError(error) ||
    (isNetworkFailure(error) && loadFailureKind(error).kind === 'network');
  if (!isUnreached) throw error;
  throw new UserError(
    'terminal.venueUnreachableNothingSent',
    "That didn't go through. Nothing was sent — try again.",
  );
}

/** Where the position would open: take profit and stop loss have to lie around it. */
function openingPrice(intent: OneTapIntent, { entryPrice }: OrderQuote): number {
  // A limit that executes at once opens at the market, however far beyond it the limit lies.
  if (intent.type === 'Limit' && !intent.ioc) return intent.limitPx;
  if (intent.type !== 'Conditional') return Number(entryPrice);
  const { triggerPx, limitPx } = readConditionalTrigger(intent.trigger);
  return limitPx ?? triggerPx;
}

/** The backend's paper market knows market orders alone. */
async function placeOnPaper(
  request: OneTapRequest,
  road: OneTapRoad,
  { t }: OneTapOptions,
): Promise<OneTapReceipt> {
  const { symbol, side } = request;
  const { filledSize, avgFillPrice } = await road.submitPaper(backendOrder(request));
  const size = paperReceiptSize(filledSize, road.szDecimalsOf(symbol));
  const text = paperReceipt(t, { side, size, base: splitSymbol(symbol).base, price: avgFillPrice });
  return { status: 'paper', text };
}

const backendOrder = ({ symbol, side, leverage, intent }: OneTapRequest): QuoteRequest => ({
  symbol,
  side,
  collateral: intent.costUsdc.toFixed(2),
  leverage: String(leverage),
});
