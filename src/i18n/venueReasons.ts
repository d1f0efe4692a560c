import type { en } from './en/tables';
import { parseOrderReportSentence } from './sentences';

export type VenueReason = keyof typeof en.qel.trades.reasons;
export type FixHint = keyof typeof en.qel.errors.fix;

/** Why the venue refused or ended an order, each with the hint that helps, where one does. */
const REASONS: Record<VenueReason, { fix?: FixHint; isStatus?: false }> = {
  marginCanceled: { fix: 'margin' },
  vaultWithdrawalCanceled: {},
  openInterestCapCanceled: { fix: 'openInterest' },
  selfTradeCanceled: {},
  reduceOnlyCanceled: {},
  siblingFilledCanceled: {},
  delistedCanceled: {},
  liquidatedCanceled: {},
  scheduledCancel: {},
  tickRejected: { fix: 'tick' },
  minTradeNtlRejected: { fix: 'minValue' },
  perpMarginRejected: { fix: 'margin' },
  reduceOnlyRejected: { fix: 'reduceOnly' },
  badAloPxRejected: { fix: 'postOnly' },
  iocCancelRejected: { fix: 'ioc' },
  badTriggerPxRejected: {},
  marketOrderNoLiquidityRejected: { fix: 'noLiquidity' },
  positionIncreaseAtOpenInterestCapRejected: { fix: 'openInterest' },
  positionFlipAtOpenInterestCapRejected: { fix: 'openInterest' },
  tooAggressiveAtOpenInterestCapRejected: { fix: 'openInterest' },
  openInterestIncreaseRejected: { fix: 'openInterest' },
  insufficientSpotBalanceRejected: { fix: 'spotBalance' },
  oracleRejected: { fix: 'oracle' },
  perpMaxPositionRejected: { fix: 'maxPosition' },
  lotRejected: { fix: 'lot', isStatus: false },
  tooManyOrders: { fix: 'tooManyOrders', isStatus: false },
  rateLimited: { fix: 'rateLimited', isStatus: false },
  expired: { isStatus: false },
};

/** The reasons that are also names of order statuses at the venue. */
export const VENUE_REASON_STATUSES: readonly VenueReason[] = (
  Object.keys(REASONS) as VenueReason[]
).filter((reason) => REASONS[reason].isStatus !== false);

/** What the venue writes when it refuses a request. The first that matches counts. */
export const VENUE_REASON_PATTERNS: readonly (readonly [RegExp, VenueReason])[] = [
  [/post only order would have immediately matched/i, 'badAloPxRejected'],
  [/insufficient margin/i, 'perpMarginRejected'],
  [/order must have minimum value/i, 'minTradeNtlRejected'],
  [/reduce only order would increase/i, 'reduceOnlyRejected'],
  [/open interest/i, 'openInterestIncreaseRejected'],
  [/divisible by tick size/i, 'tickRejected'],
  [/order has (invalid|zero) size/i, 'lotRejected'],
  [/too many open orders/i, 'tooManyOrders'],
  [/too many cumulative requests/i, 'rateLimited'],
  [/could not immediately match/i, 'iocCancelRejected'],
  [/invalid tp\/sl price/i, 'badTriggerPxRejected'],
  [/no liquidity available for market order/i, 'marketOrderNoLiquidityRejected'],
  [/too far from (the )?oracle|away from the reference price/i, 'oracleRejected'],
  [
    /exceed (the )?margin tier limit|exceeds? (the )?max(imum)? position/i,
    'perpMaxPositionRejected',
  ],
  [/insufficient spot balance/i, 'insufficientSpotBalanceRejected'],
  [/^it expired$/, 'expired'],
];

/** The account does not exist before money has come. */
export const isDepositDemand = (text: string): boolean =>
  /must deposit before performing actions/i.test(text);

/** Other services of the user's hold all the trading keys that the venue keeps for an account. */
export const isKeyLimitRefusal = (text: string): boolean => /too many (extra )?agents/i.test(text);

/** The order names a fee that the user has not approved, or no longer. */
export const isBuilderFeeRefusal = (text: string): boolean =>
  /builder fee has not been approved/i.test(text);

/** To an order that closes something, this refusal says that nothing is left of it. */
export const isNothingToReduce = (text: string, venueStatus?: string): boolean =>
  ['reduceOnlyRejected', 'reduceOnlyCanceled'].includes(venueReasonKey(text, venueStatus) ?? '');

/** Whether we have words for an order's end under this very name. */
export const isVenueReason = (name: string): name is VenueReason => Object.hasOwn(REASONS, name);

export function fixHint(reason: VenueReason): FixHint | null {
  return REASONS[reason].fix ?? null;
}

/** A status that we know says more than the words beside it. */
export function venueReasonKey(text: string, venueStatus?: string): VenueReason | null {
  return (
    statusReason(venueStatus) ??
    statusReason(parseOrderReportSentence(text)?.status) ??
    VENUE_REASON_PATTERNS.find(([pattern]) => pattern.test(text))?.[1] ??
    null
  );
}

function statusReason(status: string | undefined): VenueReason | null {
  const name = status?.toLowerCase().replace(/\s/g, '');
  return VENUE_REASON_STATUSES.find((reason) => reason.toLowerCase() === name) ?? null;
}
