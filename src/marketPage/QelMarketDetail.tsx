import { useLocalSearchParams } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { pairLabel, splitSymbol } from '@/lib/priceFormat';
import { DexTag } from '@/ui/DexTag';
import { Tag } from '@/ui/figures/Tag';
import { UnavailableMarket } from './frame/UnavailableMarket';
import { MarketRoom } from './MarketRoom';
import { useIsDelisted } from './useIsDelisted';

type Param = string | string[];
type Link = { symbol?: Param; seg?: Param; prec?: Param; tab?: Param };

/** The page of one perpetual market, as a link names it. */
export function QelMarketDetail() {
  const { t } = useTranslation('qel');
  const link = useLocalSearchParams<Link>();
  const symbol = first(link.symbol) || 'BTC';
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
  return (
    <MarketRoom
      symbol={symbol}
      seg={first(link.seg)}
      prec={first(link.prec)}
      tab={first(link.tab)}
    />
  );
}

const first = (param: Param | undefined): string | undefined =>
  Array.isArray(param) ? param[0] : param;
