import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, View } from 'react-native';
import { AddFundsSheet } from '@/funds/deposit/entry/AddFundsSheet';
import { splitSymbol } from '@/lib/priceFormat';
import { hlCoin } from '@/lib/venueCoin';
import { PriceStoreKeeper } from '@/markets/PriceStoreKeeper';
import { dexesOf } from '@/markets/universe';
import { useMarketUniverse } from '@/markets/useMarketUniverse';
import type { BookStep } from '@/trade/book/bookSteps';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { useHasOpened } from '@/ui/frame/useHasOpened';
import { UnderlineTabs } from '@/ui/tabs/UnderlineTabs';
import { qel } from '@/ui/tokens';
import { ScreenHoldProvider } from '@/venue/screen/ScreenHoldProvider';
import { ScreenRest } from '@/venue/screen/ScreenRest';
import { PerpBook } from './book/PerpBook';
import { QelDepth } from './depth/QelDepth';
import { PerpFacts } from './figures/PerpFacts';
import { PerpPrice, type PriceSource } from './figures/PerpPrice';
import { usePerpFigures } from './figures/usePerpFigures';
import { PriceScroll } from './frame/PriceScroll';
import { TradeBar } from './frame/TradeBar';
import { MarketChart } from './MarketChart';
import { MarketData } from './MarketData';
import { MarketHeader } from './MarketHeader';
import {
  linkedSegment,
  linkedStep,
  linkedTab,
  SEGMENTS,
  TABS,
  type Segment,
  type Tab,
} from './marketLink';
import { openTradeTab } from './openTradeTab';
import { QuickOrderHost } from './QuickOrderHost';
import { MarketTrades } from './tape/MarketTrades';
import { TradeRows } from './tape/TradeRows';
import { useLinkedChoice } from './useLinkedChoice';
import { useQuickOrder } from './useQuickOrder';

export interface MarketRoomProps {
  symbol: string;
  /** As the link has them. */
  seg?: string;
  prec?: string;
  tab?: string;
}

/** The page of one perpetual market: its parts, and what they share. */
export function MarketRoom({ symbol, ...link }: MarketRoomProps) {
  const { t } = useTranslation('qel');
  const { allAssets } = useMarketUniverse();
  const [tab, setTab] = useLinkedChoice<Tab>(linkedTab(link.tab), 'price');
  const [segment, setSegment] = useLinkedChoice<Segment>(linkedSegment(link.seg), 'book');
  // Whoever comes back from another tab is not taken there again.
  const [shownSeg, setShownSeg] = useState<string>();
  const [source, setSource] = useState<PriceSource>('last');
  const [step, setStep] = useState({ symbol, step: linkedStep(link.prec) });
  const [isPriceGone, setIsPriceGone] = useState(false);
  const [isChartHeld, setIsChartHeld] = useState(false);
  const [isDepthHeld, setIsDepthHeld] = useState(false);
  const hasOpened = useHasOpened();
  const { canPlace, start, sheet, funds } = useQuickOrder(symbol);

  return (
    <SafeScreenView style={styles.screen}>
      <PriceStoreKeeper dexes={dexesOf(allAssets)} coin={hlCoin(symbol)} />
      <ScreenHoldProvider>
        <ScreenRest>
          <MarketTrades symbol={symbol}>
            <MarketHeader symbol={symbol} showsPrice={isPriceGone && tab === 'price'} />
            <View style={styles.tabs}>
              <UnderlineTabs
                tabs={TABS.map(({ label }) => t(label))}
                active={TABS.findIndex(({ name }) => name === tab)}
                onChange={(index) => {
                  setTab(TABS[index]!.name);
                  setIsPriceGone(false);
                }}
                size={15}
              />
            </View>
            {tab === 'info' ? (
              <ScrollView contentContainerStyle={styles.facts}>
                <PerpFacts symbol={symbol} />
              </ScrollView>
            ) : tab === 'data' ? (
              <ScrollView contentContainerStyle={styles.data}>
                <MarketData symbol={symbol} />
              </ScrollView>
            ) : (
              <PriceScroll
                segments={SEGMENTS.map(({ label }) => t(label))}
                active={SEGMENTS.findIndex(({ name }) => name === segment)}
                onSegment={(index) => setSegment(SEGMENTS[index]!.name)}
                asked={link.seg === shownSeg ? undefined : link.seg}
                onShown={() => setShownSeg(link.seg)}
                isHeld={isChartHeld || isDepthHeld}
                onPriceGone={setIsPriceGone}
                head={
                  <>
                    <View style={styles.price}>
                      <PerpPrice symbol={symbol} source={source} onSource={setSource} />
                    </View>
                    <MarketChart
                      symbol={symbol}
                      onInteracting={setIsChartHeld}
                      onQuickOrder={canPlace ? (px) => start({ px }) : undefined}
                    />
                  </>
                }
              >
                {hasOpened && (
                  <ShownSegment
                    segment={segment}
                    symbol={symbol}
                    // A new market begins with its full book.
                    step={step.symbol === symbol ? step.step : 0}
                    onStep={(chosen) => setStep({ symbol, step: chosen })}
                    onDepthHeld={setIsDepthHeld}
                  />
                )}
              </PriceScroll>
            )}
            <TradeBar
              buy={t('markets.long')}
              sell={t('markets.short')}
              onTrade={(side) => (canPlace ? start({ side }) : openTradeTab({ symbol }))}
            />
          </MarketTrades>
        </ScreenRest>
        {sheet && <QuickOrderHost symbol={symbol} {...sheet} />}
        <AddFundsSheet {...funds} />
      </ScreenHoldProvider>
    </SafeScreenView>
  );
}

interface ShownSegmentProps {
  segment: Segment;
  symbol: string;
  step: BookStep;
  onStep: (step: BookStep) => void;
  onDepthHeld: (isHeld: boolean) => void;
}

function ShownSegment({ segment, symbol, step, onStep, onDepthHeld }: ShownSegmentProps) {
  const { decimals } = usePerpFigures(symbol);
  if (segment === 'depth') {
    return <QelDepth symbol={symbol} decimals={decimals} onActiveChange={onDepthHeld} />;
  }
  if (segment === 'trades') {
    return <TradeRows base={splitSymbol(symbol).base} decimals={decimals} />;
  }
  return <PerpBook symbol={symbol} chosen={step} onChoose={onStep} />;
}

const styles = StyleSheet.create({
  screen: { backgroundColor: qel.bg },
  tabs: { paddingHorizontal: 16, paddingTop: 6 },
  price: { paddingHorizontal: 16 },
  data: { paddingBottom: 24 },
  facts: { paddingHorizontal: 16, paddingBottom: 24 },
});
