import { StyleSheet, View } from 'react-native';
import { Divider } from '@/ui/Divider';
import { Skel } from '@/ui/loading/Skel';

const HERO = [
  [176, 30],
  [104, 15],
  [248, 13],
  [196, 13],
] as const;
const ROWS = [
  [64, 108],
  [60, 196],
  [36, 172],
  [60, 92],
  [92, 72],
  [36, 132],
] as const;

export function DetailSkeleton() {
  return (
    <>
      <View style={styles.hero}>
        {HERO.map(([width, size]) => (
          <Skel.Text key={width} width={width} size={size} />
        ))}
      </View>
      <Divider />
      <View style={styles.rows}>
        {ROWS.map(([name, value]) => (
          <View key={value} style={styles.row}>
            <Skel.Text width={name} size={15} />
            <Skel.Text width={value} size={15} align="right" />
          </View>
        ))}
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  hero: { alignItems: 'center', gap: 10, paddingVertical: 20 },
  rows: { gap: 16, paddingVertical: 20 },
  row: { flexDirection: 'row', justifyContent: 'space-between' },
});
