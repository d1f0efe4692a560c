import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { attempt } from '@/core/attempt';
import { haptics } from '@/platform/haptics';
import { invalidateBalances } from '@/portfolio/balances/invalidateBalances';
import { useToast } from '@/ui/notices/toast';
import type { PaymentMethod } from '../orders/onrampCalls';
import type { FiatOnrampController } from '../purchase/fiatOnrampController';
import type { FiatOnrampView } from '../purchase/purchaseView';
import { depositCashNotice, isAmountStateKind, releasesViewKind } from './depositCash';
import { DepositCashAmountBody } from './DepositCashAmountBody';
import { DepositCashStatusBody } from './DepositCashStatusBody';

interface DepositCashBodyProps {
  view: FiatOnrampView;
  controller: FiatOnrampController;
  method: PaymentMethod;
  onClose: () => void;
  onSignedOut: () => void;
}

/** An amount to type, or how the purchase goes on. */
export function DepositCashBody({
  view,
  controller,
  method,
  onClose,
  onSignedOut,
}: DepositCashBodyProps) {
  const { t } = useTranslation('qel');
  const { state } = view;
  const { kind } = state;

  // Closing ends no purchase: it is only put out of sight.
  useEffect(() => () => attempt(controller.close), [controller]);

  const creditedId = state.kind === 'credited' ? state.order.orderId : null;
  // What was credited before the sheet opened is old news, and must not close it.
  const [oldCreditedId] = useState(creditedId);
  const isNews = creditedId !== null && creditedId !== oldCreditedId;
  const isOver = releasesViewKind(kind) || (creditedId !== null && !isNews);
  const release = useEffectEvent(() => {
    // The amount stands there again: without a word the charge on the card would be a riddle.
    if (kind === 'refunded') useToast.getState().show(t('withdraw.onrampRefundedToast'));
    void controller.close();
  });
  useEffect(() => {
    if (isOver) release();
  }, [isOver]);

  const hasCelebrated = useRef(false);
  const celebrate = useEffectEvent(() => {
    if (hasCelebrated.current) return;
    hasCelebrated.current = true;
    void invalidateBalances();
    attempt(haptics.success);
    useToast.getState().show(t('withdraw.fundsReadyToast'));
    onClose();
  });
  useEffect(() => {
    if (isNews) celebrate();
  }, [isNews]);

  async function cancel(cancelling: Promise<boolean>): Promise<void> {
    if (await cancelling) return;
    // At the bottom it would cover the button that it asks for.
    useToast.getState().show(t('deposit.cancelPurchaseUnheard'), { placement: 'top' });
  }

  return isAmountStateKind(kind) ? (
    <DepositCashAmountBody
      method={method}
      busy={kind === 'inFlight'}
      notice={depositCashNotice(state)}
      onDeposit={(amount, chosen) => void controller.start(amount, chosen)}
    />
  ) : (
    <DepositCashStatusBody
      view={view}
      onClose={onClose}
      onCheckAgain={() => void controller.checkAgain()}
      onCancelPurchase={() => void cancel(controller.cancelPurchase())}
      onCancelMember={(orderId) => void cancel(controller.cancelMember(orderId))}
      onStartAnother={() => void controller.acknowledgeAndRetry()}
      onTryAgain={() => void controller.close()}
      onSignedOut={onSignedOut}
    />
  );
}
