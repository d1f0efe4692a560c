import { useTranslation } from 'react-i18next';
import { fmtCompactUsd } from '@/lib/numberFormat';
import { fmtPriceUsd, pairLabel, splitSymbol } from '@/lib/priceFormat';
import { useShownMarket } from '@/markets/useShownMarket';
import { InfoRow } from './InfoRow';
import { usePerpFigures } from './usePerpFigures';

/** What there is to know about a market beside its price. */
export function PerpFacts({ symbol }: { symbol: string }) {
  const { t } = useTranslation('qel');
  const { dex } = splitSymbol(symbol);
  const { maxLeverage } = useShownMarket(symbol);
  const { funding, openInterest, volume, mark, index } = usePerpFigures(symbol);
  const usd = (price: number) => (price > 0 ? fmtPriceUsd(price) : '—');
  return (
    <>
      <InfoRow k={t('markets.infoMarket')} v={t('markets.pairPerp', { pair: pairLabel(symbol) })} />
      {dex && <InfoRow k={t('markets.infoDeployer')} v={t('markets.deployerValue', { dex })} />}
      <InfoRow k={t('markets.maxLeverage')} v={maxLeverage ? `${maxLeverage}x` : '—'} />
      <InfoRow
        k={t('markets.fundingRate')}
        v={funding === undefined ? '—' : `${(funding * 100).toFixed(4)}% / 1h`}
      />
      <InfoRow k={t('markets.openInterest')} v={fmtCompactUsd(openInterest)} />
      <InfoRow k={t('markets.volume24h')} v={fmtCompactUsd(volume)} />
      <InfoRow k={t('markets.markPrice')} v={usd(mark)} />
      <InfoRow k={t('markets.indexPrice')} v={usd(index)} />
    </>
  );
}
