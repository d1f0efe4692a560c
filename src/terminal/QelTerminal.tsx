import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAuth } from '@/auth/authContext';
import { CHART_SHEET_GAP } from '@/chart/sheet/sheetGeometry';
import { setActiveMarginDex } from '@/execution/margin/activeMarginDex';
import { AddFundsSheet } from '@/funds/deposit/entry/AddFundsSheet';
import { dexOf } from '@/lib/venueCoin';
import { PriceStoreKeeper } from '@/markets/PriceStoreKeeper';
import { useDexLanes } from '@/markets/useDexLanes';
import { useMarketDirectory } from '@/markets/useMarketDirectory';
import { useShownMarket } from '@/markets/useShownMarket';
import { usePositionList } from '@/positions/list/usePositionList';
import { QelOrderBook } from '@/trade/book/QelOrderBook';
import { useTicketAvbl } from '@/trade/placing/useTicketAvbl';
import { SettingSheets } from '@/trade/settings/SettingSheets';
import { useMarketSettings } from '@/trade/settings/useMarketSettings';
import { useSettingChanges } from '@/trade/settings/useSettingChanges';
import { useSettingSheets } from '@/trade/settings/useSettingSheets';
import type { ToastMessage } from '@/trade/toast/createTerminalToast';
import { TerminalToast } from '@/trade/toast/TerminalToast';
import { useTerminalToast } from '@/trade/toast/useTerminalToast';
import { SteadyScroll, type SteadyScrollHandle } from '@/ui/frame/SteadyScroll';
import { useOrderSurface } from '@/venue/screen/useOrderSurface';
import { useScreenFocusGate } from '@/venue/screen/useScreenFocusGate';
import { PairHeader } from './PairHeader';
import { positionToReduce } from './positionToReduce';
import { TerminalChart } from './TerminalChart';
import { TerminalPanels } from './TerminalPanels';
import { TicketAndBook } from './TicketAndBook';
import { TicketColumn } from './TicketColumn';
import { useChartRoom } from './useChartRoom';
import { useTicketPicks, type TicketCarry } from './useTicketPicks';
import { VerifyingOrderBanner } from './VerifyingOrderBanner';

interface QelTerminalProps {
  symbol: string;
  onSelectSymbol: (symbol: string) => void;
  /** Said once for each new `n`, and taken back when it goes. */
  notice?: (ToastMessage & { n: number }) | null;
  /** Put into the ticket once for each new `n`. */
  carry?: TicketCarry | null;
  /** How often a link has asked for the list of markets. */
  pickerAsks?: number;
}

/** The trading screen of perpetual markets: its parts, and what they share. */
export function QelTerminal({
  symbol,
  onSelectSymbol,
  notice,
  carry,
  pickerAsks,
}: QelTerminalProps) {
  const market = useShownMarket(symbol);
  const markets = useMarketDirectory();
  const dexes = useDexLanes();
  const toast = useTerminalToast();
  const settings = useMarketSettings(market);
  const sheets = useSettingSheets(settings, toast.say);
  const changeSetting = useSettingChanges(settings.gate, toast.say);
  const available = useTicketAvbl(symbol, useAuth().mode === 'privy');
  const positions = usePositionList(markets, dexes);
  const { pickPrice, pickType, ...picks } = useTicketPicks(carry);
  const [isSliding, setIsSliding] = useState(false);
  const [isAddingFunds, setIsAddingFunds] = useState(false);
  const addFunds = () => setIsAddingFunds(true);
  const [foundOrders, setFoundOrders] = useState(0);
  const scroller = useRef<SteadyScrollHandle>(null);
  const chartRoom = useChartRoom();
  const showTop = () => scroller.current?.showTop();
  const selectSymbol = (chosen: string) => {
    sheets.closeLeverage(); // it may lie beneath the list, and is about the market that goes
    onSelectSymbol(chosen);
    showTop();
  };

  useOrderSurface(useScreenFocusGate());
  useEffect(() => {
    setActiveMarginDex(dexOf(symbol));
    return () => setActiveMarginDex(null);
  }, [symbol]);
  // The ticket would take orders for a market whose name is out of sight.
  useEffect(showTop, [symbol]);
  const tellNotice = useEffectEvent(() => {
    if (!notice) return undefined;
    const { kind, text } = notice;
    toast.say(kind, text);
    return () => toast.unsay(text);
  });
  useEffect(() => tellNotice(), [notice?.n]);

  return (
    <View onLayout={chartRoom.onScreenLayout} style={styles.screen}>
      <SteadyScroll
        ref={scroller}
        scrollEnabled={!isSliding}
        onScroll={chartRoom.onScroll}
        contentContainerStyle={styles.content}
      >
        <PairHeader market={market} pickerAsks={pickerAsks} onSelectSymbol={selectSymbol} />
        <TicketAndBook
          onLayout={chartRoom.onTicketLayout}
          ticket={
            <TicketColumn
              {...picks}
              market={market}
              settings={settings}
              sheets={sheets}
              available={available}
              position={positionToReduce(positions, market)}
              foundOrders={foundOrders}
              say={toast.say}
              onSliderDragging={setIsSliding}
              onAddFunds={addFunds}
            />
          }
          book={
            <QelOrderBook
              symbol={symbol}
              fundingRate={market.fundingRate}
              szDecimals={market.szDecimals}
              onPickPrice={pickPrice}
            />
          }
        />
        <TerminalPanels
          symbol={symbol}
          setting={settings.isKnown ? settings.shown : undefined}
          positions={positions}
          markets={markets}
          dexes={dexes}
          available={available}
          gate={settings.gate}
          say={toast.say}
          onSelectSymbol={selectSymbol}
          onLeverage={sheets.openLeverageFor}
          onAddFunds={addFunds}
          onCreateTwap={() => {
            pickType('TWAP');
            showTop();
          }}
        />
        <View style={chartRoom.spacer} />
      </SteadyScroll>
      <TerminalChart
        market={market}
        dexes={dexes}
        positions={positions.positions}
        target={chartRoom.target}
      />
      <VerifyingOrderBanner toast={toast} onFound={() => setFoundOrders((count) => count + 1)} />
      <TerminalToast store={toast.store} />
      <PriceStoreKeeper dexes={dexes ?? []} coin={market.coin} />
      <SettingSheets
        market={market}
        shown={settings.shown}
        sheets={sheets}
        onChange={changeSetting}
      />
      <AddFundsSheet open={isAddingFunds} onClose={() => setIsAddingFunds(false)} />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: { paddingHorizontal: 12, paddingBottom: CHART_SHEET_GAP },
});
