import { ActivityIndicator, StyleSheet } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

interface TradesFooterProps {
  title: string;
  busy?: boolean;
  onPress: () => void;
}

/** Brings more of a list. */
export function TradesFooter({ title, busy = false, onPress }: TradesFooterProps) {
  return (
    <Touchable
      role="button"
      aria-label={title}
      aria-busy={busy}
      disabled={busy}
      onPress={onPress}
      style={({ pressed }) => [styles.footer, pressed && styles.pressed]}
    >
      {busy && <ActivityIndicator size="small" color={qel.sub} />}
      <QText size={12} color={qel.sub}>
        {title}
      </QText>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  footer: {
    flexDirection: 'row',
    justifyContent: 'center',
    alignItems: 'center',
    gap: 8,
    minHeight: 48,
  },
  pressed: { opacity: 0.6 },
});
