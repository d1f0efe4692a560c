import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { preloadChart } from '@/chart/intervals/preloadChart';
import { pairLabel, splitSymbol } from '@/lib/priceFormat';
import { PairTitle } from '@/markets/picker/PairTitle';
import { useMarket } from '@/markets/useMarket';
import { StarButton } from '@/markets/watchlist/StarButton';
import { PriceAlertBell } from '@/notifications/priceAlerts/PriceAlertBell';
import { BackButton } from '@/ui/frame/BackButton';
import { useGoBack } from '@/ui/frame/useGoBack';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { HeaderPrice } from './figures/HeaderPrice';
import { priceText } from './figures/priceText';
import { usePerpFigures } from './figures/usePerpFigures';

interface MarketHeaderProps {
  symbol: string;
  /** The large price is out of sight. */
  showsPrice: boolean;
}

export function MarketHeader({ symbol, showsPrice }: MarketHeaderProps) {
  const router = useRouter();
  return (
    <View style={styles.header}>
      <BackButton onPress={useGoBack('/qhome')} />
      <View style={styles.titles}>
        <PairTitle
          symbol={symbol}
          onSelect={(chosen) => router.setParams({ symbol: chosen })}
          onAhead={preloadChart}
        />
        {showsPrice ? <Price symbol={symbol} /> : <Name symbol={symbol} />}
      </View>
      <StarButton watchKey={symbol} name={pairLabel(symbol)} size={22} hitSlop={10} />
      <PriceAlertBell symbol={symbol} />
    </View>
  );
}

function Price({ symbol }: { symbol: string }) {
  const { last, decimals, change } = usePerpFigures(symbol);
  return <HeaderPrice price={priceText(last, decimals)} change={change} />;
}

function Name({ symbol }: { symbol: string }) {
  const { data: market } = useMarket(symbol);
  return (
    <QText size={12} color={qel.sub} numberOfLines={1}>
      {splitSymbol(market?.name || symbol).base}
    </QText>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 14, paddingHorizontal: 16 },
  titles: { flex: 1, minWidth: 0, marginLeft: -8 },
});
