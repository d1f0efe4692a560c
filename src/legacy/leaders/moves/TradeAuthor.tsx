import { StyleSheet, View } from 'react-native';
import { fmtPct } from '@/lib/numberFormat';
import { Touchable } from '@/ui/controls/Touchable';
import { Text } from '@/ui/Text';
import { colors, spacing } from '@/ui/tokens';
import { pnlColor } from '../../cards/PnLText';
import { useLeaderTrade } from '../../opening/useLeaderTrade';
import { LeaderAvatar } from '../avatar/LeaderAvatar';
import { LeaderName } from '../avatar/LeaderName';
import { leaderByWallet, type Leader } from '../builtIn/leaders';
import { FollowButton } from '../follows/FollowButton';

/** Whose trade it is; leads to their profile. */
export function TradeAuthor({ wallet }: { wallet: string }) {
  const { openTrader } = useLeaderTrade();
  const leader = leaderByWallet(wallet);
  return (
    <View style={styles.row}>
      <Touchable
        role="button"
        aria-label={`${leader?.handle ?? 'trader'} profile`}
        onPress={() => openTrader(wallet)}
        style={styles.author}
      >
        <LeaderAvatar handle={leader?.handle ?? '?'} size={40} />
        <View style={styles.column}>
          <LeaderName handle={leader?.handle ?? 'leader'} xHandle={leader?.xHandle} />
          {leader && <Record leader={leader} />}
        </View>
      </Touchable>
      <FollowButton wallet={wallet} />
    </View>
  );
}

function Record({ leader: { entry } }: { leader: Leader }) {
  const returnPct = Number(entry.metrics.twr) * 100;
  return (
    <>
      <Text variant="monoCaption" color={colors.text.muted}>
        30d{' '}
        <Text variant="monoCaption" color={pnlColor(returnPct)}>
          {fmtPct(returnPct)}
        </Text>
        {' · maxDD '}
        <Text variant="monoCaption" color={colors.margin.caution}>
          {fmtPct(Number(entry.metrics.maxDrawdown) * 100)}
        </Text>
      </Text>
      <Text variant="caption">
        {entry.verifiedSince ? `verified since ${entry.verifiedSince.slice(0, 10)}` : 'verified'}
      </Text>
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  author: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  column: { flex: 1, gap: 2 },
});
