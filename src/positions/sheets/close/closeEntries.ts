import { parseDecimalInput } from '@/lib/priceFormat';
import type { PolledPnl } from '@/portfolio/livePnl';
import { livePnl } from '@/portfolio/livePnl';
import { MIN_ORDER_NOTIONAL_USDC } from '@/trade/ticket/amount/sizing';
import { tradedSize } from '../sheetNumber';

/** What stands in the boxes of the close sheet. */
export interface CloseEntries {
  type: 'market' | 'limit';
  price: string;
  /** Of the position, from 0 to 100. Not whole when it follows from a typed amount. */
  percent: number;
  /** In coins; empty: the percent counts. */
  amount: string;
}

export const NEW_CLOSE: CloseEntries = { type: 'market', price: '', percent: 100, amount: '' };

/** What the entries come to. */
export interface ClosePlan {
  /** In coins. */
  size: number;
  isWhole: boolean;
  /** In coins, as typed; it may be more than is open. */
  typed?: number;
  /** 0 at market, and while there is none. */
  limitPx: number;
  isPriceUnreadable: boolean;
  isAmountUnreadable: boolean;
  /** The entries can be confirmed, as far as no price has to be known for it. */
  isComplete: boolean;
}

export function closePlan({ type, price, percent, amount }: CloseEntries, open: number): ClosePlan {
  const typed = parseDecimalInput(amount) ?? 0;
  const isAmountUnreadable = amount.trim() !== '' && !(typed > 0);
  const size = typed > 0 ? Math.min(typed, open) : (open * percent) / 100;
  const limitPx = type === 'limit' ? (parseDecimalInput(price) ?? 0) : 0;
  return {
    size,
    isWhole: typed > 0 ? typed >= open : percent >= 100,
    ...(typed > 0 && { typed }),
    limitPx,
    isPriceUnreadable: type === 'limit' && price.trim() !== '' && !(limitPx > 0),
    isAmountUnreadable,
    isComplete: size > 0 && !isAmountUnreadable && (type === 'market' || limitPx > 0),
  };
}

/** The slider follows a typed amount. */
export function withAmount(entries: CloseEntries, amount: string, open: number): CloseEntries {
  const typed = parseDecimalInput(amount) ?? 0;
  const isShare = typed > 0 && open > 0;
  return {
    ...entries,
    amount,
    percent: isShare ? Math.min(100, (typed / open) * 100) : entries.percent,
  };
}

/** The venue refuses it. A whole position may go, however small. */
export function isTooSmall(
  { size, isWhole, limitPx }: ClosePlan,
  mark: number,
  szDecimals?: number,
): boolean {
  const price = limitPx || mark;
  return !isWhole && price > 0 && tradedSize(size, szDecimals) * price < MIN_ORDER_NOTIONAL_USDC;
}

/** In USDC, what the part that is closed brings; null while it cannot be told. */
export function closingPnl(
  { size, limitPx }: ClosePlan,
  { type }: Pick<CloseEntries, 'type'>,
  position: PolledPnl & { entry: number },
  liveMark: number | undefined,
): number | null {
  const { side, entry } = position;
  if (!(size > 0)) return null;
  const at = (price: number) =>
    price > 0 ? (side === 'long' ? price - entry : entry - price) * size : null;
  if (type === 'limit') return at(limitPx);
  const whole = livePnl(position, liveMark);
  return Number.isFinite(whole) ? (whole * size) / position.size : at(liveMark ?? position.mark);
}
