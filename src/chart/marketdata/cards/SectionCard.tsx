import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { QText } from '@/ui/QText';
import type { SeriesPlot } from '../plots/seriesPlot';
import { SeriesChart } from './SeriesChart';
import { SeriesFrame } from './SeriesFrame';
import { SeriesLegend, type LegendItem } from './SeriesLegend';

interface SectionCardProps {
  title: string;
  chips?: ReactNode;
  /** Undefined until there is an answer; null where it holds too little to draw. */
  plot: SeriesPlot | null | undefined;
  legend?: readonly LegendItem[];
}

/** One chart of the market's data, with its name and its choices. */
export function SectionCard({ title, chips, plot, legend }: SectionCardProps) {
  const { t } = useTranslation('qel');
  return (
    <View role="group" aria-label={title} style={styles.card}>
      <QText size={15} weight="semi" numberOfLines={2}>
        {title}
      </QText>
      {chips && <View style={styles.chips}>{chips}</View>}
      {plot ? (
        <SeriesChart plot={plot} />
      ) : (
        <SeriesFrame text={plot === null ? t('marketData.noData') : undefined} />
      )}
      {plot && legend && <SeriesLegend items={legend} />}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: 10, paddingHorizontal: 16, paddingVertical: 12 },
  chips: { flexDirection: 'row', gap: 8 },
});
