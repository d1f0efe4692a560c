import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { num } from '@/lib/exactDecimal';
import type { PeriodResult } from '@/portfolio/periods/periodResult';
import { QText } from '@/ui/QText';
import { TextSizeCap } from '@/ui/textSize';
import { qel } from '@/ui/tokens';
import { fmtMoney, fmtShare, signColor, UNKNOWN } from './analysisText';
import type { HistorySource } from './sums/historySource';
import type { PnlAnalysis } from './usePnlAnalysis';

interface PeriodCellsProps {
  periods: PnlAnalysis['periods'];
  source: HistorySource;
  hidden: boolean;
}

/** A week, a month and the whole life beside each other. */
export function PeriodCells({ periods, ...shown }: PeriodCellsProps) {
  const { t } = useTranslation('qel');
  return (
    <View style={styles.row}>
      {/* Larger, an amount of six digits would break in its middle. */}
      <TextSizeCap value={1}>
        <PeriodCell label={t('pnl.sevenDayPnl')} result={periods.week} {...shown} />
        <PeriodCell label={t('pnl.thirtyDayPnl')} result={periods.month} {...shown} />
        <PeriodCell label={t('pnl.lifetimePnl')} result={periods.allTime} {...shown} />
      </TextSizeCap>
    </View>
  );
}

interface PeriodCellProps extends Pick<PeriodCellsProps, 'source' | 'hidden'> {
  label: string;
  result: PeriodResult | null;
}

function PeriodCell({ label, result, source, hidden }: PeriodCellProps) {
  const shown = hidden ? null : result;
  const money = shown && fmtMoney(num(shown.pnl));
  const share = shown && shown.pct !== null ? fmtShare(shown.pct) : null;
  const color = shown && source === 'live' ? signColor(shown.pct ?? num(shown.pnl)) : qel.sub;
  return (
    <View style={styles.cell}>
      <QText size={11} color={qel.sub} numberOfLines={1}>
        {label}
      </QText>
      <QText size={13} weight="med" color={color}>
        {share ?? money ?? UNKNOWN}
      </QText>
      {share !== null && (
        <QText size={11} color={color}>
          {money}
        </QText>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8 },
  cell: { flex: 1, gap: 2 },
});
