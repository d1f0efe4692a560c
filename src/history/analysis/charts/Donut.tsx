import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle } from 'react-native-svg';
import { HIDDEN_MONEY } from '@/portfolio/figureText';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { fmtMoney } from '../analysisText';
import type { DonutSlice } from '../sums/slices';

/** Of the box without data, and of the skeleton. */
export const PNL_DONUT_FRAME_H = 110;

const SIZE = 150;
const RADIUS = 56;
const AROUND = 2 * Math.PI * RADIUS;
const COLORS = ['#3B82F6', '#F0B90B', '#34A67F', '#D95062', '#8B5CF6', '#F59E0B', '#14B8A6'];
const LEGEND_ROWS = 5;

interface DonutProps {
  slices: readonly DonutSlice[];
  hidden: boolean;
}

/** A ring of parts, with the largest of them by name. */
export function Donut({ slices, hidden }: DonutProps) {
  const { t } = useTranslation('qel');
  const total = sumOf(slices);
  if (total <= 0) {
    return (
      <View style={styles.none}>
        <QText size={12} color={qel.sub}>
          {t('pnl.noData')}
        </QText>
      </View>
    );
  }
  return (
    <View style={styles.donut}>
      <Svg width={SIZE} height={SIZE} aria-hidden>
        {slices.map(({ label, value }, index) => {
          const length = (value / total) * AROUND;
          const start = (sumOf(slices.slice(0, index)) / total) * 360 - 90;
          return (
            <Circle
              key={label}
              cx={SIZE / 2}
              cy={SIZE / 2}
              r={RADIUS}
              strokeWidth={22}
              fill="none"
              stroke={colorOf(index)}
              strokeDasharray={`${length.toFixed(2)} ${(AROUND - length).toFixed(2)}`}
              transform={`rotate(${start} ${SIZE / 2} ${SIZE / 2})`}
            />
          );
        })}
      </Svg>
      <View style={styles.legend}>
        {slices.slice(0, LEGEND_ROWS).map(({ label, value }, index) => (
          <View key={label} style={styles.row}>
            <View style={[styles.swatch, { backgroundColor: colorOf(index) }]} />
            <QText size={11} numberOfLines={1} style={styles.label}>
              {label} {((value / total) * 100).toFixed(2)}%
            </QText>
            <QText size={11} color={qel.sub}>
              {hidden ? HIDDEN_MONEY : fmtMoney(value)}
            </QText>
          </View>
        ))}
      </View>
    </View>
  );
}

const sumOf = (slices: readonly DonutSlice[]): number =>
  slices.reduce((total, { value }) => total + value, 0);

const colorOf = (index: number): string => COLORS[index % COLORS.length]!;

const styles = StyleSheet.create({
  none: {
    height: PNL_DONUT_FRAME_H,
    borderRadius: 8,
    backgroundColor: qel.card,
    alignItems: 'center',
    justifyContent: 'center',
  },
  donut: { alignItems: 'center', gap: 12 },
  legend: { alignSelf: 'stretch', gap: 6 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  swatch: { width: 10, height: 10, borderRadius: 2 },
  label: { flex: 1 },
});
