import { parseClearinghouseState } from '../account/clearinghouse';
import { parseVenuePositionMeta } from '../account/positions';
import { parseUserFills, type UserFill } from '../history/fills';

type PositionSide = 'long' | 'short';

/** Another trader's position, to look at: figures that the venue left out are 0. */
export interface TraderPosition {
  coin: string;
  side: PositionSide;
  size: number;
  entryPx: number;
  notional: number;
  unrealizedPnl: number;
  leverage: number;
  liquidationPx: number;
}

export interface TraderFill extends Pick<UserFill, 'coin' | 'px' | 'sz' | 'closedPnl' | 'time'> {
  id: string;
  kind: 'open' | 'close';
  side: PositionSide;
}

const FILLS_SHOWN = 15;

/** Of a `clearinghouseState` answer. */
export const traderPositions = (answer: unknown): TraderPosition[] =>
  parseVenuePositionMeta(parseClearinghouseState(answer, '').assetPositions).map((position) => ({
    coin: position.coin,
    side: position.szi < 0 ? 'short' : 'long',
    size: Math.abs(position.szi),
    entryPx: position.entryPx ?? 0,
    notional: position.positionValue,
    unrealizedPnl: position.unrealizedPnl ?? 0,
    leverage: position.leverage,
    liquidationPx: position.liquidationPx ?? 0,
  }));

/** The newest of a `userFills` answer. */
export const traderFills = (answer: unknown, wallet: string): TraderFill[] =>
  parseUserFills(answer, wallet)
    .slice(0, FILLS_SHOWN)
    .map(({ hash, coin, dir, px, sz, closedPnl, time }, index) => ({
      id: hash || `${coin}-${time}-${index}`,
      coin,
      kind: /Close|Liquidat/.test(dir) ? 'close' : 'open',
      side: dir.includes('Short') ? 'short' : 'long',
      px,
      sz,
      closedPnl,
      time,
    }));
