import { useTranslation } from 'react-i18next';
import { pairLabel, splitSymbol } from '@/lib/priceFormat';
import { DexTag } from '@/ui/DexTag';
import { Tag } from '@/ui/figures/Tag';
import { useRouteParams } from '@/ui/frame/useRouteParams';
import { UnavailableMarket } from './frame/UnavailableMarket';
import { MarketRoom } from './MarketRoom';
import { useIsDelisted } from './useIsDelisted';

/** The page of one perpetual market, as a link names it. */
export function QelMarketDetail() {
  const { t } = useTranslation('qel');
  const { symbol: asked, seg, prec, tab } = useRouteParams();
  const symbol = asked || 'BTC';
  if (useIsDelisted(symbol)) {
    const { dex } = splitSymbol(symbol);
    const pair = pairLabel(symbol);
    return (
      <UnavailableMarket
        title={pair}
        name={t('markets.pairPerp', { pair })}
        tags={
          <>
            <Tag text={t('markets.perp')} />
            {dex && <DexTag dex={dex} />}
          </>
        }
      />
    );
  }
  return <MarketRoom symbol={symbol} seg={seg} prec={prec} tab={tab} />;
}
