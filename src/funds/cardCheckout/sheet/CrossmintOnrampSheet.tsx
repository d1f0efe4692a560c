import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { Modal, StyleSheet, View } from 'react-native';
import { PREVIEW } from '@/settings/auth';
import { Touchable } from '@/ui/controls/Touchable';
import { DevBadge } from '@/ui/DevBadge';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { Toast } from '@/ui/notices/ToastHost';
import { Text } from '@/ui/Text';
import { colors, spacing } from '@/ui/tokens';
import { AmountStep } from './AmountStep';
import { CheckoutStep } from './CheckoutStep';
import { DeliveringStep } from './DeliveringStep';
import { DepositStep } from './DepositStep';
import { useCardCheckout } from './useCardCheckout';

interface CrossmintOnrampSheetProps {
  open: boolean;
  onClose: () => void;
}

/** Buys USDC by card within the app, and takes it to the venue. */
export function CrossmintOnrampSheet({ open, onClose }: CrossmintOnrampSheetProps) {
  return (
    <Modal
      visible={open}
      animationType="slide"
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={onClose}
    >
      <OpenedCheckout onClose={onClose} />
    </Modal>
  );
}

function OpenedCheckout({ onClose }: { onClose: () => void }) {
  const { t } = useTranslation('qel');
  const { checkout, state } = useCardCheckout(onClose);
  return (
    <SafeScreenView aria-label={t('withdraw.addFunds')}>
      <View style={styles.header}>
        <View style={styles.side}>
          {state.step === 'checkout' && (
            <Touchable
              role="button"
              aria-label={t('withdraw.back')}
              hitSlop={12}
              onPress={checkout.back}
            >
              <Ionicons name="chevron-back" size={24} color={colors.text.primary} />
            </Touchable>
          )}
        </View>
        <Text variant="heading" role="heading">
          {t('withdraw.addFunds')}
        </Text>
        <View style={styles.side}>
          <Touchable
            role="button"
            aria-label={t('deposit.close')}
            hitSlop={12}
            onPress={onClose}
            style={styles.close}
          >
            <Ionicons name="close" size={24} color={colors.text.primary} />
          </Touchable>
        </View>
      </View>
      {state.step === 'amount' && <AmountStep checkout={checkout} typed={state.typed} />}
      {state.step === 'checkout' && <CheckoutStep checkout={checkout} state={state} />}
      {state.step === 'delivering' && <DeliveringStep checkout={checkout} state={state} />}
      {state.step === 'deposit' && <DepositStep checkout={checkout} state={state} />}
      {PREVIEW && <DevBadge />}
      <Toast />
    </SafeScreenView>
  );
}

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    height: 52,
    paddingHorizontal: spacing.gutter,
  },
  side: { width: 24 },
  close: { alignItems: 'flex-end' },
});
