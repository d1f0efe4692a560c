import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { LivePairChange } from '@/markets/rows/LivePairChange';
import { openSpotPair } from '@/spot/pairs/openSpotPair';
import type { SpotMarket } from '@/spot/pairs/spotMarkets';
import { SpotPairTitle } from '@/spot/picker/SpotPairTitle';
import { Touchable } from '@/ui/controls/Touchable';
import { qel } from '@/ui/tokens';

interface SpotPairHeaderProps {
  market: SpotMarket;
  markets: readonly SpotMarket[];
  onSelect: (index: number) => void;
}

export function SpotPairHeader({ market, markets, onSelect }: SpotPairHeaderProps) {
  const { t } = useTranslation('qel');
  return (
    <View style={styles.header}>
      <View style={styles.names}>
        <SpotPairTitle market={market} markets={markets} size={19} onSelect={onSelect} />
        <LivePairChange coin={market.wireCoin} fallback={market.change24hPct} />
      </View>
      <Touchable
        role="button"
        aria-label={t('terminal.chart')}
        hitSlop={12}
        onPress={() => openSpotPair(market.index)}
      >
        <Ionicons name="stats-chart" size={20} color={qel.sub} />
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  header: { height: 54, flexDirection: 'row', alignItems: 'center', gap: 12 },
  names: { flex: 1, minWidth: 0 },
});
