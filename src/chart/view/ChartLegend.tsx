import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, View } from 'react-native';
import { createStore, useStore } from 'zustand';
import { fmtPrice } from '@/lib/priceFormat';
import { QText } from '@/ui/QText';
import { TextSizeCap } from '@/ui/textSize';
import { qel } from '@/ui/tokens';
import type { ChartModel } from '../model/chartModel';
import type { MainIndicator, SubIndicator } from '../model/mainStudies';
import { toneColor } from '../model/subPane';

const LEGEND_MIN_HEIGHT_PX = 18;
const LEGEND_HEIGHT_MEMORY_CAP = 200;

/** By coin and indicators: how high their legend has been. */
const legendHeights = createStore<Record<string, number>>(() => ({}));

function rememberHeight(key: string, height: number) {
  const heights = legendHeights.getState();
  if (height <= (heights[key] ?? LEGEND_MIN_HEIGHT_PX)) return;
  const isFull = !(key in heights) && Object.keys(heights).length >= LEGEND_HEIGHT_MEMORY_CAP;
  legendHeights.setState({ ...(isFull ? {} : heights), [key]: height }, true);
}

/** It never gets lower again: the chart must not jump under the finger, or while another loads. */
const useLegendHeight = (key: string): number =>
  useStore(legendHeights, (heights) => heights[key] ?? LEGEND_MIN_HEIGHT_PX);

interface LegendProps {
  /** Null while there is nothing to name. */
  model: ChartModel | null;
  mainInds: readonly MainIndicator[];
  /** Of the candle, among those in view. */
  index: number;
  decimals: number;
}

interface ChartLegendProps extends LegendProps {
  /** What its height is remembered by. */
  heightKey: string;
}

/** The indicators over the price, with their values at one candle. */
export function ChartLegend({ heightKey, ...legend }: ChartLegendProps) {
  const minHeight = useLegendHeight(heightKey);
  return (
    <View
      // Measured anew: another choice of indicators may take as many lines.
      key={heightKey}
      onLayout={({ nativeEvent }) => {
        if (legend.model) rememberHeight(heightKey, nativeEvent.layout.height);
      }}
      style={[styles.legend, { minHeight }]}
    >
      <Entries {...legend} />
    </View>
  );
}

/** The same on one line that can be drawn sideways: a sheet has no room for more. */
export const ChartLegendLine = (legend: LegendProps) => (
  <ScrollView
    horizontal
    showsHorizontalScrollIndicator={false}
    style={styles.line}
    contentContainerStyle={styles.lineEntries}
  >
    <Entries {...legend} />
  </ScrollView>
);

function Entries({ model, mainInds, index, decimals }: LegendProps) {
  const { t } = useTranslation('qel');
  if (!model) return null;
  const trend = model.trends[index];
  const x = model.xAt(index);
  const dot = model.dotPts.find((point) => Math.abs(point.x - x) < 0.5);
  return (
    <>
      {model.legendTitle !== '' && <Entry color={qel.sub} text={model.legendTitle} />}
      {model.overlayLines.map(({ label, color, series }) => {
        const value = series[index] ?? null;
        const text = value === null ? '—' : fmtPrice(value, decimals);
        return <Entry key={label} color={color} text={`${label}: ${text}`} />;
      })}
      {mainInds.includes('SAR') && (
        <Entry
          color={dot?.color ?? qel.sub}
          text={dot ? fmtPrice(model.priceAt(dot.y), decimals) : '—'}
        />
      )}
      {mainInds.includes('SUPER') && (
        <Entry
          color={trend ? toneColor(trend === 1) : qel.sub}
          text={trend ? t(trend === 1 ? 'hero.bullish' : 'hero.bearish') : '—'}
        />
      )}
    </>
  );
}

interface SubLegendProps {
  model: ChartModel;
  subInd: SubIndicator;
  index: number;
}

export function SubLegend({ model, subInd, index }: SubLegendProps) {
  return (
    <View style={[styles.subLegend, { top: model.subTop + 2 }]}>
      <TextSizeCap value={1}>
        {subInd === 'MACD' && <Entry size={10} color={qel.sub} text="MACD(12,26,9)" />}
        {model.subSeries.map(({ label, series, color, fmt }) => (
          <Entry
            key={label}
            size={10}
            color={color}
            text={`${label}: ${fmt(series[index] ?? null)}`}
          />
        ))}
      </TextSizeCap>
    </View>
  );
}

function Entry({ color, text, size = 11 }: { color: string; text: string; size?: number }) {
  return (
    <QText size={size} color={color} numberOfLines={1}>
      {text}
    </QText>
  );
}

const row = { flexDirection: 'row', flexWrap: 'wrap', columnGap: 10 } as const;

const styles = StyleSheet.create({
  legend: { ...row, paddingHorizontal: 16, paddingBottom: 2 },
  line: { flexGrow: 0, height: LEGEND_MIN_HEIGHT_PX },
  lineEntries: { columnGap: 10, paddingHorizontal: 16 },
  // A second line would lie on the bars, and one of larger texts leaves the page.
  subLegend: {
    flexDirection: 'row',
    columnGap: 8,
    position: 'absolute',
    left: 16,
    right: 0,
  },
});
