import type { UserError } from '@/i18n/userError';
import { plainAmount } from '../amount/amountText';
import { coinsFromAmount, notionalFromAmount } from '../amount/sizing';
import { buildTwapIntent } from '../buildOrderFormIntent';
import type { OrderSide, TwapIntent } from '../intent';
import {
  readAmount,
  sideFigures,
  type AmountReading,
  type SideReading,
  type TicketMarket,
} from '../readTicket';
import { ticketProblems } from '../ticketProblems';
import type { TicketState } from '../ticketState';
import { TWAP_MIN_NOTIONAL_USDC, readTwapSize, twapCoinAtLeast, twapSizeString } from './twapSize';
import { readTwapTime } from './twapTime';

type TwapTicket = TicketState<'TWAP'>;

export interface TwapReading {
  /** Of the slider. */
  pct: number;
  amountProblem?: UserError;
  /** The value is too small: what would do, in USDC and, with a price, in coins. */
  least: { usdc: number; size: string | null } | null;
  /** What the amount comes to, in the other unit. */
  approx?: string;
  isTimeOutOfBand: boolean;
  sides: Record<OrderSide, SideReading>;
}

export function readTwapTicket(ticket: TwapTicket, market: TicketMarket): TwapReading {
  const { lastPrice: price, szDecimals, unit, leverage, isRestricted } = market;
  const amount = readAmount(ticket, market, price);
  const notionalUsdc = notionalFromAmount(unit, amount.value, price, leverage);
  const size = readTwapSize({ notionalUsdc, price, szDecimals });
  const time = readTwapTime(ticket.twapMinutes);
  const isTooSmall = size.state === 'belowMin';
  const isBlocked = isRestricted || amount.isUnreadable || isTooSmall || time.state !== 'valid';
  const readSide = (side: OrderSide): SideReading => ({
    ...sideFigures(side, ticket, market, amount, price),
    isBlocked,
  });
  return {
    pct: amount.pct,
    amountProblem: amount.isUnreadable ? ticketProblems.invalidNumber() : undefined,
    least: isTooSmall ? { usdc: TWAP_MIN_NOTIONAL_USDC, size: size.minCoin } : null,
    approx: notionalUsdc > 0 ? approxText(notionalUsdc, amount, market) : undefined,
    isTimeOutOfBand: time.state === 'invalid',
    sides: { long: readSide('long'), short: readSide('short') },
  };
}

function approxText(notionalUsdc: number, { value }: AmountReading, market: TicketMarket) {
  const { unit, lastPrice, leverage, szDecimals, coinName } = market;
  if (unit === 'coin') return `≈ ${notionalUsdc.toFixed(2)} USDC`;
  const size =
    szDecimals === undefined ? null : twapCoinAtLeast(notionalUsdc, lastPrice, szDecimals);
  return `≈ ${size ?? plainAmount(coinsFromAmount(unit, value, lastPrice, leverage))} ${coinName}`;
}

export interface TwapAtTap {
  intent: TwapIntent;
  /** Of the order, in coins, as it is signed: what the user confirms is what is sent. */
  size: string;
}

/** Throws what to tell the user when no order can be made of it. */
export function twapAtTap(ticket: TwapTicket, market: TicketMarket, symbol: string): TwapAtTap {
  const { lastPrice: price, szDecimals } = market;
  const { text: amount, pct } = readAmount(ticket, market, price);
  const twapMinutes = ticket.twapMinutes ?? undefined;
  const intent = buildTwapIntent({ ...ticket, ...market, amount, pct, twapMinutes });
  const size = twapSizeString({ ...intent, price, szDecimals });
  return { intent: { ...intent, sizeCoin: Number(size), symbol }, size };
}
