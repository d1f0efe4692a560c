import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { preloadChart } from '@/chart/intervals/preloadChart';
import { pairLabel, splitSymbol } from '@/lib/priceFormat';
import { PairTitle } from '@/markets/picker/PairTitle';
import { useMarket } from '@/markets/useMarket';
import { UsMarketBadge } from '@/markets/usSession/UsMarketBadge';
import { PriceAlertBell } from '@/notifications/priceAlerts/PriceAlertBell';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { HeaderPrice } from './figures/HeaderPrice';
import { priceText } from './figures/priceText';
import { usePerpFigures } from './figures/usePerpFigures';
import { PageHeader } from './frame/PageHeader';

interface MarketHeaderProps {
  symbol: string;
  /** The large price is out of sight. */
  showsPrice: boolean;
}

export function MarketHeader({ symbol, showsPrice }: MarketHeaderProps) {
  const router = useRouter();
  return (
    <PageHeader
      watchKey={symbol}
      name={pairLabel(symbol)}
      right={<PriceAlertBell symbol={symbol} />}
    >
      <PairTitle
        symbol={symbol}
        onSelect={(chosen) => router.setParams({ symbol: chosen })}
        onAhead={preloadChart}
      />
      <View style={styles.about}>
        {showsPrice ? <Price symbol={symbol} /> : <Name symbol={symbol} />}
        <UsMarketBadge symbol={symbol} />
      </View>
    </PageHeader>
  );
}

function Price({ symbol }: { symbol: string }) {
  const { last, decimals, change } = usePerpFigures(symbol);
  return <HeaderPrice price={priceText(last, decimals)} change={change} />;
}

function Name({ symbol }: { symbol: string }) {
  const { data: market } = useMarket(symbol);
  return (
    <QText size={12} color={qel.sub} numberOfLines={1} style={styles.name}>
      {splitSymbol(market?.name || symbol).base}
    </QText>
  );
}

const styles = StyleSheet.create({
  about: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { flexShrink: 1 },
});
