import { StyleSheet, View } from 'react-native';
import { QText } from '../QText';
import { qel } from '../tokens';

interface FieldRowProps {
  name: string;
  value: string;
  color?: string;
}

export function FieldRow({ name, value, color }: FieldRowProps) {
  return (
    <View style={styles.row}>
      <QText size={12} color={qel.sub}>
        {name}
      </QText>
      <QText size={12} color={color} numberOfLines={1} style={styles.value}>
        {value}
      </QText>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  value: { flexShrink: 1, textAlign: 'right' },
});
