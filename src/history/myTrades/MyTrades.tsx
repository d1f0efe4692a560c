import { useLocalSearchParams } from 'expo-router';
import { useRef, useState, type ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { clock } from '@/platform/clock';
import type { TradeEpisode } from '@/portfolio/fills/tradeEpisodes';
import { PositionShareSheet } from '@/positions/share/PositionShareSheet';
import type { PositionShareSnapshot } from '@/positions/share/shareSnapshot';
import { useSpotFlags } from '@/spot/flags/useSpotFlags';
import { openSpotPair } from '@/spot/pairs/openSpotPair';
import { useSpotMarkets } from '@/spot/pairs/useSpotMarkets';
import { useAction } from '@/ui/controls/useAction';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { QelHeader } from '@/ui/frame/QelHeader';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { SteadyScroll, type SteadyScrollHandle } from '@/ui/frame/SteadyScroll';
import { useGoBack } from '@/ui/frame/useGoBack';
import { Dimmed } from '@/ui/loading/Dimmed';
import { FadeIn } from '@/ui/loading/FadeIn';
import { hasContent } from '@/ui/loading/loadPhase';
import { PullToRefresh } from '@/ui/loading/PullToRefresh';
import { Skel } from '@/ui/loading/Skel';
import { StateSlot } from '@/ui/loading/StateSlot';
import { QText } from '@/ui/QText';
import { ScrollableTabs } from '@/ui/tabs/ScrollableTabs';
import { qel } from '@/ui/tokens';
import { useStableCallback } from '@/ui/useStableCallback';
import { fillKey } from '@/venue/history/fills';
import { spotPairIndexOfCoin } from '@/venue/spot/spotOpenOrders';
import { MoreButton } from '../MoreButton';
import { OrderCard } from '../orders/OrderCard';
import type { OrderRow } from '../orders/orderRows';
import { closedSnapshot } from '../positions/closedSnapshot';
import { PositionHistoryCard } from '../positions/PositionHistoryCard';
import { PositionTipSheet, type PositionTip } from '../positions/PositionTipSheet';
import { spotMarketsByIndex } from '../trades/coinNames';
import { FillCard } from '../trades/FillCard';
import { historyClassFromParam } from '../trades/historyClass';
import { useNoWalletPhase, useOwnWallet } from '../useOwnWallet';
import { TradesFilterRows } from './TradesFilterRows';
import { tabFromParam, TRADES_TABS } from './tradesTab';
import { useTradeLists } from './useTradeLists';
import { useTradesFilters, type TradesFilters } from './useTradesFilters';
import { useTradesRefresh } from './useTradesRefresh';

const TRADES_PAGE_SIZE = 20;
const SKELETON_ROWS = 4;
const SKELETON_HEIGHT = 620;
const EMPTY_HEIGHT = 300;

/** All orders, closed positions and trades of the user. */
export function MyTrades() {
  const { t } = useTranslation('qel');
  const goBack = useGoBack('/qfutures');
  const params = useLocalSearchParams<{ tab?: string; cls?: string }>();
  const wallet = useOwnWallet();
  const { spotEnabled: isSpotOn } = useSpotFlags();
  const spot = useSpotMarkets(isSpotOn);
  const spotMarkets = spotMarketsByIndex(spot.refused ? [] : spot.data);

  const [tab, setTab] = useState(() => tabFromParam(params.tab));
  const [length, setLength] = useState(TRADES_PAGE_SIZE);
  const { filters, choose } = useTradesFilters(historyClassFromParam(params.cls), isSpotOn);
  const lists = useTradeLists(wallet, filters);
  const { refreshing, onRefresh } = useTradesRefresh(wallet);
  const readPositions = useAction(lists.positions.readAgain);

  const [tip, setTip] = useState<PositionTip | null>(null);
  const [shared, setShared] = useState<PositionShareSnapshot | null>(null);
  const share = useStableCallback((position: TradeEpisode, leverage: number | null) =>
    setShared(closedSnapshot(position, leverage, clock.now())),
  );

  const scroller = useRef<SteadyScrollHandle>(null);
  function openTab(index: number) {
    setTab(TRADES_TABS[index]!);
    setLength(TRADES_PAGE_SIZE);
    scroller.current?.showTop();
  }
  function narrow(change: Partial<TradesFilters>) {
    choose(change);
    setLength(TRADES_PAGE_SIZE);
    scroller.current?.showTop();
  }

  const { load, rows } = lists[tab];
  const isStale = load.phase === 'stale';
  const noWalletPhase = useNoWalletPhase();
  const listPhase = hasContent(load.phase) && rows.length === 0 ? 'empty' : load.phase;
  const phase = wallet ? listPhase : noWalletPhase;
  const isLonger = rows.length > length;
  const showMore = () => setLength(length + TRADES_PAGE_SIZE);

  function cards(): ReactNode {
    switch (tab) {
      case 'openOrders':
      case 'orders':
        return lists[tab].rows
          .slice(0, length)
          .map((row) => (
            <OrderCard
              key={row.oid}
              row={row}
              spotMarkets={spotMarkets}
              onOpen={canOpen(row) ? openOrder : undefined}
            />
          ));
      case 'positions':
        return lists.positions.rows
          .slice(0, length)
          .map((position) => (
            <PositionHistoryCard
              key={`${position.coin} ${position.openedMs} ${position.closedMs}`}
              position={position}
              leverage={lists.positions.leverageOf(position)}
              onTip={setTip}
              onShare={share}
            />
          ));
      case 'trades':
        return lists.trades.rows
          .slice(0, length)
          .map((fill) => <FillCard key={fillKey(fill)} fill={fill} spotMarkets={spotMarkets} />);
    }
  }

  /** Where a list ends before its past does. */
  const covered: Partial<Record<typeof tab, string | false>> = {
    orders: lists.lacksOlderOrders && t('trades.newestOfOrders'),
    positions: lists.lacksOlderTrades && t('trades.newestOfPositions'),
    trades: lists.lacksOlderTrades && t('trades.newestOfTrades'),
  };

  const openOrdersPhase = lists.openOrders.load.phase;
  const openOrdersCount = hasContent(openOrdersPhase) ? lists.openOrders.rows.length : '—';
  const perpetual = t('trades.perpetualFutures');
  const hasClasses = isSpotOn && tab !== 'positions';
  const shownClasses = {
    all: `${t('markets.segSpot')} · ${perpetual}`,
    spot: t('markets.segSpot'),
    futures: perpetual,
  };

  return (
    <SafeScreenView style={styles.screen}>
      <View style={styles.head}>
        <QelHeader
          title={t('trades.myTrades')}
          note={hasClasses ? shownClasses[filters.shown] : perpetual}
          onBack={goBack}
        />
        <ScrollableTabs
          tabs={[
            `${t('trades.tabOpenOrders')} (${openOrdersCount})`,
            t('trades.tabOrdersHistory'),
            t('trades.tabPositionHistory'),
            t('trades.tabTradeHistory'),
          ]}
          active={TRADES_TABS.indexOf(tab)}
          onChange={openTab}
          isOld={tab === 'openOrders' && isStale}
        />
      </View>
      <TradesFilterRows
        tab={tab}
        filters={filters}
        coins={tab === 'positions' ? lists.positions.coins : lists.orders.coins}
        spotMarkets={spotMarkets}
        isSpotOn={isSpotOn}
        onChoose={narrow}
      />
      <SteadyScroll
        ref={scroller}
        refreshControl={<PullToRefresh refreshing={refreshing} onRefresh={onRefresh} />}
        contentContainerStyle={styles.content}
      >
        {covered[tab] && (
          <QText size={12} color={qel.sub} style={styles.covered}>
            {covered[tab]}
          </QText>
        )}
        <Dimmed on={isStale}>
          <StateSlot
            phase={phase}
            onRetry={load.retry}
            retrying={load.retrying}
            empty={{ icon: 'document-text-outline', line: t('trades.noRecords') }}
            minHeight={phase === 'empty' ? EMPTY_HEIGHT : SKELETON_HEIGHT}
            gutter={0}
          >
            <View style={styles.skeleton}>
              <Skel.List count={SKELETON_ROWS} variant="history" />
            </View>
          </StateSlot>
          {hasContent(phase) && <FadeIn rerunKey={tab}>{cards()}</FadeIn>}
        </Dimmed>
        {hasContent(phase) && tab !== 'positions' && isLonger && (
          <MoreButton title={t('trades.tapToLoadMore')} onPress={showMore} />
        )}
        {hasContent(phase) && tab === 'positions' && (
          <MoreButton
            title={t('trades.tapOrPullToLoadMore')}
            busy={readPositions.busy}
            onPress={isLonger ? showMore : () => void readPositions.run()}
          />
        )}
      </SteadyScroll>
      <PositionTipSheet tip={tip} onClose={() => setTip(null)} />
      <PositionShareSheet snapshot={shared} onClose={() => setShared(null)} />
    </SafeScreenView>
  );
}

/** The page of an order shows perpetual ones; a coin has the page of its pair. */
function openOrder({ oid, coin }: OrderRow): void {
  const index = spotPairIndexOfCoin(coin);
  if (index !== null) openSpotPair(index);
  else pushGuarded({ pathname: '/qtrade-detail', params: { oid: String(oid) } });
}

const canOpen = ({ coin }: OrderRow): boolean =>
  !coin.includes('/') || spotPairIndexOfCoin(coin) !== null;

const styles = StyleSheet.create({
  screen: { backgroundColor: qel.bg },
  head: { gap: 8, paddingHorizontal: 16, paddingBottom: 8 },
  content: { paddingHorizontal: 16, paddingBottom: 24 },
  covered: { paddingVertical: 8 },
  skeleton: { marginHorizontal: -16 },
});
