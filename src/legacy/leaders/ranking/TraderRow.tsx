import { StyleSheet, View } from 'react-native';
import { AssetLogo } from '@/markets/icons/AssetLogo';
import { shortWalletAddress } from '@/ui/figures/addressEnds';
import { Text } from '@/ui/Text';
import { colors, hairlineWidth, spacing } from '@/ui/tokens';
import type { SparklineWindow } from '@/venue/traders/sparkline';
import { useHlSparkline } from '@/venue/traders/useHlSparkline';
import { pnlColor } from '../../cards/PnLText';
import { ListRow } from '../../kit/ListRow';
import { MiniLineChart } from '../../kit/MiniLineChart';
import { LeaderAvatar } from '../avatar/LeaderAvatar';
import { LeaderName } from '../avatar/LeaderName';
import { FollowButton } from '../follows/FollowButton';
import { receiptsLine } from '../track/receiptsLine';
import type { DiscoverRow, TraderSort } from './discoverRows';
import { metricFor } from './rankRows';

interface TraderRowProps {
  trader: DiscoverRow;
  sort: TraderSort;
  window: SparklineWindow;
  /** Each line costs a read at the venue. */
  isInView: boolean;
  /** Whether a tap can have been meant for this row. */
  isSettled: () => boolean;
  onOpen: (wallet: string) => void;
}

export function TraderRow({ trader, sort, window, isInView, isSettled, onOpen }: TraderRowProps) {
  const { wallet, xHandle, returnPct, markets } = trader;
  const handle = trader.handle || shortWalletAddress(wallet);
  const receipts = receiptsLine(trader);
  const metric = metricFor(trader, sort);
  const points = useHlSparkline(wallet, window, isInView);
  return (
    <View style={styles.row}>
      <ListRow
        aria-label={handle}
        onPress={() => isSettled() && onOpen(wallet)}
        style={styles.trader}
      >
        <LeaderAvatar handle={handle} size={40} />
        <View style={styles.column}>
          <LeaderName handle={handle} xHandle={xHandle} />
          <View style={styles.line}>
            <View style={styles.chart}>
              <MiniLineChart points={points ?? []} height={28} color={pnlColor(returnPct)} />
            </View>
            <Text variant="mono" numberOfLines={1} color={metric.color} style={styles.metric}>
              {metric.text}
            </Text>
          </View>
          {(receipts !== null || markets.length > 0) && (
            <View style={styles.line}>
              <Text variant="caption" numberOfLines={1} style={styles.receipts}>
                {receipts}
              </Text>
              {markets.map((market) => (
                <AssetLogo key={market} symbol={market} size={16} />
              ))}
            </View>
          )}
        </View>
      </ListRow>
      <FollowButton wallet={wallet} isSettled={isSettled} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingRight: spacing.gutter,
    borderBottomWidth: hairlineWidth,
    borderBottomColor: colors.border.hairline,
  },
  // Beside the pill, which is a button of its own.
  trader: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    paddingLeft: spacing.gutter,
    paddingRight: spacing.md,
    paddingVertical: spacing.md,
  },
  column: { flex: 1, gap: 2 },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  metric: { flex: 1, minWidth: 52, textAlign: 'right' },
  receipts: { flex: 1 },
  // The row takes the touches.
  chart: { width: 56, height: 28, pointerEvents: 'none' },
});
