import { useEffect, useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, TextInput } from 'react-native';
import { clearSure, sureTimeout } from '@/core/timers/sureTimers';
import { payMethodLabel } from '@/funds/onramp/orders/payMethodLabel';
import { fmtUsd } from '@/lib/numberFormat';
import { Button } from '@/ui/controls/Button';
import { Text } from '@/ui/Text';
import { colors, fonts, spacing } from '@/ui/tokens';
import { canCheckOut, MIN_DEPOSIT_USD, type CardCheckout } from '../purchase/cardCheckout';

/** A phone opens no keyboard for a field in a window that is not there yet. */
const FOCUS_AFTER_MS = 80;

interface AmountStepProps {
  checkout: CardCheckout;
  typed: string;
}

export function AmountStep({ checkout, typed }: AmountStepProps) {
  const { t } = useTranslation('qel');
  const input = useRef<TextInput>(null);
  useEffect(() => {
    const timer = sureTimeout(() => input.current?.focus(), FOCUS_AFTER_MS);
    return () => clearSure(timer);
  }, []);
  return (
    <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
      <Text variant="caption">{t('withdraw.howMuchToAdd')}</Text>
      <TextInput
        ref={input}
        aria-label="Deposit amount"
        value={typed && `$${typed}`}
        onChangeText={checkout.type}
        placeholder="$0"
        placeholderTextColor={colors.text.muted}
        keyboardType="decimal-pad"
        style={styles.amount}
      />
      <Text variant="caption" style={styles.hint}>
        {t('withdraw.minimumHint', { min: fmtUsd(MIN_DEPOSIT_USD), pay: payMethodLabel() })}
      </Text>
      <Button
        title={t('withdraw.continue')}
        disabled={!canCheckOut(typed)}
        onPress={() => void checkout.checkOut()}
      />
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  content: { gap: spacing.lg, padding: spacing.gutter },
  amount: {
    paddingVertical: spacing.xl,
    textAlign: 'center',
    fontFamily: fonts.display.bold,
    fontSize: 48,
    color: colors.text.primary,
    // In a browser: the caret shows the focus.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  hint: { textAlign: 'center' },
});
