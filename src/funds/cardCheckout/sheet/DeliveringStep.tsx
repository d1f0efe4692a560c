import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { fmtUsd } from '@/lib/numberFormat';
import { Button } from '@/ui/controls/Button';
import { Text } from '@/ui/Text';
import type { CardCheckout, CardCheckoutState } from '../purchase/cardCheckout';
import { stepStyles } from './stepStyles';
import { Waiting } from './Waiting';

const BODIES = {
  polling: 'withdraw.onrampDeliveringBody',
  failed: 'withdraw.onrampFailedBody',
  refunded: 'withdraw.onrampRefundedBody',
  stalled: 'withdraw.onrampStalledBody',
} as const;

interface DeliveringStepProps {
  checkout: CardCheckout;
  state: CardCheckoutState;
}

/** Paid, and not in the wallet yet. */
export function DeliveringStep({ checkout, state: { delivery, paidUsd } }: DeliveringStepProps) {
  const { t } = useTranslation('qel');
  const isOver = delivery === 'failed' || delivery === 'refunded';
  useEffect(() => {
    if (isOver) checkout.noteEndRead();
  }, [checkout, isOver]);
  return (
    <View style={stepStyles.centred}>
      {!isOver && (
        <Text variant="caption" style={stepStyles.text}>
          {t('withdraw.onrampProcessingCaps')}
        </Text>
      )}
      {paidUsd > 0 && (
        <Text variant="equity" style={stepStyles.text}>
          {fmtUsd(paidUsd)}
        </Text>
      )}
      <Text role="status" style={stepStyles.text}>
        {t(BODIES[delivery])}
      </Text>
      {delivery === 'polling' && <Waiting />}
      {delivery === 'stalled' && (
        <Button title={t('withdraw.onrampCheckAgain')} onPress={checkout.checkDelivery} />
      )}
      {isOver && <Button title={t('withdraw.back')} onPress={checkout.back} />}
    </View>
  );
}
