import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { Skel } from '@/ui/loading/Skel';
import { qel } from '@/ui/tokens';

export function SkelAlertRow() {
  const { width } = useWindowDimensions();
  return (
    <View style={styles.row}>
      <View style={styles.texts}>
        <Skel.Text width={168} size={14} x={16} />
        <Skel.Text width={112} size={12} x={16} />
      </View>
      <Skel.Block width={40} height={22} radius={11} x={width - 94} />
      <Skel.Block width={18} height={18} x={width - 34} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 18,
    paddingHorizontal: 16,
    paddingVertical: 14,
    borderBottomWidth: 1,
    borderBottomColor: qel.line,
  },
  texts: { flex: 1, gap: 3 },
});
