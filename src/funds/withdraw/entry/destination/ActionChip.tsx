import Ionicons from '@expo/vector-icons/Ionicons';
import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

interface ActionChipProps {
  title: string;
  /** Default: the title. */
  label?: string;
  icon: ComponentProps<typeof Ionicons>['name'];
  onPress: () => void;
}

/** A way to fill in the address without typing. */
export function ActionChip({ title, label = title, icon, onPress }: ActionChipProps) {
  return (
    <Touchable
      role="button"
      aria-label={label}
      hitSlop={{ top: 6, bottom: 6 }}
      onPress={onPress}
      style={({ pressed }) => [styles.chip, pressed && styles.pressed]}
    >
      <Ionicons name={icon} size={14} color={qel.sub} />
      <QText size={13}>{title}</QText>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    height: 34,
    paddingHorizontal: 12,
    borderRadius: 17,
    backgroundColor: qel.input,
  },
  pressed: { opacity: 0.75 },
});
