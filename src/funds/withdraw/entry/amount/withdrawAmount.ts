import type { NetworkInfo } from '@/funds/networks/networks';
import { WITHDRAW_AMOUNT_RE, WITHDRAW_FEE_USDC } from '@/funds/networks/withdrawTerms';
import { isBeyond, receivedUsdc } from '@/funds/withdraw/sending/confirm/review';
import { dCmp, dec } from '@/lib/exactDecimal';
import { groupedDecimal } from '@/lib/groupedDecimal';
import { normalizeDecimalInput } from '@/lib/priceFormat';
import { truncateUsdc } from '@/lib/usdcAmount';

export interface WithdrawAmount {
  /** As it goes on; empty for what is no amount. */
  amountUsdc: string;
  problem:
    'withdraw.invalidAmount' | 'withdraw.belowMinimum' | 'withdraw.amountExceedsBalance' | null;
  /** For display. */
  received: string;
}

/** @param available null while it is not known: the venue itself decides then */
export function readWithdrawAmount(
  typed: string,
  { id: network, withdrawMinUsdc }: Pick<NetworkInfo, 'id' | 'withdrawMinUsdc'>,
  available: number | null,
): WithdrawAmount {
  const text = (normalizeDecimalInput(typed) ?? '').replace(/^0+(?=\d)/, '');
  const nothing = { amountUsdc: '', received: '0.00' };
  if (!WITHDRAW_AMOUNT_RE.test(text)) {
    return { ...nothing, problem: typed.trim() === '' ? null : 'withdraw.invalidAmount' };
  }
  const isBelow = dCmp(dec(text), dec(withdrawMinUsdc)) < 0;
  const beyondProblem = isBeyond(available, text) ? 'withdraw.amountExceedsBalance' : null;
  return {
    amountUsdc: text,
    problem: isBelow ? 'withdraw.belowMinimum' : beyondProblem,
    received: receivedText(text, network),
  };
}

function receivedText(amountUsdc: string, network: NetworkInfo['id']): string {
  if (network === 'hyperliquid') return fmtAvailable(Number(amountUsdc));
  const isMoreThanFee = Number(amountUsdc) > WITHDRAW_FEE_USDC;
  return isMoreThanFee ? receivedUsdc({ destination: '', amountUsdc, network }) : '0.00';
}

/** Cut and never rounded up, like all that can be withdrawn. */
export const fmtAvailable = (usdc: number): string =>
  groupedDecimal(Number(truncateUsdc(usdc)), 6, 2);

/**
 * All that can leave, in whole cents. Empty when there is none.
 * @param fee comes on top of the amount
 */
export function maxAmountText(available: number, fee = 0): string {
  const text = truncateUsdc(available - fee, 2);
  return text === '0' ? '' : text;
}

/** The longer the amount, the smaller it is written. */
export const WITHDRAW_AMOUNT_TYPE_STEPS = [
  { maxChars: 6, size: 52 },
  { maxChars: 9, size: 40 },
] as const;
export const WITHDRAW_AMOUNT_TYPE_MIN = 32;

export const withdrawAmountFontSize = (length: number): number =>
  WITHDRAW_AMOUNT_TYPE_STEPS.find(({ maxChars }) => length <= maxChars)?.size ??
  WITHDRAW_AMOUNT_TYPE_MIN;

export const withdrawAmountLineHeight = (size: number): number => Math.round(size * 1.2);
