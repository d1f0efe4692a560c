/*
 * Draws the funding card from the venue's history, with the rate in its title and neither chips
 * nor legend.
 */
import { useTranslation } from 'react-i18next';
import { fmtRatePct } from '../plots/axisFormats';
import { fundingPlot } from '../plots/fundingPlot';
import { useFixedDecimals } from '../plots/useFixedDecimals';
import { fundingHeadline } from '../series/pointSeries';
import { useFundingHistory } from '../series/useFundingHistory';
import { SectionCard } from './SectionCard';

interface FundingSectionProps {
  symbol: string;
  /** Per hour, as a fraction, as it stands now. */
  fundingRate?: number;
}

export function FundingSection({ symbol, fundingRate }: FundingSectionProps) {
  const { t } = useTranslation('qel');
  const fixed = useFixedDecimals();
  const { data: rows } = useFundingHistory(symbol);
  // May be null, which the title shows as a dash. A rate of 0.0001 reads as 0.0100%, and the title
  // does not wait for the plot.
  const rate = fundingHeadline(fundingRate, rows);
  return (
    <SectionCard
      title={t('marketData.fundingTitle', { rate: rate === null ? '—' : fmtRatePct(rate, fixed) })}
      plot={rows && fundingPlot(rows, fixed)}
    />
  );
}
