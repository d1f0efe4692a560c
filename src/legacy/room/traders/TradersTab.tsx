import type { MarketTrader, MarketTraders } from '@contract/backend';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIsAuthenticated } from '@/auth/authContext';
import { fmtCompactUsd } from '@/lib/numberFormat';
import { useSettledRows } from '@/ui/controls/useSettledRows';
import { DevBadge } from '@/ui/DevBadge';
import { Text } from '@/ui/Text';
import { colors, radii, spacing } from '@/ui/tokens';
import { ErrorState } from '../../kit/ErrorState';
import { Loading } from '../../kit/Loading';
import { ToggleChip } from '../../kit/ToggleChip';
import { UntilRead } from '../../kit/UntilRead';
import { isFollowing } from '../../leaders/follows/follows';
import { useFollowed } from '../../leaders/follows/useFollowed';
import { useSzDecimals } from '../../prices/useSzDecimals';
import { longShare } from './longShare';
import { MarketTraderRow } from './MarketTraderRow';
import { useMarketTraders } from './useMarketTraders';

interface TradersTabProps {
  symbol: string;
  price: number;
}

/** Who is long and who is short in a market. */
export function TradersTab({ symbol, price }: TradersTabProps) {
  const isSignedIn = useIsAuthenticated();
  const { data, source, retry } = useMarketTraders(symbol, price);
  const follows = useFollowed();
  const szDecimals = useSzDecimals(symbol);
  const [isVerifiedOnly, setIsVerifiedOnly] = useState(false);
  const [isFollowingOnly, setIsFollowingOnly] = useState(false);
  const isShown = ({ claimed, wallet }: MarketTrader) =>
    (claimed || !isVerifiedOnly) && (!isFollowingOnly || isFollowing(follows.followed, wallet));
  const traders = data?.traders.filter(isShown) ?? [];
  const isSettled = useSettledRows(traders.map(({ wallet }) => wallet));
  if (!data) {
    if (!isSignedIn) {
      return <Text color={colors.text.secondary}>Sign in to see who trades {symbol}.</Text>;
    }
    return retry ? <ErrorState onRetry={retry} /> : <Loading label="Loading traders…" />;
  }

  return (
    <View style={styles.tab}>
      <Sides {...data.aggregates} />
      <View style={styles.line}>
        <ToggleChip
          label="✓ Verified"
          isOn={isVerifiedOnly}
          onPress={() => setIsVerifiedOnly(!isVerifiedOnly)}
        />
        <ToggleChip
          label="Following"
          isOn={isFollowingOnly}
          onPress={() => setIsFollowingOnly(!isFollowingOnly)}
        />
        {source === 'fixture' && <DevBadge />}
      </View>
      {traders.length === 0 && (
        <UntilRead read={isFollowingOnly ? follows : { isLoading: false }}>
          <Text color={colors.text.secondary}>
            {isFollowingOnly
              ? `You don't follow anyone trading ${symbol} yet.`
              : isVerifiedOnly
                ? 'No verified traders here yet.'
                : 'No traders above the floor yet.'}
          </Text>
        </UntilRead>
      )}
      <View>
        {traders.map((trader, place) => (
          <MarketTraderRow
            key={trader.wallet}
            trader={trader}
            szDecimals={szDecimals}
            isLast={place === traders.length - 1}
            isSettled={() => isSettled(trader.wallet)}
          />
        ))}
      </View>
    </View>
  );
}

function Sides({
  longCount,
  shortCount,
  longNotional,
  shortNotional,
}: MarketTraders['aggregates']) {
  const { long, short } = colors.side;
  return (
    <>
      <View style={styles.sides}>
        <Text variant="monoLabel" color={colors.text.muted}>
          <Text variant="monoLabel" color={long}>
            {longCount} long
          </Text>
          {' · '}
          <Text variant="monoLabel" color={short}>
            {shortCount} short
          </Text>
        </Text>
        <Text variant="monoCaption">
          {fmtCompactUsd(longNotional)} / {fmtCompactUsd(shortNotional)}
        </Text>
      </View>
      <View style={styles.bar}>
        <View
          style={{ width: `${longShare(longNotional, shortNotional)}%`, backgroundColor: long }}
        />
        <View style={[styles.rest, { backgroundColor: short }]} />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  tab: { gap: spacing.md },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  sides: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: spacing.md,
  },
  bar: { flexDirection: 'row', height: 4, borderRadius: radii.pill, overflow: 'hidden' },
  rest: { flex: 1 },
});
