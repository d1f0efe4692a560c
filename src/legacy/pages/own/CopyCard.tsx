import { StyleSheet, View } from 'react-native';
import { attempt } from '@/core/attempt';
import { fmtNum, fmtRelativeTime, fmtSignedUsd, fmtUsd } from '@/lib/numberFormat';
import { ask } from '@/platform/dialogs';
import { haptics } from '@/platform/haptics';
import { PREVIEW } from '@/settings/auth';
import { Card } from '@/ui/Card';
import { Button } from '@/ui/controls/Button';
import { Divider } from '@/ui/Divider';
import { useToast } from '@/ui/notices/toast';
import { Text } from '@/ui/Text';
import { colors, spacing } from '@/ui/tokens';
import { pnlColor } from '../../cards/PnLText';
import { Badge } from '../../kit/Badge';
import { DetailRow } from '../../kit/DetailRow';
import { LeaderAvatar } from '../../leaders/avatar/LeaderAvatar';
import { leaderByWallet } from '../../leaders/builtIn/leaders';
import { useCopyStore } from '../../leaders/copies/copies';
import type { CopyRelationship, CopyTrade } from '../../leaders/copies/copyRelationship';
import { useLeaderTrade } from '../../opening/useLeaderTrade';

/** One leader whom the user copies. */
export function CopyCard({ copy }: { copy: CopyRelationship }) {
  const { wallet, status, settings, pnlSinceStartUsd, startedAt, recentTrades } = copy;
  const handle = leaderByWallet(wallet)?.handle ?? 'leader';
  const isActive = status === 'active';
  return (
    <Card>
      <View style={styles.head}>
        <LeaderAvatar handle={handle} size={36} />
        <View style={styles.who}>
          <Text numberOfLines={1}>@{handle}</Text>
          <Badge label={isActive ? 'COPYING' : 'PAUSED'} tone={isActive ? 'positive' : 'warning'} />
        </View>
        <View style={styles.result}>
          <Text variant="monoStrong" color={pnlColor(pnlSinceStartUsd)}>
            {fmtSignedUsd(pnlSinceStartUsd)}
          </Text>
          <Text variant="caption">since {fmtRelativeTime(startedAt)}</Text>
        </View>
      </View>
      <Divider />
      <Terms settings={settings} />
      {recentTrades.length > 0 && (
        <>
          <Text variant="caption">RECENT MIRRORED TRADES</Text>
          {recentTrades.map((trade) => (
            <MirroredTrade key={trade.id} trade={trade} />
          ))}
        </>
      )}
      <Actions wallet={wallet} handle={handle} isActive={isActive} />
      {!PREVIEW && (
        <Text variant="caption">
          {isActive ? 'This copy goes on. It' : 'This copy'} can&apos;t be changed in the app yet.
        </Text>
      )}
    </Card>
  );
}

function Terms({ settings }: Pick<CopyRelationship, 'settings'>) {
  const { allocationUsd, leverageCap, stopLossPct, maxPositionUsd } = settings;
  return (
    <>
      {/* The backend tells neither. */}
      {allocationUsd !== undefined && (
        <>
          <DetailRow name="Allocated" value={fmtUsd(allocationUsd)} />
          <DetailRow
            name="Leverage cap"
            value={leverageCap === undefined ? 'Leader’s' : `${fmtNum(leverageCap, 0)}×`}
          />
        </>
      )}
      {stopLossPct !== undefined && (
        <DetailRow name="Stop-loss" value={`${fmtNum(stopLossPct, 0)}%`} />
      )}
      {maxPositionUsd !== undefined && (
        <DetailRow name="Max position" value={fmtUsd(maxPositionUsd)} />
      )}
    </>
  );
}

function MirroredTrade({ trade }: { trade: CopyTrade }) {
  const { kind, side, market, notionalUsd, realizedPnlUsd, occurredAt } = trade;
  const verb = kind === 'open' ? 'Opened' : 'Closed';
  return (
    <View style={styles.trade}>
      <Text variant="label" numberOfLines={1} color={colors.text.primary} style={styles.what}>
        {`${verb} ${side === 'long' ? 'Long' : 'Short'} ${market}`}
        <Text variant="label" color={colors.text.muted}>
          {`  ·  ${fmtRelativeTime(occurredAt)}`}
        </Text>
      </Text>
      <Text variant="monoLabel" color={pnlColor(realizedPnlUsd)}>
        {realizedPnlUsd === undefined ? fmtUsd(notionalUsd) : fmtSignedUsd(realizedPnlUsd)}
      </Text>
    </View>
  );
}

interface ActionsProps {
  wallet: string;
  handle: string;
  isActive: boolean;
}

/** They reach no backend: where a copy moves money, none of them may look as if it did. */
function Actions({ wallet, handle, isActive }: ActionsProps) {
  const { openCopySetup } = useLeaderTrade();
  const { pauseCopy, resumeCopy, stopCopy } = useCopyStore.getState();
  const { show } = useToast.getState();

  function turn() {
    attempt(haptics.select);
    (isActive ? pauseCopy : resumeCopy)(wallet);
    show(`${isActive ? 'Paused' : 'Resumed'} copying ${handle}`);
  }

  async function stop() {
    const answer = await ask({
      title: `Stop copying ${handle}?`,
      message:
        "You'll stop mirroring their new trades. Any open copied positions stay until you close them.",
      buttons: [
        { key: 'cancel', label: 'Cancel', kind: 'cancel' },
        { key: 'stop', label: 'Stop', kind: 'destructive' },
      ],
    });
    if (answer !== 'stop') return;
    stopCopy(wallet);
    attempt(haptics.success);
    show(`Stopped copying ${handle}`);
  }

  const look = { size: 'compact', disabled: !PREVIEW, style: styles.button } as const;
  return (
    <View style={styles.buttons}>
      <Button {...look} variant="secondary" title="Adjust" onPress={() => openCopySetup(wallet)} />
      <Button {...look} variant="secondary" title={isActive ? 'Pause' : 'Resume'} onPress={turn} />
      <Button {...look} variant="destructive" title="Stop" onPress={() => void stop()} />
    </View>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  who: { flex: 1, gap: spacing.xs },
  result: { alignItems: 'flex-end', gap: 2 },
  trade: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacing.md,
  },
  what: { flexShrink: 1 },
  buttons: { flexDirection: 'row', gap: spacing.sm, marginTop: spacing.sm },
  button: { flex: 1 },
});
