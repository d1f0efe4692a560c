/** How long money takes on the Arbitrum rail, in minutes. */
export const RAIL_ETA = {
  arbitrumDepositMaxMinutes: 2,
  arbitrumWithdrawMinutes: { from: 3, to: 5 },
} as const;

/** Every text may use these without being given them. */
export const RAIL_ETA_I18N_VARS = {
  arbDepositMaxMin: RAIL_ETA.arbitrumDepositMaxMinutes,
  arbWithdrawFromMin: RAIL_ETA.arbitrumWithdrawMinutes.from,
  arbWithdrawToMin: RAIL_ETA.arbitrumWithdrawMinutes.to,
} as const;
