import { parseDecimalInput } from '@/lib/priceFormat';
import { MOCK_TOTAL_VALUE } from '@/portfolio/preview/mockPortfolio';
import type { OneTapIntent, OrderSide } from '@/trade/ticket/intent';
import {
  assetToUsd,
  pctEquityToUsd,
  usdToAsset,
  usdToPctEquity,
  validateTicket,
} from '../ticketMaths';

export type SizeUnit = 'usd' | 'asset' | 'pct';

/** What stands in the ticket. */
export interface TicketEntries {
  side: OrderSide;
  size: string;
  unit: SizeUnit;
  /** Null: the market's setting. */
  leverage: number | null;
  type: 'market' | 'limit';
  limitPx: string;
  isPostOnly: boolean;
  hasStops: boolean;
  stopLoss: string;
  takeProfit: string;
  isReduceOnly: boolean;
}

/** What the button says that places it. */
export const PLACING: Record<OrderSide, string> = { long: 'Buy / Long', short: 'Sell / Short' };

const FRESH = {
  type: 'market',
  limitPx: '',
  isPostOnly: false,
  hasStops: false,
  stopLoss: '',
  takeProfit: '',
  isReduceOnly: false,
} as const;

export const firstEntries = (isLive: boolean): TicketEntries => ({
  ...FRESH,
  side: 'long',
  size: isLive ? '15' : '500',
  unit: 'usd',
  leverage: null,
});

/** How much somebody trades is theirs to keep; all else belongs to one order. */
export const reopened = (
  { size, unit, leverage }: TicketEntries,
  { side, isLive }: { side: OrderSide; isLive: boolean },
): TicketEntries => ({ ...FRESH, side, size, unit, leverage: isLive ? null : leverage });

/** The stops lay on the other side of the price. */
export const withSide = (entries: TicketEntries, side: OrderSide): TicketEntries =>
  side === entries.side ? entries : { ...entries, side, stopLoss: '', takeProfit: '' };

/** What the ticket reckons with. */
export interface TicketTerms {
  /** The market's price; 0 while it is not known. */
  price: number;
  leverage: number;
}

/** The same size in another unit, as far as a price is known. */
export function withUnit(
  entries: TicketEntries,
  unit: SizeUnit,
  terms: TicketTerms,
): TicketEntries {
  const notional = notionalOf(entries, terms);
  if (unit === entries.unit || !Number.isFinite(notional) || !(terms.price > 0)) {
    return { ...entries, unit };
  }
  const size = {
    usd: () => notional.toFixed(2),
    asset: () => usdToAsset(notional, terms.price).toFixed(6),
    pct: () => usdToPctEquity(notional / terms.leverage, MOCK_TOTAL_VALUE).toFixed(2),
  }[unit]();
  return { ...entries, unit, size };
}

/** In USD; NaN for a size that cannot be read. */
export function notionalOf(
  { size, unit }: TicketEntries,
  { price, leverage }: TicketTerms,
): number {
  const amount = typed(size);
  if (unit === 'usd') return amount;
  return unit === 'asset'
    ? assetToUsd(amount, price)
    : pctEquityToUsd(amount, MOCK_TOTAL_VALUE) * leverage;
}

/** NaN for a price that cannot be read: no stop may be left out without a word. */
export function stopsOf({ hasStops, stopLoss, takeProfit }: TicketEntries) {
  const priceOf = (text: string) => (hasStops && text.trim() ? typed(text) : undefined);
  return { stopLoss: priceOf(stopLoss), takeProfit: priceOf(takeProfit) };
}

interface TicketMarket extends TicketTerms {
  maxLeverage: number;
  isLive: boolean;
  /** At which the order would fill. */
  entry: number;
}

/** What keeps the ticket from being quoted. */
export const ticketProblems = (
  entries: TicketEntries,
  { maxLeverage, isLive, entry, ...terms }: TicketMarket,
): string[] =>
  validateTicket({
    notionalUsd: notionalOf(entries, terms),
    leverage: terms.leverage,
    maxLeverage,
    side: entries.side,
    entry,
    ...(!isLive && stopsOf(entries)),
  });

/** A quote is asked for at market, so this one holds back the order alone. */
export const limitProblem = ({ type, limitPx }: TicketEntries): string | null =>
  type === 'limit' && !(typed(limitPx) > 0) ? 'Enter a limit price.' : null;

/**
 * The order that the ticket asks for. Coins go out as they were typed: counted back from dollars at
 * another price, they would be more or fewer.
 */
export function intentOf(entries: TicketEntries, terms: TicketTerms): OneTapIntent {
  const { type, unit, isReduceOnly: reduceOnly } = entries;
  const limitPx = type === 'limit' ? typed(entries.limitPx) : 0;
  const sizeCoin = unit === 'asset' ? typed(entries.size) : undefined;
  const notionalUsdc =
    sizeCoin !== undefined && limitPx > 0 ? sizeCoin * limitPx : notionalOf(entries, terms);
  return {
    type: type === 'limit' ? 'Limit' : 'Market',
    limitPx,
    notionalUsdc,
    costUsdc: notionalUsdc / terms.leverage,
    reduceOnly,
    ...(sizeCoin !== undefined && { sizeCoin }),
  };
}

/**
 * Where the position would open: at its limit, unless the market has a better price.
 * @param marketPx the quoted price, or that of the market
 */
export function openingPrice({ type, side, limitPx }: TicketEntries, marketPx: number): number {
  const limit = type === 'limit' ? typed(limitPx) : NaN;
  if (!(limit > 0)) return marketPx;
  return side === 'long' ? Math.min(limit, marketPx || limit) : Math.max(limit, marketPx);
}

const typed = (text: string): number => parseDecimalInput(text) ?? NaN;
