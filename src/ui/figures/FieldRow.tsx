import { StyleSheet, View } from 'react-native';
import { QText } from '../QText';
import { qel } from '../tokens';

interface FieldRowProps {
  name: string;
  value: string;
  color?: string;
  /** The value takes the lines that it needs: nothing of it is cut. */
  wraps?: boolean;
}

export function FieldRow({ name, value, color, wraps = false }: FieldRowProps) {
  return (
    <View style={styles.row}>
      <QText size={12} color={qel.sub}>
        {name}
      </QText>
      <QText size={12} color={color} numberOfLines={wraps ? undefined : 1} style={styles.value}>
        {value}
      </QText>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  value: { flexShrink: 1, textAlign: 'right' },
});
