import { ActivityIndicator, StyleSheet } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

interface MoreButtonProps {
  title: string;
  busy?: boolean;
  onPress: () => void;
}

/** Brings more of a list. */
export function MoreButton({ title, busy = false, onPress }: MoreButtonProps) {
  return (
    <Touchable
      role="button"
      aria-label={title}
      aria-busy={busy}
      disabled={busy}
      onPress={onPress}
      style={({ pressed }) => [styles.more, pressed && styles.pressed]}
    >
      {busy && <ActivityIndicator size="small" color={qel.sub} />}
      <QText size={12} color={qel.sub}>
        {title}
      </QText>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  more: {
    flexDirection: 'row',
    justifyContent: 'center',
    alignItems: 'center',
    gap: 8,
    minHeight: 48,
  },
  pressed: { opacity: 0.6 },
});
