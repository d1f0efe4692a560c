import { useTranslation } from 'react-i18next';
import { fmtFunding } from '@/lib/numberFormat';
import { useFundingCountdownText } from '@/trade/book/useFundingCountdownText';
import { KV } from '@/ui/figures/KV';
import { TextSizeCap } from '@/ui/textSize';

/** The funding rate and the time left to it. This line alone is drawn anew each second. */
export function FundingStat({ rate }: { rate: number | undefined }) {
  const { t } = useTranslation('qel');
  const countdown = useFundingCountdownText();
  return (
    // The longest of its column: any larger, it would leave no room for its name.
    <TextSizeCap value={1}>
      <KV
        k={t('markets.funding')}
        v={rate === undefined ? '—' : `${fmtFunding(rate)} / ${countdown}`}
      />
    </TextSizeCap>
  );
}
