import type { ComponentProps } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { HIDDEN_FIGURE } from '@/portfolio/figureText';
import { QCheck } from '@/ui/controls/QCheck';
import { FieldRow } from '@/ui/figures/FieldRow';
import { fmtMoney, shownFigure, signColor } from './analysisText';
import { BarsChart } from './charts/BarsChart';
import { seriesHasPlot } from './charts/plot';
import { CHART_SECTION_H, ChartSection, ChartSectionSkeleton } from './ChartSection';
import { DONUT_SECTION_H, DonutSection, DonutSectionSkeleton } from './DonutSection';
import { HistoryRegion } from './HistoryRegion';
import { NewestTradesNote } from './NewestTradesNote';
import { PositionFunding } from './PositionFunding';
import type { HistorySource } from './sums/historySource';
import type { PnlRange } from './sums/pnlRange';
import type { PnlAnalysis } from './usePnlAnalysis';
import { useRangeFunding } from './useRangeFunding';

const PART_NAMES = { week: 'pnl.range7d', month: 'assets.last30d' } as const;

interface FundingAndFeesProps {
  range: PnlRange;
  analysis: Pick<PnlAnalysis, 'from' | 'fees' | 'lacksTrades' | 'sources' | 'loads'>;
  hidden: boolean;
  /** The fees of the trades, too. */
  hasFees: boolean;
  onToggleFees: () => void;
}

/** What the result of the range has cost. */
export function FundingAndFees({
  range,
  analysis,
  hidden,
  hasFees,
  onToggleFees,
}: FundingAndFeesProps) {
  const { t } = useTranslation('qel');
  const { from, fees, lacksTrades, sources } = analysis;
  const funding = useRangeFunding(range, from);
  const loads = { ...analysis.loads, funding: funding.load };
  const money = (source: HistorySource, amount: number, color?: string) =>
    shownFigure(source, fmtMoney(amount), { hidden, color });
  const ofFunding = (name: string) =>
    funding.part ? `${name} · ${t(PART_NAMES[funding.part])}` : name;
  return (
    <View style={styles.tab}>
      <QCheck checked={hasFees} label={t('pnl.showTransactionFee')} onPress={onToggleFees} />
      <View style={styles.rows}>
        <FieldRow
          name={ofFunding(t('pnl.totalFundingFee'))}
          {...money(funding.source, funding.total, signColor(funding.total))}
        />
        <FieldRow
          name={ofFunding(t('pnl.totalReceivedFundingFee'))}
          {...money(funding.source, funding.received)}
        />
        <FieldRow
          name={ofFunding(t('pnl.totalPaidFundingFee'))}
          {...money(funding.source, funding.paid)}
        />
        {hasFees && (
          <>
            <FieldRow
              name={t('pnl.totalVenueFee')}
              {...money(sources.fillTotals, fees.totalPaid - fees.totalBuilderPaid)}
            />
            <FieldRow
              name={t('pnl.totalVorloFee')}
              {...money(sources.fillTotals, fees.totalBuilderPaid)}
            />
            {lacksTrades && <NewestTradesNote />}
          </>
        )}
      </View>
      <FundingCharts funding={funding} nameOf={ofFunding} loads={loads} hidden={hidden} />
      {hasFees && (
        <HistoryRegion
          loads={loads}
          of="fills"
          height={2 * DONUT_SECTION_H}
          skeleton={[0, 1].map((index) => (
            <DonutSectionSkeleton key={index} />
          ))}
        >
          {lacksTrades && <NewestTradesNote />}
          <DonutSection
            title={t('pnl.receivedTransactionFeeAllocation')}
            slices={fees.received}
            isStale={sources.fills === 'stale'}
            hidden={hidden}
          />
          <DonutSection
            title={t('pnl.paidTransactionFeeAllocation')}
            slices={fees.paid}
            isStale={sources.fills === 'stale'}
            hidden={hidden}
          />
        </HistoryRegion>
      )}
      <PositionFunding hidden={hidden} />
    </View>
  );
}

interface FundingChartsProps {
  funding: ReturnType<typeof useRangeFunding>;
  /** With the days that it covers. */
  nameOf: (figure: string) => string;
  loads: ComponentProps<typeof HistoryRegion<'funding'>>['loads'];
  hidden: boolean;
}

function FundingCharts({ funding, nameOf, loads, hidden }: FundingChartsProps) {
  const { t } = useTranslation('qel');
  const days = funding.daily.map(({ dayMs, amount }) => ({ dayMs, value: amount }));
  const last = days.at(-1);
  const isStale = funding.source === 'stale';
  const skeleton = (
    <>
      <ChartSectionSkeleton />
      <DonutSectionSkeleton />
      <DonutSectionSkeleton />
    </>
  );
  return (
    <HistoryRegion
      loads={loads}
      of="funding"
      height={CHART_SECTION_H + 2 * DONUT_SECTION_H}
      skeleton={skeleton}
    >
      <ChartSection
        title={t('pnl.dailyFundingFee')}
        dayMs={last?.dayMs}
        figure={shownFigure(funding.source, fmtMoney(last?.value ?? 0), { hidden })}
        isStale={isStale}
        empty={t('pnl.noData')}
      >
        {seriesHasPlot(days.map(({ value }) => value)) && (
          <BarsChart points={days} fmt={hidden ? () => HIDDEN_FIGURE : undefined} />
        )}
      </ChartSection>
      <DonutSection
        title={nameOf(t('pnl.receivedFundingFeeAllocation'))}
        slices={funding.receivedByCoin}
        isStale={isStale}
        hidden={hidden}
      />
      <DonutSection
        title={nameOf(t('pnl.paidFundingFeeAllocation'))}
        slices={funding.paidByCoin}
        isStale={isStale}
        hidden={hidden}
      />
    </HistoryRegion>
  );
}

const styles = StyleSheet.create({
  tab: { gap: 16 },
  rows: { gap: 8 },
});
