import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { PageFrame } from '@/platform/PageFrame';
import { Button } from '@/ui/controls/Button';
import { Text } from '@/ui/Text';
import type { CardCheckout, CardCheckoutState } from '../purchase/cardCheckout';
import { stepStyles } from './stepStyles';
import { Waiting } from './Waiting';

interface CheckoutStepProps {
  checkout: CardCheckout;
  state: CardCheckoutState;
}

/** The page in which the card is charged, or why there is none. */
export function CheckoutStep({ checkout, state: { page, isUnavailable } }: CheckoutStepProps) {
  const { t } = useTranslation('qel');
  if (page) {
    return (
      <View style={styles.page}>
        <PageFrame
          html={page.html}
          baseUrl={page.baseUrl}
          label={t('withdraw.addFunds')}
          onMessage={checkout.onPageMessage}
          onNavigate={checkout.onPageMove}
        />
      </View>
    );
  }
  return (
    <View style={stepStyles.centred}>
      {!isUnavailable && <Waiting />}
      <Text role="status" style={stepStyles.text}>
        {t(isUnavailable ? 'withdraw.cardUnavailable' : 'withdraw.preparingCheckout')}
      </Text>
      {isUnavailable && (
        <Button title={t('withdraw.tryAgain')} onPress={() => void checkout.checkOut()} />
      )}
      <Button variant="ghost" title={t('withdraw.back')} onPress={checkout.back} />
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
