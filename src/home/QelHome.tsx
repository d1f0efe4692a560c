import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { queryKeys } from '@/core/cache/queryKeys';
import { AddFundsSheet } from '@/funds/deposit/entry/AddFundsSheet';
import { usePullToRefresh } from '@/portfolio/balances/usePullToRefresh';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { SteadyScroll } from '@/ui/frame/SteadyScroll';
import { PullToRefresh } from '@/ui/loading/PullToRefresh';
import { qel } from '@/ui/tokens';
import { ScreenHoldProvider } from '@/venue/screen/ScreenHoldProvider';
import { HomeBalance } from './balance/HomeBalance';
import { HomeBanner } from './HomeBanner';
import { HomeHeader } from './HomeHeader';
import { HomeMarkets } from './widgets/HomeMarkets';

/** The home tab: what the user owns, and what moves. */
export function QelHome() {
  const [isAddingFunds, setIsAddingFunds] = useState(false);
  const { refreshing, onRefresh } = usePullToRefresh([queryKeys.markets, queryKeys.notifications]);
  return (
    <SafeScreenView style={styles.screen}>
      <ScreenHoldProvider>
        <SteadyScroll
          contentContainerStyle={styles.content}
          refreshControl={<PullToRefresh refreshing={refreshing} onRefresh={onRefresh} />}
        >
          <HomeHeader />
          <HomeBalance onAddFunds={() => setIsAddingFunds(true)} />
          <HomeBanner />
          <HomeMarkets />
        </SteadyScroll>
      </ScreenHoldProvider>
      <AddFundsSheet open={isAddingFunds} onClose={() => setIsAddingFunds(false)} />
    </SafeScreenView>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: qel.bg },
  content: { gap: 16, paddingTop: 8, paddingBottom: 24 },
});
