import type { OnrampOrder } from '@contract/backend';
import type { TFunction } from 'i18next';
import {
  onrampOrderStateText,
  onrampPaymentReported,
} from '@/funds/deposit/arrivals/onrampOrderState';
import { shortWalletAddress } from '@/ui/figures/addressEnds';
import type { FiatOnrampState, FiatOnrampView } from '../purchase/purchaseView';
import { DEPOSIT_CASH_PROVIDER } from './depositCash';

// What the sheet says of a purchase.

const PROVIDER = { provider: DEPOSIT_CASH_PROVIDER };

export function cashTitle(state: FiatOnrampState, t: TFunction<'qel'>): string {
  switch (state.kind) {
    case 'tabOpen':
    case 'checking':
      return t('deposit.checkingWith', PROVIDER);
    case 'paymentInProgress':
      return t('deposit.paymentInProgress');
    case 'processing':
    case 'stalled':
      return t('deposit.processingWith', PROVIDER);
    case 'awaitingAuthorization':
      return t('deposit.awaitingAuthorization');
    case 'cardNotApproved':
      return t('deposit.cardNotApproved');
    case 'providerReportedProblem':
      return t('deposit.cashProblemReported');
    case 'previousWallet':
      return t('deposit.previousWalletTitle');
    case 'arrived':
      return state.arrivedUsdc
        ? t('deposit.cashArrivedCrediting', { amount: state.arrivedUsdc })
        : t('deposit.waitingForUsdc');
    case 'failed':
      return t('deposit.cashFailed');
    case 'consent':
      return isProblemReported(state.openOrders)
        ? t('deposit.previousPurchaseProblem', PROVIDER)
        : t('deposit.previousPurchaseOpen');
    default:
      return t('deposit.cashTitle');
  }
}

/** The paragraphs below the title. */
export function cashBody({ state, railSyncing }: FiatOnrampView, t: TFunction<'qel'>): string[] {
  const isLate = railSyncing && ['processing', 'stalled'].includes(state.kind);
  const late = isLate ? [t('deposit.cashSyncingOpen')] : [];
  if (state.kind === 'stalled') return isLate ? late : [t('withdraw.onrampStalledBody')];
  const body = bodyOf(state, t);
  return body === null ? late : [body, ...late];
}

function bodyOf(state: FiatOnrampState, t: TFunction<'qel'>): string | null {
  switch (state.kind) {
    case 'paymentInProgress':
      return t('deposit.paymentInProgressBody', PROVIDER);
    case 'processing':
      return t('deposit.paymentReceivedBody', PROVIDER);
    case 'awaitingAuthorization':
      return t('deposit.awaitingAuthorizationBody', PROVIDER);
    case 'cardNotApproved':
      return t('deposit.cardNotApprovedBody', PROVIDER);
    case 'providerReportedProblem':
      return t('deposit.providerReportedProblem');
    case 'previousWallet':
      return t('deposit.previousWalletBody', { address: shortWalletAddress(state.address) });
    case 'failed':
      return t('deposit.cashFailedBody');
    case 'accountDeleted':
      return t('deposit.accountDeletedBody');
    default:
      return null;
  }
}

/** Somebody is at work. */
export const isCashSpinning = ({ state, polling }: FiatOnrampView): boolean =>
  ['tabOpen', 'checking', 'credited'].includes(state.kind) ||
  (polling && (state.kind === 'processing' || state.kind === 'arrived'));

/** All that stands in the way has failed, as far as a device has seen. */
export const isProblemReported = (
  openOrders: readonly Pick<OnrampOrder, 'providerStatus' | 'providerStatusSource'>[],
): boolean =>
  openOrders.length > 0 &&
  openOrders.every(
    ({ providerStatus, providerStatusSource }) =>
      providerStatus === 'failed' && providerStatusSource !== 'server',
  );

export const consentMemberState = (order: OnrampOrder, t: TFunction<'qel'>): string => {
  const status = order.status === 'cancelled' ? 'cancelled' : 'pending';
  return onrampOrderStateText({ ...order, status, provider: 'privy-moonpay' }, t);
};

export const consentMemberCancellable = (order: OnrampOrder): boolean =>
  order.status === 'created' && !onrampPaymentReported(order);
