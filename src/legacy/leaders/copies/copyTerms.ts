/* What copying costs, and how little may be set aside for it. */

/** Of each copied trade, the leader's share included. */
export const COPY_FEE_BPS = 8;
/** Of each trade of one's own. */
export const SELF_FEE_BPS = 3;
export const MIN_ALLOCATION_USDC = 50;

/** 8 reads 0.08%, and 0.8 reads 0.008%. */
export const bpsToPct = (bps: number): string => `${(bps / 100).toFixed(3).replace(/0$/, '')}%`;
