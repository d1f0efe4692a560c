import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

interface ChartChipProps {
  text: string;
  isSelected: boolean;
  onPress: () => void;
  size?: number;
  label?: string;
  children?: ReactNode;
}

/** A choice in one of the rows around the chart. */
export function ChartChip({
  text,
  isSelected,
  onPress,
  size = 13,
  label = text,
  children,
}: ChartChipProps) {
  return (
    <Touchable
      role="button"
      aria-label={label}
      aria-selected={isSelected}
      onPress={onPress}
      style={({ pressed }) => [styles.chip, pressed && styles.pressed]}
    >
      <QText
        size={size}
        weight={isSelected ? 'semi' : 'reg'}
        color={isSelected ? qel.text : qel.sub}
        numberOfLines={1}
      >
        {text}
      </QText>
      {children}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 3,
    minHeight: 36,
    paddingHorizontal: 8,
  },
  pressed: { opacity: 0.7 },
});
