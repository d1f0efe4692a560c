/** Why the venue has ended an order, by its word for it. */
export const ORDER_END_REASONS = [
  'marginCanceled',
  'vaultWithdrawalCanceled',
  'openInterestCapCanceled',
  'selfTradeCanceled',
  'reduceOnlyCanceled',
  'siblingFilledCanceled',
  'delistedCanceled',
  'liquidatedCanceled',
  'scheduledCancel',
  'tickRejected',
  'minTradeNtlRejected',
  'perpMarginRejected',
  'reduceOnlyRejected',
  'badAloPxRejected',
  'iocCancelRejected',
  'badTriggerPxRejected',
  'marketOrderNoLiquidityRejected',
  'positionIncreaseAtOpenInterestCapRejected',
  'positionFlipAtOpenInterestCapRejected',
  'tooAggressiveAtOpenInterestCapRejected',
  'openInterestIncreaseRejected',
  'insufficientSpotBalanceRejected',
  'oracleRejected',
  'perpMaxPositionRejected',
] as const;

/** Whether an order at the market ended so because there was nobody to trade with. */
export const foundNobody = (status: unknown): boolean =>
  status === 'marketOrderNoLiquidityRejected' || status === 'iocCancelRejected';

/** Whether the venue has ended an order by its own decision, for want of margin perhaps. */
export const wasCutShort = (status: string): boolean =>
  /[a-z]Canceled$/.test(status) &&
  status !== 'reduceOnlyCanceled' &&
  status !== 'siblingFilledCanceled';
