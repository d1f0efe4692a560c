import { useTranslation } from 'react-i18next';
import { fmtCompact } from '@/lib/numberFormat';
import { spotPairName, type SpotMarket } from '@/spot/pairs/spotMarkets';
import { KV } from '@/ui/figures/KV';
import { PriceBlock } from '../figures/PriceBlock';
import { priceText } from '../figures/priceText';
import { useSpotFigures } from './useSpotFigures';

export function SpotPrice({ market }: { market: SpotMarket }) {
  const { t } = useTranslation('qel');
  const { price, mark, change, volume, decimals } = useSpotFigures(market);
  const text = priceText(price, decimals);
  return (
    <PriceBlock
      label={t('markets.lastPrice')}
      price={text}
      dollars={price > 0 ? `$${text}` : undefined}
      change={change}
      mark={priceText(mark, decimals)}
    >
      <KV k={t('markets.vol24hUsdc')} v={fmtCompact(volume)} />
      <KV k={t('markets.infoMarket')} v={t('markets.pairSpot', { pair: spotPairName(market) })} />
      <KV k={t('markets.spotToken')} v={market.l1Name} />
    </PriceBlock>
  );
}
