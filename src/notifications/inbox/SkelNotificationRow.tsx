import { StyleSheet, View } from 'react-native';
import { Skel } from '@/ui/loading/Skel';
import { qel } from '@/ui/tokens';

export function SkelNotificationRow() {
  return (
    <View style={styles.row}>
      <Skel.Block width={36} height={36} radius={9} x={16} />
      <View style={styles.texts}>
        <Skel.Text width={132} size={14} x={64} />
        <Skel.Text width="92%" size={13} x={64} />
        <Skel.Text width={84} size={11} x={64} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 14,
    borderBottomWidth: 1,
    borderBottomColor: qel.line,
  },
  texts: { flex: 1, gap: 3 },
});
