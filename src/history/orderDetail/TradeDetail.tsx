import { useLocalSearchParams } from 'expo-router';
import { useIsFocused } from 'expo-router/react-navigation';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { dexOf } from '@/lib/venueCoin';
import { useVenueFillHistory } from '@/portfolio/fills/useVenueFillHistory';
import { useSpotMarkets } from '@/spot/pairs/useSpotMarkets';
import { DexTag } from '@/ui/DexTag';
import { Tag } from '@/ui/figures/Tag';
import { QelHeader } from '@/ui/frame/QelHeader';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { SteadyScroll } from '@/ui/frame/SteadyScroll';
import { useGoBack } from '@/ui/frame/useGoBack';
import { Dimmed } from '@/ui/loading/Dimmed';
import { FadeIn } from '@/ui/loading/FadeIn';
import { hasContent, type LoadPhase } from '@/ui/loading/loadPhase';
import { Skel } from '@/ui/loading/Skel';
import { StateSlot } from '@/ui/loading/StateSlot';
import { useLoadPhase } from '@/ui/loading/useLoadPhase';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { mapOrders } from '../orders/orderRows';
import { useVenueOrderHistory } from '../orders/useVenueOrderHistory';
import { coinNames, spotMarketsByIndex } from '../trades/coinNames';
import { useNoWalletPhase, useOwnWallet } from '../useOwnWallet';
import { isSpotOrder, oidFromParam } from './orderDetail';
import { OrderFacts, OrderTimes } from './OrderFacts';
import { OrderFills } from './OrderFills';
import { OrderHero } from './OrderHero';
import { OrderSumRows } from './OrderSumRows';

const SKELETON_HEIGHT = 473;

/** One order: what became of it, what it cost and what it brought. */
export function TradeDetail() {
  const { t } = useTranslation('qel');
  const goBack = useGoBack('/qtrades');
  const oid = oidFromParam(useLocalSearchParams<{ oid?: string }>().oid);
  const ownWallet = useOwnWallet();
  // A link that names no order is answered without a read.
  const isNoOrder = Number.isNaN(oid);
  const wallet = isNoOrder ? null : ownWallet;
  const noWalletPhase = useNoWalletPhase();
  const isInFront = useIsFocused();
  const orderHistory = useVenueOrderHistory(wallet, isInFront);
  const fillHistory = useVenueFillHistory(wallet, isInFront);
  const orderLoad = useLoadPhase(orderHistory.read);
  const fillLoad = useLoadPhase(fillHistory);

  const fills = (fillHistory.data ?? []).filter((fill) => fill.oid === oid);
  const changes = (orderHistory.changes ?? []).filter(({ order }) => order.oid === oid);
  const order = mapOrders(changes, fills)[0];
  const spot = useSpotMarkets(order !== undefined && isSpotOrder(order));
  const names = order && coinNames(order.coin, spotMarketsByIndex(spot.refused ? [] : spot.data));
  const dex = order ? dexOf(order.coin) : null;
  const isOrderOld = orderLoad.phase === 'stale' || orderHistory.isOld;
  const missingAtVenue =
    orderHistory.isOld && orderLoad.phase !== 'stale'
      ? 'placeholder'
      : missingPhase(orderLoad.phase, orderHistory.read.isFetchedAfterMount);
  const missing = wallet ? missingAtVenue : noWalletPhase;
  const areFillsOld = fillLoad.phase === 'stale' && !isOrderOld;

  return (
    <SafeScreenView style={styles.screen}>
      <View style={styles.head}>
        <QelHeader
          title={names?.pair ?? t('trades.order')}
          onBack={goBack}
          right={
            <View style={styles.tags}>
              <Tag text={t(names?.isSpot ? 'markets.segSpot' : 'trades.perp')} />
              {dex && <DexTag dex={dex} />}
            </View>
          }
        />
      </View>
      <SteadyScroll contentContainerStyle={styles.content}>
        {order && names ? (
          <FadeIn>
            <Dimmed on={isOrderOld} style={styles.order}>
              <OrderHero order={order} />
              <OrderFacts order={order} names={names} />
              <Dimmed on={areFillsOld}>
                <OrderSumRows order={order} fills={fills} load={fillLoad} />
              </Dimmed>
              <OrderTimes order={order} />
              <Dimmed on={areFillsOld}>
                <OrderFills order={order} names={names} fills={fills} load={fillLoad} />
              </Dimmed>
            </Dimmed>
          </FadeIn>
        ) : isNoOrder || missing === 'empty' || missing === 'ready' ? (
          <QText size={13} color={qel.sub} style={styles.none}>
            {t('trades.orderNotFound')}
          </QText>
        ) : (
          <StateSlot
            phase={missing}
            onRetry={orderLoad.retry}
            retrying={orderLoad.retrying}
            minHeight={SKELETON_HEIGHT}
            gutter={0}
          >
            <OrderSkeleton />
          </StateSlot>
        )}
      </SteadyScroll>
    </SafeScreenView>
  );
}

/** An order may be younger than the list: only one that was read since can tell that it is not there. */
function missingPhase(phase: LoadPhase, isReadSince: boolean): LoadPhase {
  if (phase === 'stale') return 'failed';
  return hasContent(phase) ? (isReadSince ? 'ready' : 'quiet') : phase;
}

const OrderSkeleton = () => (
  <View style={styles.order}>
    <View style={styles.hero}>
      <Skel.Block width={64} height={64} radius={32} />
      <Skel.Text width={110} size={17} />
    </View>
    <Skel.List count={9} variant="kv" />
  </View>
);

const styles = StyleSheet.create({
  screen: { backgroundColor: qel.bg },
  head: { paddingHorizontal: 16 },
  tags: { flexDirection: 'row', gap: 6 },
  content: { paddingHorizontal: 16, paddingBottom: 24 },
  order: { gap: 12 },
  hero: { alignItems: 'center', gap: 10, paddingVertical: 16 },
  none: { textAlign: 'center', paddingVertical: 64 },
});
