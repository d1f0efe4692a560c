import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/Text';
import { colors } from '@/ui/tokens';

interface DataCellProps {
  label: string;
  value: string;
  /** Below the value. */
  sub?: ReactNode;
  valueColor?: string;
}

/** One of the figures that share a row. */
export const DataCell = ({ label, value, sub, valueColor }: DataCellProps) => (
  <View style={styles.cell}>
    <Text variant="caption" numberOfLines={1}>
      {label}
    </Text>
    <Text variant="monoLabel" numberOfLines={1} color={valueColor ?? colors.text.primary}>
      {value}
    </Text>
    {sub}
  </View>
);

const styles = StyleSheet.create({ cell: { flex: 1, gap: 2 } });
