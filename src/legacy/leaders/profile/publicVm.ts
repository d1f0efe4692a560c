import type { TraderSnapshot } from '@contract/backend';
import { knownFigure } from '@/lib/knownFigure';
import { isVenueSpotCoin } from '@/lib/venueCoin';
import type { PositionPreview } from '@/positions/previews/positionPreview';
import { shortWalletAddress } from '@/ui/figures/addressEnds';
import type { TraderFill, TraderPosition } from '@/venue/traders/traderView';
import type { LeaderEvent } from '../../opening/useLeaderTrade';
import type { TraderVM } from './traderVM';

interface TraderAtVenue {
  positions: readonly TraderPosition[];
  fills: readonly TraderFill[];
}

/** Of what the backend and the venue know of a wallet; either of them may not have answered. */
export function publicVm(
  wallet: string,
  snapshot: Partial<TraderSnapshot> = {},
  { positions, fills }: TraderAtVenue,
): TraderVM {
  const { leaderboard } = snapshot;
  const roi = knownFigure(leaderboard?.month?.roi);
  return {
    wallet,
    handle: snapshot.handle || shortWalletAddress(wallet),
    verified: snapshot.claimed === true,
    xHandle: snapshot.xHandle || undefined,
    equity: equityOf(snapshot),
    pnl30dUsd: knownFigure(leaderboard?.month?.pnl),
    pnl30dPct: roi === undefined ? undefined : roi * 100,
    curve: [],
    positions: positions.map(previewOf),
    activity: fills
      // A coin that was bought is no position that was opened.
      .filter(({ coin }) => !isVenueSpotCoin(coin))
      .map((fill) => moveOf(fill, wallet, positions)),
    simulated: false,
    funded: true,
  };
}

/** The backend sends the number 0 for an equity that it has not read. */
const equityOf = ({ equity, leaderboard }: Partial<TraderSnapshot>): number | undefined =>
  (equity === 0 ? undefined : knownFigure(equity)) ?? knownFigure(leaderboard?.accountValue);

const previewOf = (position: TraderPosition): PositionPreview => ({
  id: position.coin,
  symbol: position.coin,
  side: position.side,
  unrealizedPnl: position.unrealizedPnl,
  notional: position.notional,
  marginLevel: 'healthy',
  stopsNeedConfirmation: false,
  ...(position.leverage > 0 && { leverage: position.leverage }),
  ...(position.entryPx > 0 && { entryPrice: position.entryPx }),
  ...(position.liquidationPx > 0 && { liquidationPrice: position.liquidationPx }),
});

const moveOf = (
  { id, coin, kind, side, px, closedPnl, time }: TraderFill,
  wallet: string,
  positions: readonly TraderPosition[],
): LeaderEvent => ({
  id,
  wallet,
  kind,
  market: coin,
  side,
  leverage: positions.find((position) => position.coin === coin)?.leverage ?? 0,
  riskPctOfEquity: 0,
  ts: new Date(time).toISOString(),
  // Of a close the venue tells the price at which it ended, not where it began.
  ...(kind === 'close' ? { realizedPnlUsd: closedPnl } : { entryPrice: px }),
});
