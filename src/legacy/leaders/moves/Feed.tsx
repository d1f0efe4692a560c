import { StyleSheet, View } from 'react-native';
import { Card } from '@/ui/Card';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { Text } from '@/ui/Text';
import { colors, spacing } from '@/ui/tokens';
import { SectionHeader } from '../../cards/SectionHeader';
import { ErrorState } from '../../kit/ErrorState';
import { Skeleton } from '../../kit/Skeleton';
import type { LeaderEvent } from '../../opening/useLeaderTrade';
import { useFollowed } from '../follows/useFollowed';
import { buildFeedItems, ctaFor } from './feed';
import { LeaderEventCard } from './LeaderEventCard';

interface FeedProps {
  events: readonly LeaderEvent[];
  loading: boolean;
  /** There when the moves could not be read. */
  onRetry?: () => unknown;
}

/** What leaders have done lately, those first whom the user follows. */
export function Feed({ events, loading, onRetry }: FeedProps) {
  const items = buildFeedItems(events, useFollowed().followed);
  return (
    <View style={styles.feed}>
      <SectionHeader title="Feed" />
      {items.map((event) => (
        <LeaderEventCard key={event.id} event={event} cta={ctaFor(event)} />
      ))}
      {items.length === 0 && <NoMoves loading={loading} onRetry={onRetry} />}
    </View>
  );
}

function NoMoves({ loading, onRetry }: Omit<FeedProps, 'events'>) {
  if (onRetry) return <ErrorState onRetry={onRetry} />;
  return loading ? <FeedSkeleton /> : <Quiet />;
}

const FeedSkeleton = () => (
  <View aria-label="Loading feed" style={styles.skeleton}>
    {[1, 2].map((card) => (
      <Card key={card}>
        <Skeleton height={14} width="60%" />
        <Skeleton height={11} width="35%" />
      </Card>
    ))}
  </View>
);

const Quiet = () => (
  <Text role="link" color={colors.text.secondary} onPress={() => pushGuarded('/traders')}>
    Markets are quiet. Find a trader →
  </Text>
);

const styles = StyleSheet.create({
  feed: { gap: spacing.md, paddingHorizontal: spacing.gutter },
  skeleton: { gap: spacing.sm },
});
