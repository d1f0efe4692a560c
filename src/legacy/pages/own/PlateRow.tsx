import Ionicons from '@expo/vector-icons/Ionicons';
import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/Text';
import { colors, radii, spacing, tint, tintOpacity } from '@/ui/tokens';

interface PlateRowProps {
  icon: ComponentProps<typeof Ionicons>['name'];
  title: string;
  subtitle: string;
  /** At the right. */
  children: ReactNode;
}

export const PlateRow = ({ icon, title, subtitle, children }: PlateRowProps) => (
  <View style={styles.row}>
    <View style={styles.plate}>
      <Ionicons name={icon} size={18} color={colors.accent.paper} />
    </View>
    <View style={styles.texts}>
      <Text numberOfLines={1}>{title}</Text>
      <Text variant="caption">{subtitle}</Text>
    </View>
    {children}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  plate: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radii.pill,
    backgroundColor: tint(colors.accent.paper, tintOpacity.chip),
  },
  texts: { flex: 1, gap: 2 },
});
