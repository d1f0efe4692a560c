import { useRouter } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { spotFavoriteKey, spotPairName, type SpotMarket } from '@/spot/pairs/spotMarkets';
import { useSpotMarkets } from '@/spot/pairs/useSpotMarkets';
import { SpotPairTitle } from '@/spot/picker/SpotPairTitle';
import { Tag } from '@/ui/figures/Tag';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { HeaderPrice } from '../figures/HeaderPrice';
import { priceText } from '../figures/priceText';
import { PageHeader } from '../frame/PageHeader';
import { useSpotFigures } from './useSpotFigures';

interface SpotHeaderProps {
  index: number;
  /** Undefined while the list of pairs loads. */
  market?: SpotMarket;
  /** The large price is out of sight. */
  showsPrice?: boolean;
}

export function SpotHeader({ index, market, showsPrice = false }: SpotHeaderProps) {
  const { t } = useTranslation('qel');
  const title = market ? spotPairName(market) : `#${index}`;
  return (
    <PageHeader watchKey={spotFavoriteKey(index)} name={title}>
      {market ? (
        <Title market={market} />
      ) : (
        <View role="heading" aria-label={title} style={styles.title}>
          <QText size={17} weight="semi" numberOfLines={1} style={styles.name}>
            {title}
          </QText>
          <Tag text={t('markets.segSpot')} />
        </View>
      )}
      {market && (showsPrice ? <Price market={market} /> : <TokenName market={market} />)}
    </PageHeader>
  );
}

function Title({ market }: { market: SpotMarket }) {
  const router = useRouter();
  const { data: markets = [market] } = useSpotMarkets(true);
  return (
    <SpotPairTitle
      market={market}
      markets={markets}
      onSelect={(index) => router.setParams({ index: String(index) })}
    />
  );
}

function Price({ market }: { market: SpotMarket }) {
  const { price, decimals, change } = useSpotFigures(market);
  return <HeaderPrice price={priceText(price, decimals)} change={change} />;
}

/** A coin that the app calls by another name than the venue shows both. */
function TokenName({ market: { displayName, l1Name, fullName } }: { market: SpotMarket }) {
  const { t } = useTranslation('qel');
  const renamed = [`${t('markets.spotToken')}: ${l1Name}`, fullName].filter(Boolean).join(' · ');
  return (
    <QText size={12} color={qel.sub} numberOfLines={1}>
      {displayName === l1Name ? fullName || l1Name : renamed}
    </QText>
  );
}

const styles = StyleSheet.create({
  title: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { flexShrink: 1 },
});
