import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { Text } from '@/ui/Text';
import { colors, radii, spacing } from '@/ui/tokens';

interface CheckboxProps {
  checked: boolean;
  label: string;
  onPress: () => void;
}

export function Checkbox({ checked, label, onPress }: CheckboxProps) {
  return (
    <Touchable
      role="checkbox"
      aria-checked={checked}
      aria-label={label}
      onPress={onPress}
      style={styles.row}
    >
      <View style={[styles.box, checked && styles.ticked]}>
        {checked && <Ionicons name="checkmark" size={14} color={colors.accent.paperInk} />}
      </View>
      <Text>{label}</Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 36, flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  box: {
    width: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderColor: colors.text.secondary,
    borderRadius: radii.button,
  },
  ticked: { backgroundColor: colors.accent.paper },
});
