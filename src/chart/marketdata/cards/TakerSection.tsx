/*
 * Shows the taker buy and sell volume of one symbol as a section card. The chosen interval goes
 * both to the query and to `takerPlot`, so the slots of the chart fit the points that were asked
 * for.
 */
import { useTranslation } from 'react-i18next';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { takerPlot } from '../plots/takerPlot';
import { useFixedDecimals } from '../plots/useFixedDecimals';
import { useMarketDataPrefs } from '../series/marketDataPrefs';
import { useMarketDataSeries } from '../series/useMarketDataSeries';
import { IntervalChip } from './IntervalChip';
import { SectionCard } from './SectionCard';

interface TakerSectionProps {
  symbol: string;
  /**
   * Without it the axis labels start from three decimals.
   */
  szDecimals?: number;
}

export function TakerSection({ symbol, szDecimals }: TakerSectionProps) {
  const { t } = useTranslation('qel');
  const fixed = useFixedDecimals();
  const interval = useMarketDataPrefs(({ intervals }) => intervals.taker);
  // Null hides the whole section. Undefined is handed on to the card as the plot, and a list
  // becomes a plot, or null where it holds too little to draw.
  const { data: points } = useMarketDataSeries(symbol, 'taker', interval);
  // Switched off since the app was last told what is offered.
  if (points === null) return null;
  const title = t('marketData.takerVolume');
  return (
    <SectionCard
      title={title}
      explanation={
        <>
          <Heading>{t('marketData.explainTakerBuyHead')}</Heading>
          {`\n${t('marketData.explainTakerBuyBody')}\n\n`}
          <Heading>{t('marketData.explainTakerSellHead')}</Heading>
          {`\n${t('marketData.explainTakerSellBody')}`}
        </>
      }
      chips={<IntervalChip title={title} metric="taker" />}
      plot={points && takerPlot(points, interval, szDecimals, fixed)}
      legend={[
        { kind: 'swatch', color: qel.up, label: t('marketData.legendTakerBuy') },
        { kind: 'swatch', color: qel.down, label: t('marketData.legendTakerSell') },
      ]}
    />
  );
}

/**
 * Stands between bare strings, whose line breaks set the headings apart from the bodies.
 */
const Heading = ({ children }: { children: string }) => (
  <QText size={15} weight="semi">
    {children}
  </QText>
);
