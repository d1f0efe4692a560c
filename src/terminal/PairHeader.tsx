import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';
import { fmtPct } from '@/lib/numberFormat';
import { PairTitle } from '@/markets/picker/PairTitle';
import type { ShownMarketFacts } from '@/markets/useShownMarket';
import { Touchable } from '@/ui/controls/Touchable';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { useHlAssetCtx } from '@/venue/prices/useHlAssetCtx';

interface PairHeaderProps {
  market: ShownMarketFacts;
  pickerAsks?: number;
  onSelectSymbol: (symbol: string) => void;
}

export function PairHeader({ market, pickerAsks, onSelectSymbol }: PairHeaderProps) {
  const { symbol, coin, change24hPct } = market;
  return (
    <View style={styles.header}>
      <View style={styles.pair}>
        <PairTitle symbol={symbol} size={19} pickerAsks={pickerAsks} onSelect={onSelectSymbol} />
        <LivePairChange coin={coin} fallback={change24hPct} />
      </View>
      <Touchable
        role="button"
        aria-label="Chart"
        hitSlop={12}
        onPress={() => pushGuarded(`/qelmarket/${symbol}`)}
      >
        <Ionicons name="stats-chart" size={20} color={qel.sub} />
      </Touchable>
    </View>
  );
}

/** The change in 24 hours, in percent. It alone is drawn again with each price. */
function LivePairChange({ coin, fallback }: { coin: string; fallback?: number }) {
  const ctx = useHlAssetCtx(coin);
  const change =
    ctx && ctx.prevDayPx > 0 ? ((ctx.markPx - ctx.prevDayPx) / ctx.prevDayPx) * 100 : fallback;
  const color = change === undefined ? qel.sub : change >= 0 ? qel.up : qel.down;
  return (
    <QText size={12} weight="med" color={color}>
      {fmtPct(change)}
    </QText>
  );
}

const styles = StyleSheet.create({
  header: { height: 54, flexDirection: 'row', alignItems: 'center', gap: 12 },
  pair: { flex: 1, minWidth: 0 },
});
