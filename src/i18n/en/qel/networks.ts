export const networks = {
  minDeposit: 'Min. deposit {{min}} USDC',
  wrongNetworkLoss: 'Sending on another network may result in permanent loss.',
  cexGuidePrompt: 'Withdrawing from an exchange?',
  cexGuideLink: 'See the steps',
  arbitrumDepositEta: 'Est. arrival < {{arbDepositMaxMin}} mins',
  hyperliquidDepositEta: 'Est. arrival ≈ instant',
  hyperliquidDepositCard:
    'Already on Hyperliquid? Send USDC from your account. Instant, no minimum.',
  arbitrumWithdrawEta:
    'Arrives on Arbitrum One in about {{arbWithdrawFromMin}}–{{arbWithdrawToMin}} minutes.',
  hyperliquidWithdrawEta: 'Arrives in the other Hyperliquid account instantly.',
  arbitrumWithdrawFee: 'Fee 1 USDC',
  hyperliquidWithdrawFee:
    "Fee: one-time 1 USDC activation fee on your account's first send, then free",
  arbitrumFeeCard: 'Fee 1.00 USDC',
  hyperliquidFeeCard: "Fee 0.00 USDC (1.00 USDC once, on your account's first send)",
  minWithdrawal: 'Minimum withdrawal {{min}} USDC',
  arbitrumArrivalCard: 'Arrival time ≈ {{arbWithdrawFromMin}}–{{arbWithdrawToMin}} mins',
  hyperliquidArrivalCard: 'Arrival time ≈ instant',
  infoTitle: 'Choosing a network',
  infoBody:
    'Send on the same network as the receiving address. Arbitrum One withdraws through the bridge to an Arbitrum address; Hyperliquid sends directly to another Hyperliquid account.',
  chooseNetwork: 'Choose Network',
} as const;
