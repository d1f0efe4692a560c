import { StyleSheet, View } from 'react-native';
import { fmtRelativeTime } from '@/lib/numberFormat';
import { AssetLogo } from '@/markets/icons/AssetLogo';
import { Button } from '@/ui/controls/Button';
import { DevBadge } from '@/ui/DevBadge';
import { useToast } from '@/ui/notices/toast';
import { Sheet, type SheetProps } from '@/ui/sheets/Sheet';
import { SheetScrollView } from '@/ui/sheets/SheetScrollView';
import { Text } from '@/ui/Text';
import { colors, hairlineWidth, spacing } from '@/ui/tokens';
import { useLeaderTrade, type LeaderEvent } from '../../opening/useLeaderTrade';
import { leaderByWallet } from '../builtIn/leaders';
import { canCopy, COPY_TO_COME } from '../copies/canCopy';
import { ClosedTrade } from './ClosedTrade';
import { OpenTrade } from './OpenTrade';
import { TradeAuthor } from './TradeAuthor';

interface LeaderTradeSheetProps extends Pick<SheetProps, 'open' | 'onClose'> {
  event: LeaderEvent;
}

/** One move of a leader. Shut, it has no content, and so reads nothing. */
export const LeaderTradeSheet = ({ open, onClose, event }: LeaderTradeSheetProps) => (
  <Sheet tall open={open} onClose={onClose} label="Leader trade" keepMounted={false}>
    <SheetScrollView
      showsVerticalScrollIndicator={false}
      contentContainerStyle={styles.content}
      style={styles.scroll}
    >
      <TradeAuthor wallet={event.wallet} />
      <Statement event={event} />
      {event.kind === 'close' ? <ClosedTrade event={event} /> : <OpenTrade event={event} />}
      <DevBadge />
    </SheetScrollView>
    <View style={styles.footer}>
      {event.kind === 'close' ? (
        <CopyTrader wallet={event.wallet} onDone={onClose} />
      ) : (
        <CopyThisTrade event={event} />
      )}
    </View>
  </Sheet>
);

function Statement({ event }: { event: LeaderEvent }) {
  const { kind, side, market, leverage, riskPctOfEquity, ts } = event;
  const opened = side === 'long' ? 'Long' : 'Short';
  const color = colors.side[side];
  const age = fmtRelativeTime(ts);
  return (
    <View style={styles.statement}>
      <View style={styles.market}>
        <AssetLogo symbol={market} size={28} />
        <Text variant="title" role="heading" numberOfLines={1} color={color} style={styles.words}>
          {kind === 'close' ? 'Closed' : opened} {market}
        </Text>
        {leverage > 0 && (
          <Text variant="monoStrong" color={color}>
            {leverage}x
          </Text>
        )}
      </View>
      {kind === 'open' && (
        <Text variant="label">
          {riskPctOfEquity > 0 ? `risking ${riskPctOfEquity.toFixed(1)}% of equity · ${age}` : age}
        </Text>
      )}
    </View>
  );
}

function CopyThisTrade({ event }: { event: LeaderEvent }) {
  const { openCopy } = useLeaderTrade();
  const isOffered = canCopy(event.wallet);
  return (
    <>
      <Button title="Copy this trade" disabled={!isOffered} onPress={() => openCopy(event)} />
      {!isOffered && (
        <Text variant="caption" style={styles.note}>
          {COPY_TO_COME}
        </Text>
      )}
    </>
  );
}

function CopyTrader({ wallet, onDone }: { wallet: string; onDone: () => void }) {
  const handle = leaderByWallet(wallet)?.handle;
  const announce = () => {
    onDone();
    useToast
      .getState()
      .show(`Subscription copy of ${handle ?? 'this trader'} is coming with the engine`);
  };
  return <Button title={`Copy ${handle ?? 'trader'}`} onPress={announce} />;
}

const styles = StyleSheet.create({
  scroll: { flex: 1 },
  content: { gap: spacing.lg, paddingHorizontal: spacing.gutter, paddingBottom: spacing.lg },
  statement: { gap: spacing.xs },
  market: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  words: { flexShrink: 1 },
  footer: {
    gap: spacing.sm,
    paddingHorizontal: spacing.gutter,
    paddingTop: spacing.md,
    borderTopWidth: hairlineWidth,
    borderTopColor: colors.border.hairline,
  },
  note: { textAlign: 'center' },
});
