import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { fmtPct } from '@/lib/numberFormat';
import { PAIR_DAILY_BARS } from '@/spot/pairs/dailyCandles';
import type { SpotMarket } from '@/spot/pairs/spotMarkets';
import { changeColor } from '@/ui/changeColor';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { SECONDARY_CANDLE_READ } from '@/venue/candles/candleSeries';
import { useHlCandles } from '@/venue/candles/useHlCandles';
import { performance, PERIODS } from './performance';
import { useSpotFigures } from './useSpotFigures';

/** What the pair has gained or lost, from today back to a year ago. */
export function PerformanceRow({ market }: { market: SpotMarket }) {
  const { t } = useTranslation('qel');
  const { change } = useSpotFigures(market);
  const { candles } = useHlCandles(market.wireCoin, '1D', PAIR_DAILY_BARS, SECONDARY_CANDLE_READ);
  const closes = candles.map(({ close }) => close);
  return (
    <View style={styles.row}>
      <Period label={t('markets.today')} change={change} />
      {PERIODS.map(({ label, days }) => (
        <Period key={label} label={t(label)} change={performance(closes, days)} />
      ))}
    </View>
  );
}

function Period({ label, change }: { label: string; change: number | undefined }) {
  return (
    <View style={styles.period}>
      <QText size={10} color={qel.sub} numberOfLines={1}>
        {label}
      </QText>
      <QText
        size={11}
        weight="med"
        color={changeColor(change, qel.muted)}
        numberOfLines={1}
        adjustsFontSizeToFit
      >
        {fmtPct(change)}
      </QText>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 4, paddingHorizontal: 16, paddingVertical: 10 },
  period: { flex: 1, minWidth: 0, alignItems: 'center', gap: 3 },
});
