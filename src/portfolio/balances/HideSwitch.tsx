import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { useHideBalance } from './hideBalance';

/** The name of a sum of money, with the eye that hides all of them. */
export function HideSwitch({ label }: { label: string }) {
  const [hidden, setHidden] = useHideBalance();
  return (
    <Touchable
      role="switch"
      aria-label={label}
      aria-checked={!hidden}
      onPress={() => setHidden(!hidden)}
      hitSlop={12}
      style={styles.label}
    >
      <QText size={12} color={qel.sub}>
        {label}
      </QText>
      <Ionicons name={hidden ? 'eye-off-outline' : 'eye-outline'} size={16} color={qel.sub} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  label: { flexDirection: 'row', alignItems: 'center', gap: 6, alignSelf: 'flex-start' },
});
