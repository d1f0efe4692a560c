import type { OnrampOrder } from '@contract/backend';
import type { TFunction } from 'i18next';

type PurchaseFacts = Pick<
  OnrampOrder,
  | 'status'
  | 'provider'
  | 'addressIsCurrent'
  | 'providerStatus'
  | 'deliveryTxHash'
  | 'clientDeliveryTxHash'
>;

/** Somebody has said that money was paid, even if the order was cancelled since. */
export const onrampPaymentReported = ({
  providerStatus,
  deliveryTxHash,
  clientDeliveryTxHash,
}: PurchaseFacts): boolean =>
  providerStatus === 'pending' ||
  providerStatus === 'completed' ||
  Boolean(deliveryTxHash || clientDeliveryTxHash);

/** What stands beside a card purchase that is not over: a key of `qel`. */
export function onrampOrderStateKey(order: PurchaseFacts) {
  const isPaid = onrampPaymentReported(order);
  if (order.status === 'cancelled' && isPaid) return 'deposit.cashRowCancelledPaying';
  if (order.provider === 'crossmint') return 'deposit.processingWith';
  if (order.addressIsCurrent === false) return 'deposit.previousWalletTitle';
  switch (order.providerStatus) {
    case 'completed':
    case 'pending':
      return 'deposit.processingWith';
    case 'waitingAuthorization':
      return 'deposit.cashRowAwaitingApproval';
    case 'failed':
      return 'deposit.cashProblemReported';
    default:
      return isPaid ? 'deposit.processingWith' : 'deposit.paymentInProgress';
  }
}

export const onrampProviderName = (provider: OnrampOrder['provider']): string =>
  provider === 'crossmint' ? 'Crossmint' : 'MoonPay';

export function onrampOrderStateText(order: PurchaseFacts, t: TFunction<'qel'>): string {
  const key = onrampOrderStateKey(order);
  return key === 'deposit.processingWith' || key === 'deposit.cashRowCancelledPaying'
    ? t(key, { provider: onrampProviderName(order.provider) })
    : t(key);
}
