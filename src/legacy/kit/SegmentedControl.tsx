import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { Text } from '@/ui/Text';
import { colors, hairlineWidth, radii, spacing, tint, tintOpacity } from '@/ui/tokens';

interface SegmentedControlProps<Value extends string> {
  options: readonly { label: string; value: Value }[];
  value: Value;
  /** Also called for the selected one. */
  onChange: (value: Value) => void;
  /** Of the selected segment. */
  activeColor?: string;
}

export function SegmentedControl<Value extends string>({
  options,
  value: selected,
  onChange,
  activeColor,
}: SegmentedControlProps<Value>) {
  const fill = activeColor ? tint(activeColor, tintOpacity.chip) : colors.bg.overlay;
  return (
    <View style={styles.frame}>
      {options.map(({ label, value }) => {
        const isSelected = value === selected;
        return (
          <Touchable
            key={value}
            role="button"
            aria-selected={isSelected}
            onPress={() => onChange(value)}
            style={[styles.segment, isSelected && { backgroundColor: fill }]}
          >
            <Text
              variant="label"
              numberOfLines={1}
              color={isSelected ? (activeColor ?? colors.text.primary) : colors.text.secondary}
            >
              {label}
            </Text>
          </Touchable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: {
    flexDirection: 'row',
    gap: spacing.xs,
    padding: spacing.xs,
    borderWidth: hairlineWidth,
    borderColor: colors.border.hairline,
    borderRadius: radii.button,
    backgroundColor: colors.bg.raised,
  },
  segment: {
    flex: 1,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radii.button - spacing.xs,
  },
});
