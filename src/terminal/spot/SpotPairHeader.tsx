import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { LivePairChange } from '@/markets/rows/LivePairChange';
import { spotPairName, type SpotMarket } from '@/spot/pairs/spotMarkets';
import { Tag } from '@/ui/figures/Tag';
import { QText } from '@/ui/QText';

export function SpotPairHeader({ market }: { market: SpotMarket }) {
  const { t } = useTranslation('qel');
  return (
    <View style={styles.header}>
      <View role="heading" aria-label={spotPairName(market)} style={styles.pair}>
        <QText size={19} weight="semi" numberOfLines={1} style={styles.name}>
          {spotPairName(market)}
        </QText>
        <Tag text={t('markets.segSpot')} />
      </View>
      <LivePairChange coin={market.wireCoin} fallback={market.change24hPct} />
    </View>
  );
}

const styles = StyleSheet.create({
  header: { height: 54, justifyContent: 'center' },
  pair: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { flexShrink: 1 },
});
