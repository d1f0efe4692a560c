import type { ServerMarketRow } from '@contract/backend';
import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';
import { AssetLogo } from '@/markets/icons/AssetLogo';
import { useIsWatched, useWatchlist } from '@/markets/watchlist/watchlist';
import { Touchable } from '@/ui/controls/Touchable';
import { useGoBack } from '@/ui/frame/useGoBack';
import { Text } from '@/ui/Text';
import { colors, spacing } from '@/ui/tokens';
import { Hip3DeployerBadge } from './notices/Hip3DeployerBadge';
import type { Hip3Meta } from './notices/useHip3Meta';

interface RoomBarProps {
  market: Pick<ServerMarketRow, 'symbol' | 'name'>;
  meta?: Hip3Meta;
  onRisk: () => void;
}

/** Which market the room is about, the way back, and its star. */
export function RoomBar({ market: { symbol, name }, meta, onRisk }: RoomBarProps) {
  const goBack = useGoBack('/trade');
  const isWatched = useIsWatched(symbol);
  const toggle = useWatchlist((watchlist) => watchlist.toggle);
  return (
    <View style={styles.bar}>
      <Touchable role="button" aria-label="Back to markets" hitSlop={12} onPress={goBack}>
        <Ionicons name="chevron-back" size={24} color={colors.text.primary} />
      </Touchable>
      <AssetLogo symbol={symbol} size={26} />
      <View style={styles.identity}>
        <Text variant="heading" role="heading" numberOfLines={1} style={styles.symbol}>
          {symbol}
        </Text>
        {meta ? (
          <Hip3DeployerBadge meta={meta} onPress={onRisk} />
        ) : (
          name !== symbol && (
            <Text variant="caption" numberOfLines={1} style={styles.name}>
              {name}
            </Text>
          )
        )}
      </View>
      <Touchable
        role="button"
        aria-label={isWatched ? 'Remove from watchlist' : 'Add to watchlist'}
        hitSlop={12}
        onPress={() => toggle(symbol)}
      >
        <Ionicons
          name={isWatched ? 'star' : 'star-outline'}
          size={22}
          color={isWatched ? colors.accent.paper : colors.text.muted}
        />
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    paddingHorizontal: spacing.gutter,
    paddingVertical: spacing.md,
  },
  identity: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  symbol: { flexShrink: 0 },
  name: { flexShrink: 1 },
});
