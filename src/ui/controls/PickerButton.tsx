import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { QText } from '../QText';
import { qel } from '../tokens';
import { Touchable } from './Touchable';

interface PickerButtonProps {
  label: string;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

/** Shows what is chosen, and opens the choice. */
export function PickerButton({ label, onPress, style }: PickerButtonProps) {
  return (
    <Touchable
      role="button"
      aria-label={label}
      onPress={onPress}
      hitSlop={{ top: 4, bottom: 4 }}
      style={({ pressed }) => [styles.button, pressed && styles.pressed, style]}
    >
      <QText size={13} weight="med" numberOfLines={1} style={styles.label}>
        {label}
      </QText>
      <Ionicons name="caret-down" size={11} color={qel.sub} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: {
    height: 34,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 10,
    borderRadius: 8,
    backgroundColor: qel.input,
  },
  label: { flex: 1 },
  pressed: { opacity: 0.7 },
});
