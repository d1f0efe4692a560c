import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { PairTitle } from '@/markets/picker/PairTitle';
import { LivePairChange } from '@/markets/rows/LivePairChange';
import type { ShownMarketFacts } from '@/markets/useShownMarket';
import { UsMarketBadge } from '@/markets/usSession/UsMarketBadge';
import { Touchable } from '@/ui/controls/Touchable';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { qel } from '@/ui/tokens';

interface PairHeaderProps {
  market: ShownMarketFacts;
  pickerAsks?: number;
  onSelectSymbol: (symbol: string) => void;
}

export function PairHeader({ market, pickerAsks, onSelectSymbol }: PairHeaderProps) {
  const { t } = useTranslation('qel');
  const { symbol, coin, change24hPct } = market;
  return (
    <View style={styles.header}>
      <View style={styles.pair}>
        <PairTitle symbol={symbol} size={19} pickerAsks={pickerAsks} onSelect={onSelectSymbol} />
        <View style={styles.facts}>
          <LivePairChange coin={coin} fallback={change24hPct} />
          <UsMarketBadge symbol={symbol} />
        </View>
      </View>
      <Touchable
        role="button"
        aria-label={t('terminal.chart')}
        hitSlop={12}
        onPress={() => pushGuarded(`/qelmarket/${symbol}`)}
      >
        <Ionicons name="stats-chart" size={20} color={qel.sub} />
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  header: { height: 54, flexDirection: 'row', alignItems: 'center', gap: 12 },
  pair: { flex: 1, minWidth: 0 },
  facts: { flexDirection: 'row', alignItems: 'center', gap: 6 },
});
