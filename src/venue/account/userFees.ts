import { isString } from '@/lib/checks';
import { isRecord } from '@/lib/record';
import { unrecognized } from '../answers';

/** Fractions: 0.0004 is 0.04 %. A maker rate may be negative, a rebate. */
interface TradeFees {
  takerRate: number;
  makerRate: number;
}

export interface SpotFees extends TradeFees {
  /** From 0 to below 1. */
  referralDiscount: number;
}

export interface UserFees {
  perp: TradeFees;
  spot: SpotFees;
  referralDiscount: number;
}

export function parseUserFees(answer: unknown): UserFees {
  const spot = parseUserSpotFees(answer);
  const perp = tradeFees(answer, 'userCrossRate', 'userAddRate');
  return { perp, spot, referralDiscount: spot.referralDiscount };
}

export function parseUserSpotFees(answer: unknown): SpotFees {
  const fees = tradeFees(answer, 'userSpotCrossRate', 'userSpotAddRate');
  const referralDiscount = fraction(answer, 'activeReferralDiscount');
  if (referralDiscount < 0 || referralDiscount >= 1) throw unreadable();
  return { ...fees, referralDiscount };
}

function tradeFees(answer: unknown, taker: string, maker: string): TradeFees {
  const takerRate = fraction(answer, taker);
  const makerRate = fraction(answer, maker);
  if (takerRate < 0) throw unreadable();
  return { takerRate, makerRate };
}

function fraction(answer: unknown, name: string): number {
  const rate = isRecord(answer) ? venueSignedFraction(answer[name]) : null;
  if (rate === null) throw unreadable();
  return rate;
}

/** Stricter than other decimals, but that blanks around it do not matter. */
function venueSignedFraction(value: unknown): number | null {
  if (!isString(value) || !/^-?\d+(?:\.\d+)?$/.test(value.trim())) return null;
  const number = Number(value);
  return Number.isFinite(number) ? number : null;
}

const unreadable = () => unrecognized('userFees');
