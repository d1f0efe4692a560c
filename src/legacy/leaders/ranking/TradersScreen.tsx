import { useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { useSettledRows } from '@/ui/controls/useSettledRows';
import { DevBadge } from '@/ui/DevBadge';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { Text } from '@/ui/Text';
import { colors, spacing } from '@/ui/tokens';
import { Dropdown } from '../../kit/Dropdown';
import { ErrorState } from '../../kit/ErrorState';
import { Loading } from '../../kit/Loading';
import type { ReadState } from '../../kit/readState';
import { ToggleChip } from '../../kit/ToggleChip';
import { useLeaderTrade } from '../../opening/useLeaderTrade';
import { TRADER_PERIODS, type TraderPeriod } from '../builtIn/traderFigures';
import { useFollowed } from '../follows/useFollowed';
import { periodWindow, type TraderSort } from './discoverRows';
import { METRICS, onlyFollowed, rankRows } from './rankRows';
import { TraderRow } from './TraderRow';
import { useDiscoverTraders } from './useDiscoverTraders';
import { useRowsInView } from './useRowsInView';

/** Traders by what they did in a period; each leads to their profile. */
export function TradersScreen() {
  const [period, setPeriod] = useState<TraderPeriod>('30d');
  const [sort, setSort] = useState<TraderSort>('roi');
  const [isFollowingOnly, setIsFollowingOnly] = useState(false);
  const traders = useDiscoverTraders(period, sort);
  const follows = useFollowed();
  const { openTrader } = useLeaderTrade();
  const { inView, listProps } = useRowsInView();

  const ranked = rankRows(traders.rows, sort);
  const rows = isFollowingOnly ? onlyFollowed(ranked, follows.followed) : ranked;
  const missing = ranked.length > 0 ? follows : traders;
  const isSettled = useSettledRows(rows.map(({ wallet }) => wallet));

  return (
    <SafeScreenView>
      <View style={styles.header}>
        <View style={styles.line}>
          <View style={styles.titles}>
            <Text variant="title" role="heading">
              Traders
            </Text>
            <Text variant="caption">
              Ranked by {METRICS.find(({ value }) => value === sort)?.label}
            </Text>
          </View>
          <Dropdown
            accessibilityLabel="Time period"
            value={period}
            options={TRADER_PERIODS}
            onChange={(chosen) => setPeriod(chosen as TraderPeriod)}
          />
        </View>
        <View style={styles.line}>
          {METRICS.map(({ value, label }) => (
            <ToggleChip
              key={value}
              label={label}
              isOn={value === sort}
              onPress={() => setSort(value)}
            />
          ))}
          <View style={styles.gap} />
          <ToggleChip
            label="Following"
            isOn={isFollowingOnly}
            onPress={() => setIsFollowingOnly(!isFollowingOnly)}
          />
        </View>
        {traders.source === 'fixture' && <DevBadge />}
      </View>
      <FlatList
        data={rows}
        keyExtractor={({ wallet }) => wallet}
        {...listProps}
        renderItem={({ item }) => (
          <TraderRow
            trader={item}
            sort={sort}
            window={periodWindow(period)}
            isInView={inView.has(item.wallet)}
            isSettled={() => isSettled(item.wallet)}
            onOpen={openTrader}
          />
        )}
        ListEmptyComponent={
          <View style={styles.empty}>
            <NoRows {...missing} isFollowingOnly={isFollowingOnly} />
          </View>
        }
        ListFooterComponent={
          rows.length > 0 ? (
            <Text variant="caption" style={styles.source}>
              {traders.attribution}
            </Text>
          ) : null
        }
      />
    </SafeScreenView>
  );
}

interface NoRowsProps extends ReadState {
  isFollowingOnly: boolean;
}

function NoRows({ isLoading, retry, isFollowingOnly }: NoRowsProps) {
  if (isLoading) return <Loading label="Loading traders…" />;
  if (retry) return <ErrorState onRetry={retry} />;
  return (
    <Text color={colors.text.secondary}>
      {isFollowingOnly ? "You don't follow any traders yet." : 'No traders yet.'}
    </Text>
  );
}

const styles = StyleSheet.create({
  header: { gap: spacing.md, paddingHorizontal: spacing.gutter, paddingVertical: spacing.md },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  titles: { flex: 1, gap: 2 },
  gap: { flex: 1 },
  empty: { padding: spacing.gutter },
  source: { padding: spacing.lg, textAlign: 'center' },
});
