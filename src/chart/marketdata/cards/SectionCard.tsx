import { useRef, type ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Legend, type LegendItem } from '@/ui/figures/Legend';
import { usePictureActions } from '@/ui/sharing/usePictureActions';
import { qel } from '@/ui/tokens';
import type { SeriesPlot } from '../plots/seriesPlot';
import { SectionHead } from './SectionHead';
import { SeriesChart } from './SeriesChart';
import { SeriesFrame } from './SeriesFrame';

interface SectionCardProps {
  title: string;
  explanation?: ReactNode;
  chips?: ReactNode;
  /** Undefined until there is an answer; null where it holds too little to draw. */
  plot: SeriesPlot | null | undefined;
  legend?: readonly LegendItem[];
}

/** One chart of the market's data, with its name and its choices, to look at and to share. */
export function SectionCard({ title, explanation, chips, plot, legend }: SectionCardProps) {
  const { t } = useTranslation('qel');
  const card = useRef<View>(null);
  const { busy, share } = usePictureActions(card);
  return (
    <View ref={card} collapsable={false} role="group" aria-label={title} style={styles.card}>
      <SectionHead
        title={title}
        explanation={explanation}
        isSharing={busy}
        onShare={() => share(title)}
      />
      {chips && <View style={styles.chips}>{chips}</View>}
      {plot ? (
        <SeriesChart plot={plot} />
      ) : (
        <SeriesFrame text={plot === null ? t('marketData.noData') : undefined} />
      )}
      {plot && legend && <Legend items={legend} />}
    </View>
  );
}

const styles = StyleSheet.create({
  // The picture of a card needs a ground of its own.
  card: { gap: 10, paddingHorizontal: 16, paddingVertical: 12, backgroundColor: qel.bg },
  chips: { flexDirection: 'row', gap: 8 },
});
