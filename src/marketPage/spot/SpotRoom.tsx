import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, View } from 'react-native';
import { QelChart } from '@/chart/view/QelChart';
import type { SpotMarket } from '@/spot/pairs/spotMarkets';
import { leavePages } from '@/ui/frame/leavePages';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { useHasOpened } from '@/ui/frame/useHasOpened';
import { UnderlineTabs } from '@/ui/tabs/UnderlineTabs';
import { qel } from '@/ui/tokens';
import { ScreenRest } from '@/venue/screen/ScreenRest';
import { PriceScroll } from '../frame/PriceScroll';
import { TradeBar } from '../frame/TradeBar';
import { MarketTrades } from '../tape/MarketTrades';
import { TradeRows } from '../tape/TradeRows';
import { PerformanceRow } from './PerformanceRow';
import { SpotBook } from './SpotBook';
import { SpotFacts } from './SpotFacts';
import { SpotHeader } from './SpotHeader';
import { SpotPrice } from './SpotPrice';
import { useSpotFigures } from './useSpotFigures';

const INFO_TAB = 1;
const TRADES_SEGMENT = 1;

/** The page of one pair: its parts, and what they share. */
export function SpotRoom({ market }: { market: SpotMarket }) {
  const { t } = useTranslation('qel');
  const [tab, setTab] = useState(0);
  const [segment, setSegment] = useState(0);
  const [isPriceGone, setIsPriceGone] = useState(false);
  const [isChartHeld, setIsChartHeld] = useState(false);
  const hasOpened = useHasOpened();
  const { index, wireCoin, displayName: base } = market;
  const isInfo = tab === INFO_TAB;

  return (
    <SafeScreenView style={styles.screen}>
      <ScreenRest>
        <MarketTrades symbol={wireCoin}>
          <SpotHeader index={index} market={market} showsPrice={isPriceGone && !isInfo} />
          <View style={styles.tabs}>
            <UnderlineTabs
              tabs={[t('markets.tabPrice'), t('markets.tabInfo')]}
              active={tab}
              onChange={(chosen) => {
                setTab(chosen);
                setIsPriceGone(false);
              }}
              size={15}
            />
          </View>
          {isInfo ? (
            <ScrollView contentContainerStyle={styles.facts}>
              <SpotFacts market={market} />
            </ScrollView>
          ) : (
            <PriceScroll
              segments={[t('markets.orderBook'), t('markets.trades')]}
              active={segment}
              onSegment={setSegment}
              isHeld={isChartHeld}
              onPriceGone={setIsPriceGone}
              head={
                <>
                  <View style={styles.price}>
                    <SpotPrice market={market} />
                  </View>
                  <SpotChart market={market} onInteracting={setIsChartHeld} />
                  <PerformanceRow market={market} />
                </>
              }
            >
              {hasOpened && <ShownSegment market={market} isTape={segment === TRADES_SEGMENT} />}
            </PriceScroll>
          )}
          <TradeBar
            buy={t('spotTrade.buyBase', { base })}
            sell={t('spotTrade.sellBase', { base })}
            onTrade={() =>
              leavePages({ pathname: '/qfutures', params: { cls: 'spot', index: String(index) } })
            }
          />
        </MarketTrades>
      </ScreenRest>
    </SafeScreenView>
  );
}

interface SpotChartProps {
  market: SpotMarket;
  onInteracting: (isInteracting: boolean) => void;
}

function SpotChart({ market, onInteracting }: SpotChartProps) {
  const { price } = useSpotFigures(market);
  return (
    <QelChart
      coin={market.wireCoin}
      baseLabel={market.displayName}
      price={price}
      onInteracting={onInteracting}
    />
  );
}

function ShownSegment({ market, isTape }: { market: SpotMarket; isTape: boolean }) {
  const { decimals } = useSpotFigures(market);
  if (isTape) return <TradeRows base={market.displayName} decimals={decimals} />;
  return <SpotBook market={market} decimals={decimals} />;
}

const styles = StyleSheet.create({
  screen: { backgroundColor: qel.bg },
  tabs: { paddingHorizontal: 16, paddingTop: 6 },
  price: { paddingHorizontal: 16 },
  facts: { paddingHorizontal: 16, paddingBottom: 24 },
});
