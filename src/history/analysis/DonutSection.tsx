import { StyleSheet, View } from 'react-native';
import { Dimmed } from '@/ui/loading/Dimmed';
import { Skel } from '@/ui/loading/Skel';
import { QText } from '@/ui/QText';
import { Donut, PNL_DONUT_FRAME_H } from './charts/Donut';
import type { DonutSlice } from './sums/slices';

/** The least that it takes, with its heading. */
export const DONUT_SECTION_H = 52 + PNL_DONUT_FRAME_H;

interface DonutSectionProps {
  title: string;
  slices: readonly DonutSlice[];
  /** The figures are not current. */
  isStale: boolean;
  hidden: boolean;
}

export const DonutSection = ({ title, slices, isStale, hidden }: DonutSectionProps) => (
  <View style={styles.section}>
    <QText weight="semi" role="heading">
      {title}
    </QText>
    <Dimmed on={isStale}>
      <Donut slices={slices} hidden={hidden} />
    </Dimmed>
  </View>
);

export const DonutSectionSkeleton = () => (
  <View style={styles.section}>
    <Skel.Text width={180} size={14} />
    <Skel.Block height={PNL_DONUT_FRAME_H} radius={8} />
  </View>
);

const styles = StyleSheet.create({
  section: { minHeight: DONUT_SECTION_H, gap: 12, paddingBottom: 20 },
});
