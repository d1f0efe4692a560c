import { StyleSheet, View } from 'react-native';
import { fmtNum, fmtPct, fmtRelativeTime, fmtSignedUsd } from '@/lib/numberFormat';
import { AssetLogo } from '@/markets/icons/AssetLogo';
import { Button } from '@/ui/controls/Button';
import { DevBadge } from '@/ui/DevBadge';
import { Text } from '@/ui/Text';
import { colors, hairlineWidth, spacing } from '@/ui/tokens';
import { pnlColor } from '../../cards/PnLText';
import { ListRow } from '../../kit/ListRow';
import { useLeaderTrade, type LeaderEvent } from '../../opening/useLeaderTrade';
import { fmtCoinPrice } from '../../prices/coinPrice';
import { useSzDecimals } from '../../prices/useSzDecimals';
import { LeaderAvatar } from '../avatar/LeaderAvatar';
import { LeaderName } from '../avatar/LeaderName';
import { leaderByWallet, type Leader } from '../builtIn/leaders';
import { canCopy } from '../copies/canCopy';
import { FollowButton } from '../follows/FollowButton';
import { DriftBar, driftTone } from './DriftBar';
import { openStaleness, priceMove } from './lateness';
import { TradeStat } from './TradeStat';

interface LeaderEventCardProps {
  event: LeaderEvent;
  /** From `ctaFor`. */
  cta: 'open_market' | 'none';
  /** Off where the page is about its author. */
  showAuthor?: boolean;
}

/** One move of a leader. */
export function LeaderEventCard({ event, cta, showAuthor = true }: LeaderEventCardProps) {
  const { openTrade, openCopy } = useLeaderTrade();
  const leader = leaderByWallet(event.wallet);
  if (showAuthor && !leader) return null;

  const author = showAuthor ? leader : undefined;
  return (
    <View style={styles.card}>
      <ListRow
        aria-label={`${leader?.handle ?? 'trader'} ${event.market} trade detail`}
        onPress={() => openTrade(event)}
        style={styles.move}
      >
        {author && <LeaderAvatar handle={author.handle} size={AVATAR_SIZE} />}
        <View style={styles.column}>
          {author && <Author leader={author} />}
          <Statement event={event} />
          {event.kind === 'close' ? <Result event={event} /> : <Figures event={event} />}
        </View>
      </ListRow>
      {author && (
        <View style={styles.follow}>
          <FollowButton wallet={event.wallet} />
        </View>
      )}
      {cta === 'open_market' && canCopy(event.wallet) && (
        <Button
          size="compact"
          title="Copy"
          onPress={() => openCopy(event)}
          style={author && styles.besideAvatar}
        />
      )}
      <DevBadge />
    </View>
  );
}

function Author({ leader: { entry, handle, xHandle } }: { leader: Leader }) {
  const returnPct = Number(entry.metrics.twr) * 100;
  const winPct = Math.round(Number(entry.metrics.winRate) * 100);
  return (
    <View style={styles.author}>
      <LeaderName handle={handle} xHandle={xHandle} />
      <Text
        variant="monoCaption"
        color={colors.text.muted}
        aria-label={`${handle} ${fmtPct(returnPct)} 30d, ${winPct}% win`}
      >
        30d{' '}
        <Text variant="monoCaption" color={pnlColor(returnPct)}>
          {fmtPct(returnPct)}
        </Text>
        {' · win '}
        <Text variant="monoCaption" color={pnlColor(winPct - 50)}>
          {winPct}%
        </Text>
      </Text>
    </View>
  );
}

function Statement({ event: { kind, side, market, leverage, ts } }: { event: LeaderEvent }) {
  const opened = side === 'long' ? 'Longed' : 'Shorted';
  const verb = kind === 'close' ? 'Closed' : opened;
  return (
    <View style={styles.statement}>
      <AssetLogo symbol={market} size={20} />
      <Text variant="heading" numberOfLines={1} style={styles.shrinking}>
        {`${verb} ${market}`}
      </Text>
      {leverage > 0 && <Text variant="monoStrong">{leverage}x</Text>}
      <Text variant="caption">· {fmtRelativeTime(ts)}</Text>
    </View>
  );
}

function Result({ event: { realizedPnlUsd } }: { event: LeaderEvent }) {
  const text = fmtSignedUsd(realizedPnlUsd);
  return (
    <Text
      variant="monoStrong"
      color={pnlColor(realizedPnlUsd ?? 0)}
      aria-label={`realized ${text}`}
      style={styles.result}
    >
      {text}
    </Text>
  );
}

function Figures({ event }: { event: LeaderEvent }) {
  const { market, entryPrice, pnlPct, riskPctOfEquity, driftCostPct } = event;
  const szDecimals = useSzDecimals(market);
  const move = priceMove(event);
  const tone = driftTone(move.isBetter);
  const nowPrice = fmtCoinPrice(move.nowPrice, szDecimals);
  const change = `${fmtNum(move.pct, 1)}%`;
  const compared = `${move.isBetter ? 'better' : 'worse'} than their entry`;
  return (
    <>
      <View style={styles.stats}>
        <TradeStat label="Entry" value={fmtCoinPrice(entryPrice, szDecimals)} />
        <TradeStat
          label="PnL"
          value={fmtPct(pnlPct)}
          color={pnlPct === undefined ? undefined : pnlColor(pnlPct)}
        />
        <TradeStat
          label="Exposure"
          value={riskPctOfEquity > 0 ? `${riskPctOfEquity.toFixed(1)}%` : '—'}
        />
      </View>
      {openStaleness(event) === 'drifted' && (
        <DriftBar
          tone={tone}
          driftPct={driftCostPct}
          label={`now ${nowPrice}, ${change} ${compared}`}
        >
          now{' '}
          <Text variant="monoLabel" color={tone}>
            {nowPrice}
          </Text>{' '}
          ·{' '}
          <Text variant="monoLabel" color={tone}>
            {change}
          </Text>{' '}
          {compared}
        </DriftBar>
      )}
    </>
  );
}

const AVATAR_SIZE = 36;

const styles = StyleSheet.create({
  card: {
    paddingBottom: spacing.lg,
    borderBottomWidth: hairlineWidth,
    borderBottomColor: colors.border.hairline,
  },
  move: {
    flexDirection: 'row',
    gap: spacing.md,
    paddingTop: spacing.lg,
    paddingBottom: spacing.md,
  },
  column: { flex: 1, gap: spacing.md },
  // With room for the pill, which is a button of its own.
  author: { gap: 2, paddingRight: 88 },
  follow: { position: 'absolute', top: spacing.lg, right: 0 },
  besideAvatar: { marginLeft: AVATAR_SIZE + spacing.md },
  statement: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  shrinking: { flexShrink: 1 },
  result: { fontSize: 22, lineHeight: 26 },
  stats: { flexDirection: 'row', gap: spacing.sm },
});
