import { parseDecimalInput } from '@/lib/priceFormat';
import {
  fixedAmount,
  parsePctText,
  plainAmount,
  reduceOnlyCtaApprox,
  sliderAmount,
} from './amount/amountText';
import {
  ceilToStep,
  computeSliderBasis,
  costFromAmount,
  ctaMax,
  floorToStep,
  MIN_ORDER_NOTIONAL_USDC,
  notionalFromAmount,
  reduceOnlyCoins,
} from './amount/sizing';
import { withReserve } from './amount/withReserve';
import type { OrderSide, ReduciblePosition, SizingUnit } from './intent';
import type { SlippageRead } from './slippage';
import { boxProblems, ownPrice, readTicketBoxes, type BoxProblems } from './ticketBoxes';
import { ticketProblems } from './ticketProblems';
import type { TicketState } from './ticketState';

/** What a ticket is read against. */
export interface TicketMarket {
  /** As shown beside an amount in coins. */
  coinName: string;
  szDecimals?: number;
  leverage: number;
  /** It is a guess as yet: no figure that depends on it is shown. */
  isLeverageUnread?: boolean;
  /** In USDC; null until the balances are known. */
  avbl: number | null;
  /** What an order for all of it leaves behind, in USDC. */
  reserve?: number;
  position: ReduciblePosition | null;
  unit: SizingUnit;
  /** Of the newest trade, else the mark; 0 when unknown. */
  lastPrice: number;
  markPx: number;
  /** When the mark arrived, in epoch milliseconds. */
  markAt?: number;
  /** What the chosen best-bid/offer option costs now; null while the ticket does not use them. */
  bboPrices: Record<OrderSide, number | null> | null;
  isRestricted: boolean;
}

export interface TicketReading {
  /** Of the slider; 0 while the amount is a number. */
  pct: number;
  /** Of the order, in the ticket's unit, also where the box holds a share. */
  amount: string;
  slippage: SlippageRead;
  problems: BoxProblems;
  sides: Record<OrderSide, SideReading>;
}

export interface SideReading {
  max: string;
  cost: string;
  /** What is ordered, where the box does not tell: for a share, and for a margin. */
  approx?: string;
  isBlocked: boolean;
}

export function readTicket(ticket: TicketState, market: TicketMarket): TicketReading {
  const boxes = readTicketBoxes(ticket, market);
  const common = ownPrice(boxes) ?? market.lastPrice;
  const priceOf = (side: OrderSide) => market.bboPrices?.[side] ?? common;
  const amount = readAmount(ticket, market, priceOf(reducingSide(ticket, market)));

  const problems = boxProblems(boxes, ticket);
  const isUnready =
    market.isRestricted ||
    amount.isUnreadable ||
    boxes.conditional?.trigger === null ||
    Object.keys(problems).length > 0;
  const isTooSmall = (side: OrderSide) => isBelowMinimum(ticket, market, amount, priceOf(side));
  const readSide = (side: OrderSide): SideReading => ({
    ...sideFigures(side, ticket, market, amount, priceOf(side)),
    isBlocked: isUnready || isTooSmall(side) || market.bboPrices?.[side] === null,
  });

  const amountProblem = amount.isUnreadable
    ? { amount: ticketProblems.invalidNumber() }
    : (isTooSmall('long') || isTooSmall('short')) && {
        amount: ticketProblems.belowMinimum(
          leastValue(ticket, market, priceOf(reducingSide(ticket, market))),
        ),
      };
  return {
    pct: amount.pct,
    amount: amount.text,
    slippage: boxes.slippage,
    problems: { ...problems, ...amountProblem },
    sides: { long: readSide('long'), short: readSide('short') },
  };
}

export interface AmountReading {
  pct: number;
  /** As it is ordered: a share leaves the reserve. */
  text: string;
  value: number;
  /** With the reserve, if it is a share: the cost counts that in. */
  wholeValue: number;
  isUnreadable: boolean;
  /** What a reduce-only order would close. */
  closingCoins: number;
}

export function readAmount(ticket: TicketState, market: TicketMarket, px: number): AmountReading {
  const { reduceOnly } = ticket;
  const share = parsePctText(ticket.amount);
  const pct = share ?? 0;
  const textFor = ({ avbl }: TicketMarket): string => {
    if (share === null) return ticket.amount;
    const basis = computeSliderBasis({ ...market, avbl: avbl ?? 0, reduceOnly, px });
    return sliderAmount(basis, share, reduceOnly);
  };
  const text = textFor(withReserve(ticket, market));
  const parsed = parseDecimalInput(text);
  const value = parsed ?? 0;
  return {
    pct,
    text,
    value,
    wholeValue: parseDecimalInput(textFor(market)) ?? 0,
    isUnreadable: parsed === null && text.trim() !== '',
    closingCoins: reduceOnlyCoins({ ...market, sliderPct: pct, amount: value, px }),
  };
}

/** Whose price a reduce-only amount is reckoned at. */
const reducingSide = ({ reduceOnly }: TicketState, { position }: TicketMarket): OrderSide =>
  reduceOnly && position?.side === 'long' ? 'short' : 'long';

/** A position may be closed as a whole however small it is. */
function isBelowMinimum(
  ticket: TicketState,
  { unit, leverage, position, szDecimals }: TicketMarket,
  { value, wholeValue, closingCoins }: AmountReading,
  px: number,
): boolean {
  // Of a small share the reserve may leave nothing.
  if (!(wholeValue > 0 && px > 0)) return false;
  if (ticket.reduceOnly && (!position || closingCoins >= position.size)) return false;
  const coins = ticket.reduceOnly ? closingCoins : floorToStep(value, szDecimals);
  const worth = isSizeCut(ticket, unit)
    ? coins * px
    : notionalFromAmount(unit, value, px, leverage);
  return worth < MIN_ORDER_NOTIONAL_USDC;
}

/** What is entered in coins, and what only reduces, is cut to whole steps. A value may be raised to one. */
const isSizeCut = ({ reduceOnly }: TicketState, unit: SizingUnit): boolean =>
  reduceOnly || unit === 'coin';

/** In USDC: what the smallest order that will do is worth. */
function leastValue(ticket: TicketState, { unit, szDecimals }: TicketMarket, px: number): number {
  if (!isSizeCut(ticket, unit) || szDecimals === undefined) return MIN_ORDER_NOTIONAL_USDC;
  return ceilToStep(ceilToStep(MIN_ORDER_NOTIONAL_USDC / px, szDecimals) * px, 2);
}

/** What both sides show, whatever blocks them. */
export function sideFigures(
  side: OrderSide,
  { reduceOnly }: TicketState,
  market: TicketMarket,
  { pct, value, wholeValue, closingCoins }: AmountReading,
  px: number,
): Omit<SideReading, 'isBlocked'> {
  const { unit, coinName, szDecimals, leverage, isLeverageUnread, avbl, position } = market;
  const label = unit === 'coin' ? coinName : 'USDC';
  const basis = computeSliderBasis({ ...market, avbl: avbl ?? 0, reduceOnly, px });
  const most = ctaMax(basis, reduceOnly, position, side);

  const isUntold = pct > 0 || unit === 'margin';
  if (reduceOnly) {
    const isReducing = isUntold && position !== null && position.side !== side;
    return {
      max: `${fixedAmount(most, unit, szDecimals)} ${label}`,
      cost: NO_COST,
      approx: isReducing
        ? reduceOnlyCtaApprox(closingCoins, unit, px, coinName, szDecimals)
        : undefined,
    };
  }
  if (isLeverageUnread) return { max: '—', cost: '—', approx: pct > 0 ? '—' : undefined };
  const cost = costFromAmount(unit, wholeValue, px, leverage);
  const ordered = unit === 'margin' ? notionalFromAmount(unit, value, px, leverage) : value;
  return {
    max: avbl === null ? '—' : `${plainAmount(most)} ${label}`,
    cost: cost > 0 ? `${cost.toFixed(2)} USDC` : NO_COST,
    approx:
      isUntold && ordered > 0 ? `≈ ${fixedAmount(ordered, unit, szDecimals)} ${label}` : undefined,
  };
}

const NO_COST = '0 USDC';
