import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Dimmed } from '@/ui/loading/Dimmed';
import { Skel } from '@/ui/loading/Skel';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { fmtDate } from './analysisText';
import { PNL_CHART_FRAME_H } from './charts/plot';

/** With its heading and the space below. */
export const CHART_SECTION_H = 93 + PNL_CHART_FRAME_H;

interface ChartSectionProps {
  title: string;
  /** Of the day that the figure belongs to. */
  dayMs?: number;
  figure: { value: string; color: string };
  /** The chart is not current. */
  isStale: boolean;
  /** Stands where there is nothing to draw. */
  empty: string;
  /** The chart, or null. */
  children: ReactNode;
}

export function ChartSection({
  title,
  dayMs,
  figure,
  isStale,
  empty,
  children,
}: ChartSectionProps) {
  return (
    <View style={styles.section}>
      <View style={styles.head}>
        <QText weight="semi" role="heading">
          {title}
        </QText>
        <View style={styles.figure}>
          <QText size={11} color={qel.sub}>
            {dayMs === undefined ? '' : fmtDate(dayMs)}
          </QText>
          <QText size={13} weight="med" color={figure.color}>
            {figure.value}
          </QText>
        </View>
      </View>
      {children ? (
        <Dimmed on={isStale}>{children}</Dimmed>
      ) : (
        <View style={styles.empty}>
          <QText size={12} color={qel.sub}>
            {empty}
          </QText>
        </View>
      )}
    </View>
  );
}

export const ChartSectionSkeleton = () => (
  <View style={styles.section}>
    <View style={styles.head}>
      <Skel.Text width={110} size={14} />
      <Skel.Text width={160} size={13} />
    </View>
    <Skel.Block height={PNL_CHART_FRAME_H} radius={8} />
  </View>
);

const styles = StyleSheet.create({
  section: { height: CHART_SECTION_H, gap: 12 },
  head: { gap: 4, height: 45 },
  figure: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  empty: { height: PNL_CHART_FRAME_H, alignItems: 'center', justifyContent: 'center' },
});
