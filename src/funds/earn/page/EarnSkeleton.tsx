import { StyleSheet, View } from 'react-native';
import { SkelBlock } from '@/ui/loading/SkelBlock';
import { SkelText } from '@/ui/loading/SkelText';

/** The page before anything is known. */
export const EarnSkeleton = () => (
  <View style={styles.page}>
    <View style={styles.lines}>
      <SkelText size={12} chars={14} />
      <SkelText size={30} chars={7} />
      <View style={styles.row}>
        <SkelText size={14} chars={12} />
        <SkelText size={14} chars={12} />
      </View>
    </View>
    <SkelText size={15} chars={14} />
    <View style={styles.row}>
      <SkelBlock width={34} height={34} radius={17} />
      <SkelText size={15} chars={10} />
    </View>
  </View>
);

const styles = StyleSheet.create({
  page: { gap: 24 },
  lines: { gap: 8 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
});
