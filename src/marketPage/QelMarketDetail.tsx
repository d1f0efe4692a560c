import { useLocalSearchParams } from 'expo-router';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { AddFundsSheet } from '@/funds/deposit/entry/AddFundsSheet';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { qel } from '@/ui/tokens';
import { ScreenHoldProvider } from '@/venue/screen/ScreenHoldProvider';
import { LivePrice } from './LivePrice';
import { MarketChart } from './MarketChart';
import { MarketHeader } from './MarketHeader';
import { openTradeTab } from './openTradeTab';
import { QuickOrderHost } from './QuickOrderHost';
import { TradeBar } from './TradeBar';
import { useQuickOrder } from './useQuickOrder';

/** The page of one perpetual market. */
export function QelMarketDetail() {
  const { symbol: asked } = useLocalSearchParams<{ symbol?: string | string[] }>();
  const symbol = (Array.isArray(asked) ? asked[0] : asked) || 'BTC';

  const [isChartHeld, setIsChartHeld] = useState(false);
  const { canPlace, start, sheet, funds } = useQuickOrder(symbol);

  return (
    <SafeScreenView style={styles.screen}>
      <ScreenHoldProvider>
        <MarketHeader symbol={symbol} />
        <View>{/* tabs */}</View>
        <ScrollView scrollEnabled={!isChartHeld} contentContainerStyle={styles.content}>
          <LivePrice symbol={symbol} />
          <View style={styles.chart}>
            <MarketChart
              symbol={symbol}
              onInteracting={setIsChartHeld}
              onQuickOrder={canPlace ? (px) => start({ px }) : undefined}
            />
          </View>
        </ScrollView>
        <TradeBar onTrade={(side) => (canPlace ? start({ side }) : openTradeTab({ symbol }))} />
        {sheet && <QuickOrderHost symbol={symbol} {...sheet} />}
        <AddFundsSheet {...funds} />
      </ScreenHoldProvider>
    </SafeScreenView>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: qel.bg },
  content: { paddingHorizontal: 16, paddingBottom: 24 },
  chart: { marginHorizontal: -16 },
});
