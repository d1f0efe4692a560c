import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { num } from '@/lib/exactDecimal';
import { Touchable } from '@/ui/controls/Touchable';
import { FieldRow } from '@/ui/figures/FieldRow';
import { qel } from '@/ui/tokens';
import { fmtMoney, shownFigure, signColor } from './analysisText';
import { NewestTradesNote } from './NewestTradesNote';
import type { PnlAnalysis } from './usePnlAnalysis';

interface RangeSummaryProps {
  analysis: Pick<PnlAnalysis, 'summary' | 'trades' | 'lacksTrades' | 'sources'>;
  hidden: boolean;
}

/** What the range has brought altogether. */
export function RangeSummary({ analysis, hidden }: RangeSummaryProps) {
  const { t } = useTranslation('qel');
  const [isOpen, setIsOpen] = useState(false);
  const { summary, trades, lacksTrades, sources } = analysis;
  const money = (amount: string, color?: string) =>
    shownFigure(sources.account, fmtMoney(num(amount)), { hidden, color });
  const count = (days: number) => shownFigure(sources.account, String(days), { hidden: false });
  const volume = [...trades.values()].reduce((total, day) => total + day.volume, 0);
  return (
    <View style={styles.rows}>
      <FieldRow name={t('pnl.totalProfit')} {...money(summary.totalProfit)} />
      <FieldRow name={t('pnl.totalLoss')} {...money(summary.totalLoss)} />
      <FieldRow
        name={t('pnl.netProfitLoss')}
        {...money(summary.net, signColor(num(summary.net)))}
      />
      {isOpen && (
        <>
          <FieldRow name={t('pnl.winningDays')} {...count(summary.winningDays)} />
          <FieldRow name={t('pnl.losingDays')} {...count(summary.losingDays)} />
          <FieldRow name={t('pnl.breakevenDays')} {...count(summary.breakevenDays)} />
          <FieldRow
            name={t('pnl.tradingVolume')}
            {...shownFigure(sources.fillTotals, fmtMoney(volume), { hidden })}
          />
          {lacksTrades && <NewestTradesNote />}
        </>
      )}
      <Touchable
        role="button"
        aria-label={t('chart.more')}
        aria-expanded={isOpen}
        onPress={() => setIsOpen(!isOpen)}
        hitSlop={{ top: 8, bottom: 4 }}
        style={styles.more}
      >
        <Ionicons name={isOpen ? 'chevron-up' : 'chevron-down'} size={18} color={qel.sub} />
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  rows: { gap: 8 },
  more: { height: 28, alignItems: 'center', justifyContent: 'center' },
});
