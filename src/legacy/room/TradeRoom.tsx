import type { ServerMarketRow } from '@contract/backend';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useIsAuthenticated } from '@/auth/authContext';
import { Button } from '@/ui/controls/Button';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { SteadyScroll } from '@/ui/frame/SteadyScroll';
import { useRouteParams } from '@/ui/frame/useRouteParams';
import { colors, hairlineWidth, spacing } from '@/ui/tokens';
import { useOwnPositions } from '../cards/useOwnPositions';
import { PageRest } from '../kit/PageRest';
import { useTicket } from '../opening/useTicket';
import { MarketTabs } from './MarketTabs';
import { Hip3Banner } from './notices/Hip3Banner';
import { Hip3QueuedNote } from './notices/Hip3QueuedNote';
import { Hip3RiskSheet } from './notices/Hip3RiskSheet';
import { useHip3Meta } from './notices/useHip3Meta';
import { RoomBar } from './RoomBar';
import { RoomFigures } from './RoomFigures';
import { LoadingRoom, NoRoom } from './RoomStates';
import { useRoomMarket } from './useRoomMarket';
import { MarketVisual } from './visual/MarketVisual';

/** The older page of one perpetual market. */
export function TradeRoom() {
  const symbol = useRouteParams().symbol || 'BTC';
  return (
    <SafeScreenView>
      <PageRest>
        {/* Another market begins with its own first tab. */}
        <Room key={symbol} symbol={symbol} />
      </PageRest>
    </SafeScreenView>
  );
}

function Room({ symbol }: { symbol: string }) {
  const { market, isLoading, isUnknown, retry } = useRoomMarket(symbol);
  if (market) return <MarketRoom market={market} />;
  if (isLoading) return <LoadingRoom symbol={symbol} />;
  return <NoRoom symbol={symbol} isUnknown={isUnknown} onRetry={retry} />;
}

function MarketRoom({ market }: { market: ServerMarketRow }) {
  const { symbol } = market;
  const meta = useHip3Meta(symbol);
  const [isRiskOpen, setIsRiskOpen] = useState(false);
  const position = useOwnPositions().positions.find((held) => held.symbol === symbol);
  return (
    <>
      <RoomBar market={market} meta={meta} onRisk={() => setIsRiskOpen(true)} />
      {meta && <Hip3Banner meta={meta} />}
      <SteadyScroll showsVerticalScrollIndicator={false} contentContainerStyle={styles.content}>
        <RoomFigures market={market} />
        <MarketVisual
          symbol={symbol}
          risk={
            position && {
              entry: position.entryPrice,
              liq: position.liquidationPrice,
              tp: position.takeProfit,
              sl: position.stopLoss,
            }
          }
        />
        <MarketTabs symbol={symbol} price={Number(market.price)} position={position} />
      </SteadyScroll>
      {meta && <Hip3QueuedNote meta={meta} />}
      <Actions symbol={symbol} />
      {meta && <Hip3RiskSheet meta={meta} open={isRiskOpen} onClose={() => setIsRiskOpen(false)} />}
    </>
  );
}

function Actions({ symbol }: { symbol: string }) {
  const isSignedIn = useIsAuthenticated();
  const { openTicket } = useTicket();
  const { bottom } = useSafeAreaInsets();
  const trade = (side: 'long' | 'short') =>
    isSignedIn ? openTicket({ symbol, side }) : pushGuarded('/welcome');
  return (
    <View style={[styles.actions, { paddingBottom: Math.max(spacing.xs, bottom - spacing.md) }]}>
      <Button
        title="Buy / Long"
        variant="long"
        onPress={() => trade('long')}
        style={styles.action}
      />
      <Button
        title="Sell / Short"
        variant="short"
        onPress={() => trade('short')}
        style={styles.action}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  content: {
    gap: spacing.lg,
    paddingHorizontal: spacing.gutter,
    paddingTop: spacing.sm,
    paddingBottom: spacing.xl,
  },
  actions: {
    flexDirection: 'row',
    gap: spacing.md,
    paddingHorizontal: spacing.gutter,
    paddingTop: spacing.sm,
    borderTopWidth: hairlineWidth,
    borderTopColor: colors.border.hairline,
  },
  action: { flex: 1 },
});
