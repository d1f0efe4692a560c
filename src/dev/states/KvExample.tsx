/*
 * Draws a name and a value at opposite ends of one line.
 */
import { StyleSheet, View } from 'react-native';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

interface KvExampleProps {
  name: string;
  value: string;
  color?: string;
}

export function KvExample({ name, value, color }: KvExampleProps) {
  return (
    <View style={styles.row}>
      <QText size={13} color={qel.sub}>
        {name}
      </QText>
      <QText size={13} color={color}>
        {value}
      </QText>
    </View>
  );
}

/**
 * The vertical padding is part of the row's height, which has to equal SKEL_ROW_H.kv for the
 * key–value surface to match its slot.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between', paddingVertical: 4 },
});
