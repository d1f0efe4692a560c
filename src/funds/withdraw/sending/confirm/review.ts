import { isWithdrawNetwork, NETWORKS } from '@/funds/networks/networks';
import { WITHDRAW_AMOUNT_RE, WITHDRAW_FEE_USDC } from '@/funds/networks/withdrawTerms';
import { DAY_MS } from '@/lib/durations';
import { dAdd, dCmp, dec, decToString, dSub, rescale } from '@/lib/exactDecimal';
import { groupedDecimal } from '@/lib/groupedDecimal';
import { isAddress } from '@/lib/hex';
import { routeText, type RouteParam } from '@/lib/routeParam';
import { truncateUsdc, usdcEqual } from '@/lib/usdcAmount';
import type { WithdrawalOrder } from '../submission/withdrawDocument';

/** What a page's address says, in whatever form: any link can open the page. */
export type RouteParams = Partial<Record<'dest' | 'amount' | 'network', RouteParam>>;

/** What is to leave, as far as it can be read. */
export type WithdrawalTerms = Pick<WithdrawalOrder, 'destination' | 'amountUsdc' | 'network'>;

export function termsOfRoute({ dest, amount, network }: RouteParams): WithdrawalTerms {
  const named = textOf(network);
  return {
    destination: textOf(dest),
    amountUsdc: textOf(amount),
    network: isWithdrawNetwork(named) ? named : 'arbitrum',
  };
}

const textOf = (param: RouteParam): string => (routeText(param) ?? '').trim();

export const isWithdrawable = ({ destination, amountUsdc, network }: WithdrawalTerms): boolean =>
  isAddress(destination) &&
  WITHDRAW_AMOUNT_RE.test(amountUsdc) &&
  dCmp(dec(amountUsdc), dec(NETWORKS[network].withdrawMinUsdc)) >= 0;

/**
 * Whether an earlier withdrawal is what is asked for now, by somebody who did not know how it had
 * ended. After a day the same sum to the same address is another payment.
 */
export const isAskedAgain = (
  earlier: WithdrawalTerms & { at: number },
  asked: WithdrawalTerms,
  now: number,
): boolean =>
  now - earlier.at < DAY_MS &&
  earlier.destination.toLowerCase() === asked.destination.toLowerCase() &&
  earlier.network === asked.network &&
  usdcEqual(earlier.amountUsdc, asked.amountUsdc);

/** With two decimals. On Arbitrum the fee comes out of the amount, else on top of it. */
export function receivedUsdc({ amountUsdc, network }: WithdrawalTerms): string {
  const fee = dec(network === 'arbitrum' ? WITHDRAW_FEE_USDC : 0);
  const cents = decToString(rescale(dSub(dec(amountUsdc), fee), 2, 'round'), 2);
  return groupedDecimal(Number(cents), 2);
}

/**
 * Counted exactly: as floats, 3.22 and a fee of 1 are more than 4.22. The ceiling is a difference of
 * floats itself, and loses their noise first.
 * @param ceiling null: the venue itself decides
 */
export const isBeyond = (ceiling: number | null, amountUsdc: string, feeUsdc = '0'): boolean =>
  ceiling !== null && dCmp(dAdd(dec(amountUsdc), dec(feeUsdc)), dec(truncateUsdc(ceiling))) > 0;
