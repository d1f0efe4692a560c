import type { MarginMode } from '@contract/venue';
import { isText } from '@/lib/checks';
import { isRecord } from '@/lib/record';
import { looseNumber, venueDecimal } from '@/lib/venueCoin';
import { unrecognized } from '../answers';
import { marginModeOf } from './marginMode';

/** An open position as the venue keeps it. Figures in USDC are 0 where the venue sent none. */
export interface VenuePositionMeta {
  coin: string;
  isolated: boolean;
  leverage: number;
  marginUsed: number;
  positionValue: number;
  /** Signed; never 0. */
  szi: number;
  entryPx?: number;
  /** Null where no price would liquidate it, absent where that is not known. */
  liquidationPx?: number | null;
  unrealizedPnl?: number;
  /** Positive when paid. */
  cumFundingSinceOpen?: number;
}

/** What routing of margin has to know of a position. */
export interface LanePosition {
  coin: string;
  szi: number;
  mode: MarginMode;
  leverage: number;
  positionValue: number;
  marginUsed: number;
}

export interface IsolatedMargin {
  coin: string;
  szi: number;
  marginUsed: number;
  unrealizedPnl?: number;
  markNotional: number;
  /** 0 where there is none. */
  liquidationPx: number;
  leverage: number;
}

/*
 * All three take the `assetPositions` of a `clearinghouseState` answer and throw when a position
 * in it cannot be read.
 */

export function parseVenuePositionMeta(assetPositions: unknown): VenuePositionMeta[] {
  return positionsOf(assetPositions).flatMap((position) => {
    const szi = venueDecimal(position.szi);
    if (szi === null) throw unreadable();
    if (szi === 0) return [];
    const { liquidationPx, cumFunding } = position;
    return [
      {
        coin: position.coin,
        isolated: marginModeOf(leverageOf(position).type) === 'isolated',
        leverage: numberOr0(leverageOf(position).value),
        marginUsed: numberOr0(position.marginUsed),
        positionValue: numberOr0(position.positionValue),
        szi,
        entryPx: price(position.entryPx),
        liquidationPx: liquidationPx === null ? null : price(liquidationPx),
        unrealizedPnl: lenientNumber(position.unrealizedPnl),
        cumFundingSinceOpen: isRecord(cumFunding) ? lenientNumber(cumFunding.sinceOpen) : undefined,
      },
    ];
  });
}

/** Null without a position in this coin. */
export function parseLanePosition(assetPositions: unknown, coin: string): LanePosition | null {
  const position = positionsOf(assetPositions).find((each) => each.coin === coin);
  if (!position) return null;
  const szi = venueDecimal(position.szi);
  if (szi === 0) return null;
  const { value: leverage } = leverageOf(position);
  const positionValue = venueDecimal(position.positionValue);
  const marginUsed = venueDecimal(position.marginUsed);
  if (
    szi === null ||
    positionValue === null ||
    marginUsed === null ||
    typeof leverage !== 'number' ||
    !Number.isFinite(leverage)
  ) {
    throw unreadable();
  }
  return { coin, szi, mode: marginMode(position), leverage, positionValue, marginUsed };
}

/** Null without an isolated position in this coin. */
export function parseIsolatedMargin(assetPositions: unknown, coin: string): IsolatedMargin | null {
  const position = positionsOf(assetPositions).find((each) => each.coin === coin);
  if (!position) return null;
  const szi = lenientNumber(position.szi);
  if (szi === undefined) throw unreadable();
  if (szi === 0 || marginMode(position) === 'cross') return null;
  const marginUsed = lenientNumber(position.marginUsed);
  if (marginUsed === undefined) throw unreadable();
  const unrealizedPnl = looseNumber(position.unrealizedPnl);
  return {
    coin,
    szi,
    marginUsed,
    unrealizedPnl: Number.isFinite(unrealizedPnl) ? unrealizedPnl : undefined,
    markNotional: numberOr0(position.positionValue),
    liquidationPx: numberOr0(position.liquidationPx),
    leverage: numberOr0(leverageOf(position).value),
  };
}

type RawPosition = Record<string, unknown> & { coin: string };

function positionsOf(assetPositions: unknown): RawPosition[] {
  if (!Array.isArray(assetPositions)) throw unreadable();
  return assetPositions.map((entry: unknown) => {
    const position = isRecord(entry) ? entry.position : null;
    if (!isRecord(position) || !isText(position.coin)) throw unreadable();
    return position as RawPosition;
  });
}

const unreadable = () => unrecognized('clearinghouseState');

const leverageOf = ({ leverage }: RawPosition): Record<string, unknown> =>
  isRecord(leverage) ? leverage : {};

function marginMode(position: RawPosition): MarginMode {
  const mode = marginModeOf(leverageOf(position).type);
  if (!mode) throw unreadable();
  return mode;
}

function numberOr0(value: unknown): number {
  const number = looseNumber(value);
  return Number.isFinite(number) ? number : 0;
}

/** A number, or a text that holds one. */
function lenientNumber(value: unknown): number | undefined {
  if (typeof value !== 'number' && (typeof value !== 'string' || value.trim() === '')) {
    return undefined;
  }
  const number = Number(value);
  return Number.isFinite(number) ? number : undefined;
}

function price(value: unknown): number | undefined {
  const number = lenientNumber(value);
  return number !== undefined && number > 0 ? number : undefined;
}
