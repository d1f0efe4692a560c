import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useAuth } from '@/auth/authContext';
import { hlCoin } from '@/lib/venueCoin';
import type { MarketDirectory } from '@/markets/marketDirectory';
import { PushDeniedBanner } from '@/notifications/pushes/PushDeniedBanner';
import { usePositionSheetTargets } from '@/positions/actions/sheetTargets';
import type { PositionActions } from '@/positions/card/TerminalPositionCard';
import { reachOfCancel } from '@/positions/exits/cancelOrders';
import { canOpenMore } from '@/positions/exits/canOpenMore';
import { useCancelling } from '@/positions/exits/useCancelling';
import { useClosing } from '@/positions/exits/useClosing';
import { ordersOf, positionsOf } from '@/positions/list/ofMarket';
import { useOrderList } from '@/positions/list/useOrderList';
import type { PositionList } from '@/positions/list/usePositionList';
import { PositionShareSheet } from '@/positions/share/PositionShareSheet';
import type { PositionShareSnapshot } from '@/positions/share/shareSnapshot';
import { PositionSheets } from '@/positions/sheets/PositionSheets';
import { EditOrderSheet } from '@/trade/editOrder/EditOrderSheet';
import { useOrderEdit } from '@/trade/editOrder/useOrderEdit';
import type { TicketAvbl } from '@/trade/placing/useTicketAvbl';
import type { SettingsGate } from '@/trade/settings/settingsGate';
import type { MarketSettings } from '@/trade/settings/useMarketSettings';
import type { Say } from '@/trade/toast/createTerminalToast';
import { peekTwaps, useTwapCount } from '@/trade/twap/feeds/useTwapFeeds';
import { TwapTab } from '@/trade/twap/tab/TwapTab';
import { UnderlineTabs } from '@/ui/tabs/UnderlineTabs';
import { useStableCallback } from '@/ui/useStableCallback';
import { OrdersPanel, type OrderKind } from './panels/OrdersPanel';
import { PositionsPanel } from './panels/PositionsPanel';
import { TradeHistoryButton } from './panels/TradeHistoryButton';

interface TerminalPanelsProps extends Pick<PositionActions, 'onSelectSymbol' | 'onLeverage'> {
  symbol: string;
  /** Of the market on screen, once it is known. */
  setting: MarketSettings['shown'] | undefined;
  positions: PositionList;
  markets: MarketDirectory;
  dexes: readonly string[] | null;
  available: TicketAvbl;
  onAddFunds: () => void;
  /** What the orders of this screen have to pass. */
  gate: SettingsGate;
  say: Say;
  onCreateTwap: () => void;
}

/** Stands for a number that nobody can vouch for now. */
const UNKNOWN = '—';
/** So that three counts of two digits fit on the narrowest phone, and an icon behind them. */
const TABS_GAP = 12;

/** What the user holds. One panel is open at a time. */
export function TerminalPanels({
  symbol,
  setting,
  positions,
  markets,
  dexes,
  available,
  onAddFunds,
  gate,
  say,
  onSelectSymbol,
  onLeverage,
  onCreateTwap,
}: TerminalPanelsProps) {
  const { t } = useTranslation('qel');
  const [open, setOpen] = useState(0);
  const [kind, setKind] = useState<OrderKind>('basic');
  const [hidesOthers, setHidesOthers] = useState(false);
  const onlySymbol = hidesOthers ? symbol : undefined;
  const common = { markets, hidesOthers, onToggleOthers: () => setHidesOthers(!hidesOthers) };

  const sheets = usePositionSheetTargets();
  const [shared, setShared] = useState<PositionShareSnapshot | null>(null);
  const shownPositions = positionsOf(positions.positions, onlySymbol);
  const orders = useOrderList(markets, dexes);
  const shownOrders = ordersOf(orders.orders, onlySymbol);
  const { listed, venueOnly, conditional } = shownOrders;

  const { mode, walletAddress } = useAuth();
  const isLive = mode === 'privy';
  // Not before it is known for which dexes: the main one alone would pass for all.
  const twapUser = (isLive && dexes && walletAddress) || undefined;
  const twapCount = useTwapCount(twapUser, dexes ?? []);

  const { isClosingAll, closeAll, closeOne } = useClosing({
    shown: shownPositions,
    figures: positions.figures,
    isRefreshing: positions.isRefreshing,
    onlySymbol,
    opensMore() {
      const twaps = peekTwaps(twapUser, dexes ?? []) ?? [];
      const ofMarket = twaps.filter(({ coin }) => !onlySymbol || coin === hlCoin(onlySymbol));
      return canOpenMore({ ...shownOrders, twaps: ofMarket }, orders.venue.basicRows);
    },
    dexes: dexes ?? [],
    markets,
    say,
  });

  const { cancel, cancelAll, ...cancelling } = useCancelling(orders, say);
  const editing = useOrderEdit({ gate, onCancelled: orders.hide, say });

  function cancelAllShown() {
    if (orders.isRefreshing) return say('info', t('terminal.cancelAllRefreshing'));
    cancelAll({ ...reachOfCancel(kind, shownOrders), symbol: onlySymbol, dexes: dexes ?? [] });
  }

  const orderCount = (isOpen: boolean) =>
    orders.state === 'answered' || (orders.state === 'stale' && !isOpen)
      ? listed.length + venueOnly.length + conditional.length
      : UNKNOWN;

  const leverageFor = (market: string): number | undefined =>
    positions.figures.get(hlCoin(market))?.leverage ||
    Number(positions.positions.find(({ row }) => row.symbol === market)?.row.leverage) ||
    (market === symbol ? setting?.value : undefined);

  const panels = [
    {
      title: t('terminal.positionsTab', {
        count: positions.isCounted ? shownPositions.length : UNKNOWN,
      }),
      body: (
        <PositionsPanel
          {...common}
          list={positions}
          displayed={shownPositions}
          symbol={symbol}
          setting={setting}
          available={available}
          onAddFunds={onAddFunds}
          isClosingAll={isClosingAll}
          onCloseAll={closeAll}
          onSelectSymbol={useStableCallback(onSelectSymbol)}
          onLeverage={onLeverage}
          onOpenSheet={sheets.open}
          onShare={setShared}
        />
      ),
    },
    {
      title: t('terminal.openOrdersTab', { count: orderCount(open === 1) }),
      body: (
        <OrdersPanel
          {...common}
          {...cancelling}
          list={orders}
          displayed={shownOrders}
          kind={kind}
          onKind={setKind}
          onCancel={useStableCallback(cancel)}
          onCancelAll={cancelAllShown}
          updatingId={editing.runningId}
          onEdit={editing.open}
          positions={positions.positions}
          onOpenSheet={sheets.open}
        />
      ),
    },
    {
      title: t('twap.tab', { count: isLive ? (twapCount ?? UNKNOWN) : 0 }),
      body: (
        <TwapTab
          {...common}
          user={twapUser}
          isLive={isLive}
          dexes={dexes ?? []}
          symbol={symbol}
          leverageFor={leverageFor}
          onCreate={onCreateTwap}
          say={say}
        />
      ),
    },
  ];

  return (
    <View style={styles.panels}>
      <View style={styles.head}>
        <View style={styles.tabs}>
          <UnderlineTabs
            scrollable
            tabs={panels.map(({ title }) => title)}
            active={open}
            onChange={setOpen}
            gap={TABS_GAP}
          />
        </View>
        <TradeHistoryButton />
      </View>
      {open === 0 && <PushDeniedBanner hasOpenPosition={positions.positions.length > 0} />}
      {panels[open]?.body}
      <EditOrderSheet
        editing={editing}
        szDecimalsOf={(of) => markets.get(hlCoin(of))?.szDecimals}
      />
      <PositionShareSheet snapshot={shared} onClose={() => setShared(null)} />
      <PositionSheets
        targets={sheets}
        list={positions}
        markets={markets}
        onClose={closeOne}
        say={say}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  panels: { marginTop: 8 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  tabs: { flex: 1 },
});
