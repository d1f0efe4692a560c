import { errors } from '@/i18n/en/qel/errors';
import type { PartialFill } from '@/i18n/sentences';

/** What became of an order at the venue. */
export type VenueOrderResult = RestingOrder | FilledOrder | FiredOrder | RefusedOrder;

interface LiveOrder {
  /** The venue's id of the order. */
  oid: number;
  /** Its take profit or stop loss was refused, or nobody knows: for the user to read. */
  warning?: string;
}

export interface RestingOrder extends LiveOrder {
  status: 'resting';
  /** A conditional order that waits for its trigger. */
  armed?: true;
}

export interface FilledOrder extends LiveOrder {
  status: 'filled';
  /** Empty when the venue did not say. */
  avgPx: string;
  totalSz: string;
}

/** A conditional order whose trigger has fired. */
export interface FiredOrder extends LiveOrder {
  status: 'fired';
  child: FiredChild;
}

/** What the fired trigger placed. */
export type FiredChild =
  { state: 'resting' } | { state: 'filled'; avgPx: string; totalSz: string } | { state: 'unknown' };

/** Refused, or ended before it was filled. */
export interface RefusedOrder {
  status: 'error';
  message: string;
  /** Only when the venue gave the order an id. */
  oid?: number;
  /** The venue's word for how the order ended. */
  venueStatus?: string;
  /** Part of it was filled before it ended. */
  partial?: PartialFill;
  warning?: undefined;
}

export const TPSL_UNCONFIRMED_WARNING = errors.stopsUnconfirmed;

/** An order that was looked up tells nothing of the take profit and stop loss sent with it. */
export function withUnconfirmedChildLegs(
  result: VenueOrderResult,
  legs: number | undefined,
): VenueOrderResult {
  if (result.status === 'error' || result.warning || !legs || legs < 2) return result;
  return { ...result, warning: TPSL_UNCONFIRMED_WARNING };
}
