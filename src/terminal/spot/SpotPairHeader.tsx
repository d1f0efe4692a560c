import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { LivePairChange } from '@/markets/rows/LivePairChange';
import { openSpotPair } from '@/spot/pairs/openSpotPair';
import { spotPairName, type SpotMarket } from '@/spot/pairs/spotMarkets';
import { Touchable } from '@/ui/controls/Touchable';
import { Tag } from '@/ui/figures/Tag';
import { isBuilt } from '@/ui/frame/isBuilt';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

export function SpotPairHeader({ market }: { market: SpotMarket }) {
  const { t } = useTranslation('qel');
  return (
    <View style={styles.header}>
      <View style={styles.names}>
        <View role="heading" aria-label={spotPairName(market)} style={styles.pair}>
          <QText size={19} weight="semi" numberOfLines={1} style={styles.name}>
            {spotPairName(market)}
          </QText>
          <Tag text={t('markets.segSpot')} />
        </View>
        <LivePairChange coin={market.wireCoin} fallback={market.change24hPct} />
      </View>
      {isBuilt(`/qelspot/${market.index}`) && (
        <Touchable
          role="button"
          aria-label="Chart"
          hitSlop={12}
          onPress={() => openSpotPair(market.index)}
        >
          <Ionicons name="stats-chart" size={20} color={qel.sub} />
        </Touchable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  header: { height: 54, flexDirection: 'row', alignItems: 'center', gap: 12 },
  names: { flex: 1, minWidth: 0 },
  pair: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { flexShrink: 1 },
});
