import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, View } from 'react-native';
import { DEPOSIT_CASH_KEYPAD_ROWS } from '@/funds/deposit/cash/depositCashAmount';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

const KEYPAD_ROW_HEIGHT = 60;

interface CashKeypadProps {
  disabled: boolean;
  /** A digit, the point, "backspace" or "clear". */
  onKey: (key: string) => void;
}

export function CashKeypad({ disabled, onKey }: CashKeypadProps) {
  const { t } = useTranslation('qel');
  return (
    <View role="group" aria-label={t('deposit.keypadA11y')}>
      {DEPOSIT_CASH_KEYPAD_ROWS.map((keys) => (
        <View key={keys[0]} style={styles.row}>
          {keys.map((key) => {
            const isBackspace = key === 'backspace';
            return (
              <Pressable
                key={key}
                role="button"
                aria-label={isBackspace ? t('deposit.backspaceA11y') : key}
                accessibilityHint={isBackspace ? t('deposit.clearA11y') : undefined}
                aria-disabled={disabled}
                disabled={disabled}
                onPress={() => onKey(key)}
                onLongPress={isBackspace ? () => onKey('clear') : undefined}
                style={({ pressed }) => [styles.key, (pressed || disabled) && styles.dimmed]}
              >
                {isBackspace ? (
                  <Ionicons name="backspace-outline" size={24} color={qel.text} />
                ) : (
                  <QText size={24} weight="med">
                    {key}
                  </QText>
                )}
              </Pressable>
            );
          })}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', height: KEYPAD_ROW_HEIGHT },
  key: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  dimmed: { opacity: 0.5 },
});
