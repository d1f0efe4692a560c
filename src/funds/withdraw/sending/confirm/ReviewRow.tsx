import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

/** @param props.value a text, or what stands in its place while it loads */
export function ReviewRow({ name, value }: { name: string; value: ReactNode }) {
  return (
    <View style={styles.row}>
      <QText size={13} color={qel.sub}>
        {name}
      </QText>
      {typeof value === 'string' ? (
        <QText size={13} weight="med" style={styles.value}>
          {value}
        </QText>
      ) : (
        value
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center', gap: 16 },
  value: { flexShrink: 1, textAlign: 'right' },
});
