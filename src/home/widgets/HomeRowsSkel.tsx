import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { Skel } from '@/ui/loading/Skel';
import { homeLineStyles } from './HomeLine';

/** Rows of Home in outline. */
export function HomeRowsSkel({ count }: { count: number }) {
  const { width } = useWindowDimensions();
  return Array.from({ length: Math.max(0, Math.floor(count)) }, (_, index) => (
    <View key={index} aria-hidden style={homeLineStyles.line}>
      <Skel.Block width={26} height={26} radius={13} x={28} tone="card" />
      <Skel.Text width={58} size={14} x={64} tone="card" style={styles.name} />
      <View style={homeLineStyles.prices}>
        <Skel.Text width={64} size={14} x={width - 172} tone="card" />
        <Skel.Text width={48} size={10} x={width - 156} tone="card" />
      </View>
      <Skel.Block width={70} height={28} x={width - 98} tone="card" />
    </View>
  ));
}

const styles = StyleSheet.create({ name: { flex: 1 } });
