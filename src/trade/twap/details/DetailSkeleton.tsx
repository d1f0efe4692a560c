import { StyleSheet, View } from 'react-native';
import { SkelBlock } from '@/ui/loading/SkelBlock';
import { SkelText } from '@/ui/loading/SkelText';

/** Of the figures, in the order in which they stand. */
const FACTS = Array.from({ length: 10 }, (_, index) => index);
const GAP_BEFORE = 5;

export function DetailSkeleton() {
  return (
    <View style={styles.detail}>
      <SkelText width={120} size={18} />
      <View style={styles.tags}>
        <SkelBlock width={34} height={16} />
        <SkelBlock width={38} height={16} />
      </View>
      <SkelText width={190} size={12} />
      <SkelText width={170} size={14} />
      <View style={styles.facts}>
        {FACTS.map((index) => (
          <View key={index} style={[styles.ends, index === GAP_BEFORE && styles.apart]}>
            <SkelText width={92} size={12} />
            <SkelText width={110} size={12} />
          </View>
        ))}
      </View>
    </View>
  );
}

export function FillsSkeleton() {
  return [0, 1, 2].map((index) => (
    <View key={index} style={styles.fill}>
      <View style={styles.ends}>
        <SkelText width={130} size={12} />
        <SkelText width={28} size={12} />
      </View>
      <View style={styles.ends}>
        <SkelText width={64} size={12} />
        <SkelText width={64} size={12} />
        <SkelText width={64} size={12} />
      </View>
    </View>
  ));
}

const styles = StyleSheet.create({
  detail: { gap: 12 },
  tags: { flexDirection: 'row', gap: 8 },
  facts: { gap: 12 },
  ends: { flexDirection: 'row', justifyContent: 'space-between' },
  apart: { marginTop: 12 },
  fill: { gap: 14, paddingVertical: 14 },
});
