import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

interface DetailRowProps {
  name: string;
  value: ReactNode;
  /** At the right end. */
  action?: ReactNode;
}

/** A fact of a withdrawal. A long value wraps: an address is read as a whole. */
export function DetailRow({ name, value, action }: DetailRowProps) {
  return (
    <View style={styles.row}>
      <QText size={15} color={qel.sub}>
        {name}
      </QText>
      <View style={styles.value}>
        {typeof value === 'string' ? (
          <QText size={15} style={styles.text}>
            {value}
          </QText>
        ) : (
          value
        )}
      </View>
      {action}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 12 },
  value: { flex: 1 },
  text: { textAlign: 'right' },
});
