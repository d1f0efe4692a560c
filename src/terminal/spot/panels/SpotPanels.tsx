import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useAuth } from '@/auth/authContext';
import { SpotHoldingCards } from '@/spot/holdings/SpotHoldingCards';
import { visibleSpotHoldings } from '@/spot/holdings/spotHoldings';
import { useHideZeroSpotHoldings, useSpotHoldingsPrefs } from '@/spot/holdings/spotHoldingsPrefs';
import type { SpotBalancesRead } from '@/spot/holdings/useSpotBalances';
import { useSpotOpenOrders } from '@/spot/orders/useSpotOpenOrders';
import { spotPairName, type SpotMarket } from '@/spot/pairs/spotMarkets';
import type { Say } from '@/trade/toast/createTerminalToast';
import { PanelButton } from '@/ui/controls/PanelButton';
import { PanelToolbar } from '@/ui/controls/PanelToolbar';
import { useSettledRows } from '@/ui/controls/useSettledRows';
import { LongList } from '@/ui/frame/LongList';
import { useQuietStuck } from '@/ui/loading/useQuietStuck';
import { UnderlineTabs } from '@/ui/tabs/UnderlineTabs';
import { useStableCallback } from '@/ui/useStableCallback';
import type { SpotOpenOrder } from '@/venue/spot/spotOpenOrders';
import { OrdersEmpty } from '../../panels/OrdersEmpty';
import { TradeHistoryButton } from '../../panels/TradeHistoryButton';

import { SpotOrderCard } from './SpotOrderCard';
import { useSpotCancelling } from './useSpotCancelling';

interface SpotPanelsProps {
  /** The pair on screen. */
  pairIndex?: number;
  markets: readonly SpotMarket[];
  spot: SpotBalancesRead;
  say: Say;
}

/** Stands for a number that nobody can vouch for now. */
const UNKNOWN = '—';

/** What the user has on order, and what they hold. */
export function SpotPanels({ pairIndex, markets, spot, say }: SpotPanelsProps) {
  const { t } = useTranslation('qel');
  const { walletAddress: wallet, mode } = useAuth();
  const isLive = mode === 'privy';
  const [open, setOpen] = useState(0);
  const [hidesOthers, setHidesOthers] = useState(false);
  const marketOf = new Map(markets.map((market) => [market.index, market]));
  const pairOf = (index: number) => {
    const market = marketOf.get(index);
    return market ? spotPairName(market) : `#${index}`;
  };

  const orders = useSpotOpenOrders(wallet, isLive);
  const listed = orders.rows.filter((row) => !hidesOthers || row.pairIndex === pairIndex);
  const ordersWait = useQuietStuck(isLive && !orders.answered, orders.refetch);
  const { pending, cancel, isCancellingAll, cancelAll } = useSpotCancelling(say, pairOf);
  const isSettled = useSettledRows(listed.map(({ oid }) => String(oid)));
  const cancelSettled = useStableCallback((order: SpotOpenOrder, name: string) => {
    if (isSettled(String(order.oid))) cancel(order, name);
  });

  const hidesSmall = useHideZeroSpotHoldings(wallet);
  const setHideZero = useSpotHoldingsPrefs((prefs) => prefs.setHideZero);
  const held = visibleSpotHoldings(spot.holdings, hidesSmall);
  const holdingsWait = useQuietStuck(isLive && !spot.balances, spot.refetch);

  function cancelAllOrders() {
    if (orders.answered && !orders.stale) return cancelAll(orders.rows.length);
    say('info', t('terminal.cancelAllRefreshing'));
    orders.refetch();
  }

  const ordersPanel = (
    <>
      <PanelToolbar
        hidesOthers={hidesOthers}
        label={t('spotTrade.hideOtherPairs')}
        onToggle={() => setHidesOthers(!hidesOthers)}
      >
        <PanelButton
          title={t('terminal.cancelAll')}
          busy={isCancellingAll}
          disabled={orders.rows.length === 0}
          dimmed={orders.rows.length === 0 || orders.stale}
          onPress={cancelAllOrders}
        />
      </PanelToolbar>
      {listed.length === 0 && (
        <OrdersEmpty label={t('terminal.noOpenOrders')} {...emptyState(ordersWait)} />
      )}
      <LongList
        rows={listed}
        keyOf={({ oid }) => String(oid)}
        renderRow={(order) => (
          <SpotOrderCard
            order={order}
            pair={pairOf(order.pairIndex)}
            market={marketOf.get(order.pairIndex)}
            isCancelling={pending.has(order.oid)}
            onCancel={cancelSettled}
          />
        )}
      />
    </>
  );

  const holdingsPanel = (
    <>
      <PanelToolbar
        hidesOthers={hidesSmall}
        label={t('spotTrade.hideOtherAssets')}
        onToggle={() => wallet && setHideZero(wallet, !hidesSmall)}
      />
      {held.length === 0 && (
        <OrdersEmpty
          icon="wallet-outline"
          label={t('spotTrade.noHoldings')}
          {...emptyState(holdingsWait)}
        />
      )}
      <SpotHoldingCards holdings={held} markets={markets} />
    </>
  );

  const titles = [
    t('terminal.openOrdersTab', { count: orders.answered ? listed.length : UNKNOWN }),
    t('spotTrade.holdingsTab', { count: spot.balances ? held.length : UNKNOWN }),
  ];
  return (
    <View style={styles.panels}>
      <View style={styles.head}>
        <UnderlineTabs tabs={titles} active={open} onChange={setOpen} />
        <TradeHistoryButton isSpot />
      </View>
      {open === 0 ? ordersPanel : holdingsPanel}
    </View>
  );
}

const emptyState = ({ waiting, stuck, retrying, reload }: ReturnType<typeof useQuietStuck>) => ({
  isWaiting: waiting,
  isRetrying: retrying,
  ...((stuck || retrying) && { onReload: reload }),
});

const styles = StyleSheet.create({
  panels: { marginTop: 8 },
  head: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center' },
});
