import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { QText } from '../QText';
import { qel } from '../tokens';

export interface CellProps {
  label: string;
  value: string;
  color?: string;
  /** Stands at the right edge. */
  isLast?: boolean;
  /** A small button beside the value. */
  action?: ReactNode;
}

/** One of the figures of a card, under its name. */
export function Cell({ label, value, color, isLast = false, action }: CellProps) {
  return (
    <View style={[styles.cell, isLast && styles.last]}>
      <QText size={10} color={qel.sub} numberOfLines={2} style={isLast && styles.right}>
        {label}
      </QText>
      <View style={styles.value}>
        <QText size={12} weight="med" color={color} numberOfLines={1} style={styles.text}>
          {value}
        </QText>
        {action}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  // Beside a name of two lines, the values stand in line.
  cell: { flex: 1, justifyContent: 'flex-end', gap: 2 },
  last: { alignItems: 'flex-end' },
  value: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  text: { flexShrink: 1 },
  right: { textAlign: 'right' },
});
