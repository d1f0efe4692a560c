import type { LanguageTables } from '../../languageTables';

export const networks = {
  minDeposit: '最低充值 {{min}} USDC',
  wrongNetworkLoss: '通过其他网络发送可能导致永久损失。',
  cexGuidePrompt: '从交易所提币？',
  cexGuideLink: '查看步骤',
  arbitrumDepositEta: '预计到账 < {{arbDepositMaxMin}} 分钟',
  hyperliquidDepositEta: '预计到账 ≈ 即时',
  hyperliquidDepositCard: '已在使用 Hyperliquid？从你的账户发送 USDC 充值。即时到账，无最低金额。',
  arbitrumWithdrawEta: '预计约 {{arbWithdrawFromMin}}–{{arbWithdrawToMin}} 分钟到账 Arbitrum One。',
  hyperliquidWithdrawEta: '即时到达对方 Hyperliquid 账户。',
  arbitrumWithdrawFee: '手续费 1 USDC',
  hyperliquidWithdrawFee: '手续费：您的账户首次发送时收取 1 USDC 一次性激活费，之后免费',
  arbitrumFeeCard: '手续费 1.00 USDC',
  hyperliquidFeeCard: '手续费 0.00 USDC（账户首次发送时一次性 1.00 USDC）',
  minWithdrawal: '最低提现 {{min}} USDC',
  arbitrumArrivalCard: '到账时间 ≈ {{arbWithdrawFromMin}}–{{arbWithdrawToMin}} 分钟',
  hyperliquidArrivalCard: '到账时间 ≈ 即时',
  infoTitle: '选择网络',
  infoBody:
    '请使用与收款地址相同的网络发送。Arbitrum One 通过跨链桥提现到 Arbitrum 地址；Hyperliquid 直接发送到另一个 Hyperliquid 账户。',
  chooseNetwork: '选择网络',
} satisfies LanguageTables['qel']['networks'];
