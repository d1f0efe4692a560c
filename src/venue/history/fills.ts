import type { Side } from '@contract/venue';
import { isFlag, isString, isText, maybe } from '@/lib/checks';
import { isRecord } from '@/lib/record';
import { venueDecimal } from '@/lib/venueCoin';
import { visibleName } from '@/lib/visibleName';
import { isPositiveInteger } from '@/lib/wholeNumber';
import { isIndex, isSide, unrecognized } from '../answers';

/** A trade of the user. */
export interface UserFill {
  coin: string;
  px: number;
  sz: number;
  side: Side;
  /** Epoch milliseconds. */
  time: number;
  /** Signed position before the fill; the balance for a spot coin. */
  startPosition: number;
  closedPnl: number;
  /** The venue's word for what it did, such as "Open Long". */
  dir: string;
  oid: number;
  /** 0 where the venue itself was on the other side: see `fillKey`. */
  tid: number;
  /** Includes `builderFee`. Negative is a rebate. */
  fee: number;
  builderFee: number;
  feeToken: string;
  /** The user took from the book. */
  crossed: boolean;
  hash: string;
  /** The user was the one liquidated. */
  liquidation: boolean;
  /** As the venue wrote it. */
  liquidatedUser?: string;
}

/**
 * Reads an answer of fills in its order. Conversions of spot dust are no trades and left out. Money is
 * summed up from the others, so one that cannot be read voids the answer.
 */
export function parseUserFills(answer: unknown, user: string): UserFill[] {
  if (!Array.isArray(answer)) throw unreadable();
  const address = normal(user);
  const fills: UserFill[] = [];
  for (const row of answer as unknown[]) {
    if (!isRecord(row)) throw unreadable();
    if (!isDustConversion(row)) fills.push(parseFill(row, address));
  }
  return fills;
}

/**
 * What tells a fill from all others of its user. Both sides of a trade share its id, and what the venue
 * settles has none.
 */
export const fillKey = ({ tid, oid, coin, time }: UserFill): string =>
  [tid, oid, coin, time].join(' ');

function parseFill(row: Record<string, unknown>, address: string): UserFill {
  const { coin, side, time, dir, oid, tid, feeToken, crossed, hash, liquidation } = row;
  const px = venueDecimal(row.px);
  const sz = venueDecimal(row.sz);
  const startPosition = venueDecimal(row.startPosition);
  const closedPnl = venueDecimal(row.closedPnl);
  const fee = venueDecimal(row.fee);
  const builderFee = row.builderFee === undefined ? 0 : venueDecimal(row.builderFee);
  if (
    !isText(coin) ||
    !isSide(side) ||
    !isPositiveInteger(time) ||
    !isPositiveInteger(oid) ||
    !isIndex(tid) ||
    !isText(dir) ||
    !isText(feeToken) ||
    !isFlag(crossed) ||
    !isString(hash) ||
    px === null ||
    sz === null ||
    startPosition === null ||
    closedPnl === null ||
    fee === null ||
    builderFee === null ||
    sz <= 0 ||
    px < 0 ||
    !maybe(isRecord)(liquidation)
  ) {
    throw unreadable();
  }
  const fill: UserFill = {
    coin,
    px,
    sz,
    side,
    time,
    startPosition,
    closedPnl,
    dir,
    oid,
    tid,
    fee,
    builderFee,
    feeToken: visibleName(feeToken),
    crossed,
    hash,
    liquidation: false,
  };
  if (isRecord(liquidation)) {
    const { liquidatedUser } = liquidation;
    const isNamed = typeof liquidatedUser === 'string' && liquidatedUser.trim() !== '';
    fill.liquidation = !isNamed || normal(liquidatedUser) === address;
    if (isNamed) fill.liquidatedUser = liquidatedUser;
  }
  return fill;
}

const isDustConversion = ({ tid, dir }: Record<string, unknown>): boolean =>
  tid === 0 && dir === 'Spot Dust Conversion';

const normal = (address: string): string => address.trim().toLowerCase();

const unreadable = () => unrecognized('userFills');
