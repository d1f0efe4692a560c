import { StyleSheet, View, type ViewProps } from 'react-native';
import { colors, hairlineWidth, radii, spacing } from './tokens';

export function Card({ style, ...view }: ViewProps) {
  return <View {...view} style={[styles.card, style]} />;
}

const styles = StyleSheet.create({
  card: {
    backgroundColor: colors.bg.raised,
    borderColor: colors.border.hairline,
    borderWidth: hairlineWidth,
    borderRadius: radii.card,
    padding: spacing.lg,
    gap: spacing.sm,
  },
});
