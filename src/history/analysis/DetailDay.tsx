import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { FieldRow } from '@/ui/figures/FieldRow';
import { Skel } from '@/ui/loading/Skel';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { fmtAmount, fmtDays, fmtMoney, fmtShare, shownFigure, signColor } from './analysisText';
import type { DayPoint } from './sums/dayPoints';
import type { HistorySource } from './sums/historySource';

interface DetailDayProps {
  day: DayPoint;
  /** These are null where the venue no longer tells. */
  volume: number | null;
  transfer: number | null;
  sources: Record<'account' | 'fillTotals' | 'ledger', HistorySource>;
  hidden: boolean;
}

/** What one day has brought, and what was moved on it. */
export function DetailDay({ day, volume, transfer, sources, hidden }: DetailDayProps) {
  const { t } = useTranslation('qel');
  const { account, fillTotals, ledger } = sources;
  const profit = (amount: number) =>
    shownFigure(account, fmtMoney(amount), { hidden, color: signColor(amount) });
  const name = fmtDays(day);
  return (
    <View role="group" aria-label={name} style={styles.day}>
      <QText size={13} weight="semi">
        {name}
      </QText>
      <FieldRow name={t('pnl.dailyPnl')} {...profit(day.pnl)} />
      <FieldRow name={t('pnl.cumulativePnl')} {...profit(day.cum)} />
      <FieldRow
        name={t('pnl.cumulativePnlPct')}
        {...shownFigure(account, fmtShare(day.cumPct), { hidden: hidden && day.cumPct !== null })}
      />
      <FieldRow
        name={t('pnl.netTransfer')}
        {...shownFigure(transfer === null ? 'partial' : ledger, fmtMoney(transfer ?? 0), {
          hidden,
        })}
      />
      <FieldRow
        name={t('pnl.tradingVolume')}
        {...shownFigure(volume === null ? 'partial' : fillTotals, fmtAmount(volume ?? 0), {
          hidden,
        })}
      />
    </View>
  );
}

export const DetailDaySkeleton = () => (
  <View style={styles.day}>
    <Skel.Text width={80} size={13} />
    {[96, 104, 56, 88, 72].map((width, index) => (
      <View key={index} style={styles.line}>
        <Skel.Text width={100} size={12} />
        <Skel.Text width={width} size={12} />
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  day: { gap: 8, paddingVertical: 14, borderBottomWidth: 1, borderBottomColor: qel.line },
  line: { flexDirection: 'row', justifyContent: 'space-between' },
});
