import { useTranslation } from 'react-i18next';
import { fixedDecimal } from '@/lib/groupedDecimal';
import { HIDDEN_FIGURE } from '@/portfolio/figureText';
import { qel } from '@/ui/tokens';
import { fmtMoney, fmtShare, shownFigure, signColor, UNKNOWN } from './analysisText';
import { BarsChart } from './charts/BarsChart';
import { LineChart } from './charts/LineChart';
import { seriesHasPlot } from './charts/plot';
import { CHART_SECTION_H, ChartSection, ChartSectionSkeleton } from './ChartSection';
import { HistoryRegion } from './HistoryRegion';
import type { PnlAnalysis } from './usePnlAnalysis';

interface OverviewProps {
  analysis: Pick<PnlAnalysis, 'points' | 'sources' | 'loads'>;
  hidden: boolean;
}

const MONEY = { write: fmtMoney, colorOf: signColor };
const PERCENT = {
  write: fmtShare,
  colorOf: signColor,
  fmt: (value: number) => `${fixedDecimal(value, 2)}%`,
};

/** The days of the range as charts. */
export function Overview({ analysis, hidden }: OverviewProps) {
  const { t } = useTranslation('qel');
  const shown = { analysis, hidden };
  const skeleton = [0, 1, 2, 3].map((index) => <ChartSectionSkeleton key={index} />);
  return (
    <HistoryRegion
      loads={analysis.loads}
      of="account"
      height={4 * CHART_SECTION_H}
      skeleton={skeleton}
    >
      <DayChart {...shown} {...MONEY} title={t('pnl.dailyPnl')} figure="pnl" hasBars />
      <DayChart {...shown} {...MONEY} title={t('pnl.cumulativePnl')} figure="cum" />
      <DayChart {...shown} {...PERCENT} title={t('pnl.cumulativePnlPct')} figure="cumPct" />
      <DayChart
        {...shown}
        {...MONEY}
        title={t('pnl.assetValue')}
        figure="accValue"
        colorOf={() => qel.up}
        lineColor={qel.accent}
      />
    </HistoryRegion>
  );
}

interface DayChartProps extends OverviewProps {
  title: string;
  figure: 'pnl' | 'cum' | 'cumPct' | 'accValue';
  /** Of the last day's figure. */
  write: (value: number) => string;
  colorOf: (value: number) => string;
  /** Writes the labels of the axis. */
  fmt?: (value: number) => string;
  hasBars?: boolean;
  lineColor?: string;
}

function DayChart({
  analysis: { points, sources },
  hidden,
  title,
  figure,
  write,
  colorOf,
  fmt,
  hasBars = false,
  lineColor,
}: DayChartProps) {
  const { t } = useTranslation('qel');
  const last = points.at(-1);
  const value = last?.[figure] ?? null;
  const series = points.map((point) => ({ dayMs: point.dayMs, value: point[figure] ?? 0 }));
  // The axis would tell what the figures hide.
  const axis = { points: series, fmt: hidden ? () => HIDDEN_FIGURE : fmt };
  return (
    <ChartSection
      title={title}
      dayMs={last?.dayMs}
      figure={
        value === null
          ? { value: UNKNOWN, color: qel.sub }
          : shownFigure(sources.account, write(value), { hidden, color: colorOf(value) })
      }
      isStale={sources.account === 'stale'}
      empty={t(last ? 'pnl.noData' : 'pnl.noHistoryInRange')}
    >
      {seriesHasPlot(series.map((point) => point.value)) &&
        (hasBars ? <BarsChart {...axis} /> : <LineChart {...axis} color={lineColor} />)}
    </ChartSection>
  );
}
