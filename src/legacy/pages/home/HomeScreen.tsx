import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { fmtDateTime } from '@/lib/timeFormat';
import { useLiveMarketRows } from '@/markets/rows/useLiveMarketRows';
import { clock } from '@/platform/clock';
import { PREVIEW } from '@/settings/auth';
import { useSettledRows } from '@/ui/controls/useSettledRows';
import { DevBadge } from '@/ui/DevBadge';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { SteadyScroll } from '@/ui/frame/SteadyScroll';
import { spacing } from '@/ui/tokens';
import { PositionPreviewCard } from '../../cards/PositionPreviewCard';
import { SectionHeader } from '../../cards/SectionHeader';
import { useOwnPositions } from '../../cards/useOwnPositions';
import { ErrorState } from '../../kit/ErrorState';
import { PageRest } from '../../kit/PageRest';
import { Feed } from '../../leaders/moves/Feed';
import { useLeaders } from '../../leaders/moves/useLeaders';
import { useTicket } from '../../opening/useTicket';
import { useWorth } from '../../worth/useWorth';
import { signalsFromAssets } from './anomalySignals';
import { AnomalyTicker } from './AnomalyTicker';
import { Bell } from './Bell';
import { MarginWatch } from './MarginWatch';
import { PortfolioCard } from './PortfolioCard';

/** The older home: the account, its positions, and what goes on at the markets and among leaders. */
export const HomeScreen = () => (
  <SafeScreenView>
    <PageRest>
      <Home />
    </PageRest>
  </SafeScreenView>
);

function Home() {
  const { positions, openPositions, read } = useOwnPositions();
  const { openManage } = useTicket();
  const isUnknown = read.isError && positions.length === 0;
  const isSettled = useSettledRows(positions.map(({ id }) => id));
  return (
    <>
      <SteadyScroll contentContainerStyle={styles.content}>
        <View style={styles.section}>
          <SectionHeader title="Vorlo" right={<Bell />} />
        </View>
        <Portfolio />
        {(positions.length > 0 || isUnknown) && (
          <View style={styles.section}>
            <SectionHeader title="Positions" />
            {positions.map((position, i) => (
              <PositionPreviewCard
                key={position.id}
                position={position}
                isLast={i === positions.length - 1}
                onPress={() => isSettled(position.id) && openManage(position.id)}
              />
            ))}
            {isUnknown && (
              <View style={styles.unknown}>
                <ErrorState message="Positions didn't load — try again." onRetry={read.refetch} />
              </View>
            )}
            {PREVIEW && <DevBadge />}
          </View>
        )}
        <Anomalies />
        <LeaderFeed />
      </SteadyScroll>
      <MarginWatch positions={read.data || PREVIEW ? openPositions : null} />
    </>
  );
}

/** Alone drawn again with every mark of an open position. */
function Portfolio() {
  const { total, spans } = useWorth();
  const today = spans?.['1D'];
  return <PortfolioCard total={total ?? undefined} today={today?.isUnknown ? undefined : today} />;
}

function Anomalies() {
  const { assets } = useLiveMarketRows(false);
  return <AnomalyTicker signals={signalsFromAssets(assets)} asOf={useChangeTime(assets)} />;
}

/** The time of day at which the value became another one. */
function useChangeTime(value: unknown): string {
  const [seen, setSeen] = useState(() => ({ value, at: clock.now() }));
  if (seen.value !== value) setSeen({ value, at: clock.now() });
  return fmtDateTime(seen.at).slice(11);
}

function LeaderFeed() {
  const { events, isLoading, retry } = useLeaders();
  return <Feed events={events} loading={isLoading} onRetry={retry} />;
}

const styles = StyleSheet.create({
  content: { gap: spacing.xl, paddingTop: spacing.md, paddingBottom: spacing.xxl },
  section: { paddingHorizontal: spacing.gutter },
  unknown: { marginTop: spacing.md },
});
