import { StyleSheet } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { Text } from '@/ui/Text';
import { colors, hairlineWidth, radii, spacing, tint, tintOpacity } from '@/ui/tokens';

interface ToggleChipProps {
  label: string;
  isOn: boolean;
  onPress: () => void;
  disabled?: boolean;
  /** "share" chips stand in a row and share its width; a "pill" is as wide as its label. */
  look?: 'pill' | 'share';
}

export function ToggleChip({
  label,
  isOn,
  onPress,
  disabled = false,
  look = 'pill',
}: ToggleChipProps) {
  const { chip, on, color } = looks[look];
  return (
    <Touchable
      role="button"
      aria-selected={isOn}
      disabled={disabled}
      hitSlop={4}
      onPress={onPress}
      style={[styles.chip, chip, isOn && on, disabled && styles.off]}
    >
      <Text variant="label" numberOfLines={1} color={isOn ? color : undefined}>
        {label}
      </Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  chip: {
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 36,
    paddingHorizontal: spacing.md,
    borderWidth: hairlineWidth,
    borderColor: colors.border.hairline,
  },
  off: { opacity: 0.4 },
  pill: { borderRadius: radii.pill },
  pillOn: {
    borderColor: colors.accent.paper,
    backgroundColor: tint(colors.accent.paper, tintOpacity.chip),
  },
  share: { flex: 1, borderRadius: radii.button },
  shareOn: { borderColor: colors.text.muted, backgroundColor: colors.bg.overlay },
});

const looks = {
  pill: { chip: styles.pill, on: styles.pillOn, color: colors.accent.paper },
  share: { chip: styles.share, on: styles.shareOn, color: colors.text.primary },
};
