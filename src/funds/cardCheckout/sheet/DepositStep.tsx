import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { fmtUsd } from '@/lib/numberFormat';
import { Button } from '@/ui/controls/Button';
import { Text } from '@/ui/Text';
import { colors } from '@/ui/tokens';
import type { CardCheckout, CardCheckoutState } from '../purchase/cardCheckout';
import { stepStyles } from './stepStyles';

const LABELS = {
  idle: 'withdraw.depositToHl',
  preparing: 'withdraw.preparing',
  signing: 'withdraw.confirmInWallet',
  submitting: 'withdraw.depositing',
  pending: 'withdraw.depositing',
  waiting: 'withdraw.onrampCheckAgain',
  failed: 'withdraw.tryAgain',
} as const;

interface DepositStepProps {
  checkout: CardCheckout;
  state: CardCheckoutState;
}

/** The USDC is in the wallet. */
export function DepositStep({ checkout, state: { deposit, depositUsd } }: DepositStepProps) {
  const { t } = useTranslation('qel');
  const isBusy = !['idle', 'waiting', 'failed'].includes(deposit);
  return (
    <View style={stepStyles.centred}>
      <Text variant="caption" style={stepStyles.text}>
        {t('withdraw.depositToHlCaps')}
      </Text>
      <Text variant="equity" style={stepStyles.text}>
        {fmtUsd(depositUsd)}
      </Text>
      <Text style={stepStyles.text}>
        {t(deposit === 'waiting' ? 'withdraw.onrampStalledBody' : 'withdraw.usdcArrivedBody')}
      </Text>
      {deposit === 'failed' && (
        <Text role="status" color={colors.pnl.loss} style={stepStyles.text}>
          {t('withdraw.depositFailed')}
        </Text>
      )}
      <Button title={t(LABELS[deposit])} loading={isBusy} onPress={() => void checkout.deposit()} />
    </View>
  );
}
