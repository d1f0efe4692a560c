import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/Text';
import { colors, radii, spacing, tint, tintOpacity } from '@/ui/tokens';

interface BadgeProps {
  label: string;
  tone?: keyof typeof tones;
}

export function Badge({ label, tone = 'neutral' }: BadgeProps) {
  const { background, color } = tones[tone];
  return (
    <View style={[styles.badge, { backgroundColor: background }]}>
      <Text variant="caption" color={color}>
        {label}
      </Text>
    </View>
  );
}

const tinted = (color: string) => ({ background: tint(color, tintOpacity.chip), color });

const tones = {
  neutral: { background: colors.bg.overlay, color: colors.text.secondary },
  positive: tinted(colors.pnl.profit),
  negative: tinted(colors.pnl.loss),
  warning: tinted(colors.margin.caution),
  paper: tinted(colors.accent.paper),
};

const styles = StyleSheet.create({
  badge: {
    alignSelf: 'flex-start',
    paddingHorizontal: spacing.sm,
    paddingVertical: 3,
    borderRadius: radii.pill,
  },
});
