import { useTranslation } from 'react-i18next';
import { fmtCompactUsd } from '@/lib/numberFormat';
import { fmtQty } from '@/lib/priceFormat';
import { spotPairName, type SpotMarket } from '@/spot/pairs/spotMarkets';
import { InfoRow } from '../figures/InfoRow';
import { priceText } from '../figures/priceText';
import { useSpotFigures } from './useSpotFigures';

/** What there is to know about a pair and its coin beside the price. */
export function SpotFacts({ market }: { market: SpotMarket }) {
  const { t } = useTranslation('qel');
  const { mark, volume, supply, decimals } = useSpotFigures(market);
  const pair = spotPairName(market);
  return (
    <>
      <InfoRow k={t('markets.infoMarket')} v={t('markets.pairSpot', { pair })} />
      <InfoRow k={t('markets.spotToken')} v={market.l1Name} />
      <InfoRow k={t('spotTrade.fullName')} v={market.fullName || '—'} />
      <InfoRow k={t('markets.markPrice')} v={mark > 0 ? `$${priceText(mark, decimals)}` : '—'} />
      <InfoRow k={t('markets.volume24h')} v={fmtCompactUsd(volume)} />
      {supply !== undefined && (
        <InfoRow
          k={t('spotTrade.circulatingSupply')}
          v={`${fmtQty(supply)} ${market.displayName}`}
        />
      )}
    </>
  );
}
