import {
  validatedUnifiedSendTypedData,
  validatedUsdSendTypedData,
  validatedWithdrawTypedData,
} from '@/signing/documents/transferDocuments';
import type { WithdrawNetwork } from '../record/withdrawIntent';

/** What leaves the account, and where to. */
export interface WithdrawalOrder {
  destination: string;
  /** Plain decimal text with at most six decimals. */
  amountUsdc: string;
  network: WithdrawNetwork;
  /** The venue's id of USDC, for a send from a unified account and for nothing else. */
  usdcToken?: string;
  /** What the user was told that a send costs. */
  feeQuotedUsdc?: string;
}

/** The venue's name for the action that such a withdrawal takes. */
export const withdrawActionType = ({ network, usdcToken }: WithdrawalOrder) =>
  network === 'arbitrum' ? 'withdraw3' : usdcToken === undefined ? 'usdSend' : 'sendAsset';

/** @param time becomes the nonce */
export function withdrawDocument(order: WithdrawalOrder, time: number) {
  const { destination, amountUsdc: amount, usdcToken: token } = order;
  const payout = { destination, amount, time };
  if (order.network === 'arbitrum') return validatedWithdrawTypedData(payout);
  return token === undefined
    ? validatedUsdSendTypedData(payout)
    : validatedUnifiedSendTypedData({ ...payout, token });
}
