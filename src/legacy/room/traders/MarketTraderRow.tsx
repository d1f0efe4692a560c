import type { MarketTrader } from '@contract/backend';
import { StyleSheet, View } from 'react-native';
import { fmtCompactUsd } from '@/lib/numberFormat';
import { shortWalletAddress } from '@/ui/figures/addressEnds';
import { Text } from '@/ui/Text';
import { colors, hairlineWidth, radii, spacing } from '@/ui/tokens';
import { LeaderAvatar } from '../../leaders/avatar/LeaderAvatar';
import { LeaderName } from '../../leaders/avatar/LeaderName';
import { FollowButton } from '../../leaders/follows/FollowButton';
import { asOfTime } from '../../leaders/moves/asOfTime';
import { fmtCoinPrice } from '../../prices/coinPrice';

interface MarketTraderRowProps {
  trader: MarketTrader;
  szDecimals?: number;
  /** Of its list: no line stands below it. */
  isLast: boolean;
  /** Whether a tap can have been meant for this row. */
  isSettled: () => boolean;
}

export function MarketTraderRow({ trader, szDecimals, isLast, isSettled }: MarketTraderRowProps) {
  const { wallet, handle, leverage, entryPrice, notional, asOf } = trader;
  const side = trader.side === 'long' ? 'long' : 'short';
  const color = colors.side[side];
  return (
    <View style={[styles.row, !isLast && styles.ruled]}>
      <View style={[styles.edge, { backgroundColor: color }]} />
      <LeaderAvatar handle={handle || wallet} size={32} />
      <View style={styles.column}>
        <View style={styles.line}>
          <View style={styles.name}>
            {handle ? (
              <LeaderName handle={handle} />
            ) : (
              <Text variant="monoCaption" color={colors.text.secondary}>
                {shortWalletAddress(wallet)}
              </Text>
            )}
          </View>
          <FollowButton wallet={wallet} isSettled={isSettled} />
        </View>
        <Text variant="monoCaption" numberOfLines={1}>
          <Text variant="monoCaption" color={color}>
            {side === 'long' ? 'Long' : 'Short'} {leverage}x
          </Text>
          {` · entry ${fmtCoinPrice(entryPrice, szDecimals)} · ${fmtCompactUsd(notional)}`}
        </Text>
        <Text variant="monoCaption">as of {asOfTime(asOf)}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, paddingVertical: spacing.md },
  ruled: { borderBottomWidth: hairlineWidth, borderBottomColor: colors.border.hairline },
  edge: { alignSelf: 'stretch', width: 3, borderRadius: radii.pill },
  column: { flex: 1, gap: spacing.xs },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  name: { flex: 1 },
});
