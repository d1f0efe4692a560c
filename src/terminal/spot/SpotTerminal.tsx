import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useAuth } from '@/auth/authContext';
import { ChartSheet } from '@/chart/sheet/ChartSheet';
import { CHART_SHEET_GAP } from '@/chart/sheet/sheetGeometry';
import { usePendingSpotOrderIntent } from '@/execution/spot/usePendingSpotOrderIntent';
import { useSpotBalances } from '@/spot/holdings/useSpotBalances';
import { openSpotPair } from '@/spot/pairs/openSpotPair';
import { firstPair, spotPairName, type SpotMarket } from '@/spot/pairs/spotMarkets';
import { useSpotMarkets } from '@/spot/pairs/useSpotMarkets';
import { QelOrderBook } from '@/trade/book/QelOrderBook';
import type { PickedText } from '@/trade/ticket/orderFormProps';
import { TerminalToast } from '@/trade/toast/TerminalToast';
import { useTerminalToast } from '@/trade/toast/useTerminalToast';
import { SteadyScroll, type SteadyScrollHandle } from '@/ui/frame/SteadyScroll';
import { useStableCallback } from '@/ui/useStableCallback';
import { useOrderSurface } from '@/venue/screen/useOrderSurface';
import { useScreenFocusGate } from '@/venue/screen/useScreenFocusGate';
import { TicketAndBook } from '../TicketAndBook';
import { useChartRoom } from '../useChartRoom';
import { PendingIntentBanner } from '../VerifyingOrderBanner';
import { SpotPanels } from './panels/SpotPanels';
import { SpotPairHeader } from './SpotPairHeader';
import { SpotTicketColumn } from './SpotTicketColumn';
import { SpotUnavailable } from './SpotUnavailable';

interface SpotTerminalProps {
  /** The pair to show; null for the known coin that trades most. */
  index: number | null;
  /** Told which pair is shown. */
  onIndexChange: (index: number) => void;
}

const NO_MARKETS: readonly SpotMarket[] = [];

/** The trading screen of coins: its parts, and what they share. */
export function SpotTerminal({ index, onIndexChange }: SpotTerminalProps) {
  const { t } = useTranslation('qel');
  const { walletAddress: wallet, mode } = useAuth();
  const read = useSpotMarkets(true);
  const markets = (!read.refused && read.data) || NO_MARKETS;
  const asked = markets.find((pair) => pair.index === index);
  const market = asked ?? firstPair(markets);
  const spot = useSpotBalances(wallet, mode === 'privy');
  const toast = useTerminalToast();
  const [pickedPrice, setPickedPrice] = useState<PickedText | null>(null);
  const [isSliding, setIsSliding] = useState(false);
  const [foundOrders, setFoundOrders] = useState(0);
  const intent = usePendingSpotOrderIntent();
  const scroller = useRef<SteadyScrollHandle>(null);
  const chartRoom = useChartRoom();
  const pickPrice = useStableCallback((text: string) =>
    setPickedPrice((last) => ({ text, nonce: (last?.nonce ?? 0) + 1 })),
  );

  useOrderSurface(useScreenFocusGate());
  const shown = market?.index;
  const follow = useEffectEvent(() => {
    if (shown === undefined) return;
    // The ticket would take orders for a pair whose name is out of sight.
    scroller.current?.showTop();
    if (index !== null && !asked) {
      toast.say('err', t('markets.unavailablePair', { pair: `#${index}` }));
    }
    onIndexChange(shown);
  });
  useEffect(() => follow(), [shown, index]);

  return (
    <View onLayout={chartRoom.onScreenLayout} style={styles.screen}>
      <SteadyScroll
        ref={scroller}
        scrollEnabled={!isSliding}
        onScroll={chartRoom.onScroll}
        contentContainerStyle={styles.content}
      >
        {market ? (
          <>
            <SpotPairHeader market={market} markets={markets} onSelect={onIndexChange} />
            <TicketAndBook
              onLayout={chartRoom.onTicketLayout}
              ticket={
                <SpotTicketColumn
                  market={market}
                  spot={spot}
                  pickedPrice={pickedPrice}
                  foundOrders={foundOrders}
                  say={toast.say}
                  onSliderDragging={setIsSliding}
                />
              }
              book={
                <QelOrderBook
                  symbol={market.wireCoin}
                  szDecimals={market.szDecimals}
                  assetClass="spot"
                  onPickPrice={pickPrice}
                />
              }
            />
          </>
        ) : (
          <SpotUnavailable read={read} />
        )}
        {/* Whatever the list of pairs says: an order that rests can be cancelled. */}
        <SpotPanels pairIndex={shown} markets={markets} spot={spot} say={toast.say} />
        <View style={chartRoom.spacer} />
      </SteadyScroll>
      {market && (
        <ChartSheet
          coin={market.wireCoin}
          tradesSymbol={market.wireCoin}
          baseLabel={market.displayName}
          label={t('spotTrade.spotChart', { pair: spotPairName(market) })}
          onOpenFull={() => openSpotPair(market.index)}
          target={chartRoom.target}
        />
      )}
      <PendingIntentBanner
        toast={toast}
        kind="Spot"
        intent={intent}
        onFound={() => setFoundOrders((count) => count + 1)}
      />
      <TerminalToast store={toast.store} />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: { paddingHorizontal: 12, paddingBottom: CHART_SHEET_GAP },
});
