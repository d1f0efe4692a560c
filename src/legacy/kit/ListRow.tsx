import {
  Pressable,
  StyleSheet,
  type PressableProps,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { colors, tint, tintOpacity } from '@/ui/tokens';

interface ListRowProps extends Omit<PressableProps, 'role' | 'style'> {
  style?: StyleProp<ViewStyle>;
}

/** Who scrolls over a row does not light it up. */
const PRESS_DELAY_MS = 120;

/** A row or a card of a list, which opens something. */
export const ListRow = ({ style, ...row }: ListRowProps) => (
  <Pressable
    {...row}
    role="button"
    unstable_pressDelay={PRESS_DELAY_MS}
    style={({ pressed }) => [style, pressed && styles.pressed]}
  />
);

const styles = StyleSheet.create({
  pressed: { backgroundColor: tint(colors.text.primary, tintOpacity.press) },
});
