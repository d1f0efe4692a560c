import { StyleSheet } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { Text } from '@/ui/Text';
import { colors, hairlineWidth, radii, spacing, tint, tintOpacity } from '@/ui/tokens';

interface ActionTabProps {
  label: string;
  active: boolean;
  tone?: string;
  onPress: () => void;
}

export function ActionTab({ label, active, tone = colors.text.primary, onPress }: ActionTabProps) {
  const chosen = { backgroundColor: tint(tone, tintOpacity.chip), borderColor: tone };
  return (
    <Touchable
      role="button"
      aria-selected={active}
      onPress={onPress}
      style={[styles.tab, active && chosen]}
    >
      <Text variant="label" color={tone} numberOfLines={1} adjustsFontSizeToFit>
        {label}
      </Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  tab: {
    flex: 1,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: spacing.xs,
    borderWidth: hairlineWidth,
    borderColor: colors.border.hairline,
    borderRadius: radii.button,
  },
});
