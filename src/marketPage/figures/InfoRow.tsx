import { StyleSheet, View } from 'react-native';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

/** A fact of the market, on the tab that lists them. */
export function InfoRow({ k, v }: { k: string; v: string }) {
  return (
    <View style={styles.row}>
      <QText size={13} color={qel.sub}>
        {k}
      </QText>
      <QText size={13} weight="med" style={styles.value}>
        {v}
      </QText>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 46,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 16,
    paddingVertical: 8,
    borderBottomWidth: 1,
    borderBottomColor: qel.line,
  },
  value: { flexShrink: 1, textAlign: 'right' },
});
