import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/Text';
import { spacing } from '@/ui/tokens';

interface DetailRowProps {
  name: string;
  value?: string;
  color?: string;
  /** In place of the value, or after it. */
  children?: ReactNode;
}

/** A figure at the right, its name at the left. */
export function DetailRow({ name, value, color, children }: DetailRowProps) {
  return (
    <View style={styles.row}>
      <Text variant="label">{name}</Text>
      <View style={styles.figures}>
        {value !== undefined && (
          <Text variant="mono" color={color} style={styles.value}>
            {value}
          </Text>
        )}
        {children}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacing.lg,
  },
  figures: {
    flexShrink: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    columnGap: spacing.sm,
  },
  value: { flexShrink: 1, textAlign: 'right' },
});
