import { StyleSheet, View } from 'react-native';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

interface RowProps {
  name: string;
  /** Can be selected, and is never cut. */
  value: string;
  isBad?: boolean;
}

export function Row({ name, value, isBad = false }: RowProps) {
  return (
    <View style={styles.row}>
      <QText size={12} color={qel.sub} style={styles.name}>
        {name}
      </QText>
      <QText size={12} color={isBad ? qel.down : qel.text} selectable style={styles.value}>
        {value}
      </QText>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  name: { width: 150, flexShrink: 0 },
  value: { flex: 1, minWidth: 0 },
});
