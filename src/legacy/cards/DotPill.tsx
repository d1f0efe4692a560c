import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/Text';
import { radii, spacing, tint, tintOpacity } from '@/ui/tokens';

export function DotPill({ color, label }: { color: string; label: string }) {
  return (
    <View style={[styles.pill, { backgroundColor: tint(color, tintOpacity.chip) }]}>
      <View style={[styles.dot, { backgroundColor: color }]} />
      <Text variant="caption" color={color}>
        {label}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignSelf: 'flex-start',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: spacing.sm,
    paddingVertical: spacing.xs,
    borderRadius: radii.pill,
  },
  dot: { width: 6, height: 6, borderRadius: 3 },
});
