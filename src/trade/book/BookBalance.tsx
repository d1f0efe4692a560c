import { StyleSheet, View } from 'react-native';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

/** Which side of the book weighs more. */
export function BookBalance({ bidShare }: { bidShare: number }) {
  const askShare = 100 - bidShare;
  return (
    <View style={styles.row}>
      <QText size={10} color={qel.up}>
        {bidShare.toFixed(2)}%
      </QText>
      <View style={styles.bar}>
        <View style={[styles.bids, { flex: Math.max(bidShare, 1) }]} />
        <View style={[styles.asks, { flex: Math.max(askShare, 1) }]} />
      </View>
      <QText size={10} color={qel.down}>
        {askShare.toFixed(2)}%
      </QText>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 4, height: 24 },
  bar: { flex: 1, flexDirection: 'row', gap: 2, height: 3 },
  bids: { borderRadius: 2, backgroundColor: qel.up },
  asks: { borderRadius: 2, backgroundColor: qel.down },
});
