import type { LanguageTables } from '../../languageTables';

export const networks = {
  minDeposit: '最低充值 {{min}} USDC',
  wrongNetworkLoss: '透過其他網路發送可能導致永久損失。',
  cexGuidePrompt: '從交易所提幣？',
  cexGuideLink: '查看步驟',
  arbitrumDepositEta: '預計到帳 < {{arbDepositMaxMin}} 分鐘',
  hyperliquidDepositEta: '預計到帳 ≈ 即時',
  hyperliquidDepositCard: '已在使用 Hyperliquid？從你的帳戶發送 USDC 充值。即時到帳，無最低金額。',
  arbitrumWithdrawEta: '預計約 {{arbWithdrawFromMin}}–{{arbWithdrawToMin}} 分鐘到帳 Arbitrum One。',
  hyperliquidWithdrawEta: '即時到達對方 Hyperliquid 帳戶。',
  arbitrumWithdrawFee: '手續費 1 USDC',
  hyperliquidWithdrawFee: '手續費：您的帳戶首次發送時收取 1 USDC 一次性啟用費，之後免費',
  arbitrumFeeCard: '手續費 1.00 USDC',
  hyperliquidFeeCard: '手續費 0.00 USDC（帳戶首次發送時一次性 1.00 USDC）',
  minWithdrawal: '最低提現 {{min}} USDC',
  arbitrumArrivalCard: '到帳時間 ≈ {{arbWithdrawFromMin}}–{{arbWithdrawToMin}} 分鐘',
  hyperliquidArrivalCard: '到帳時間 ≈ 即時',
  infoTitle: '選擇網路',
  infoBody:
    '請使用與收款地址相同的網路發送。Arbitrum One 透過跨鏈橋提現到 Arbitrum 地址；Hyperliquid 直接發送到另一個 Hyperliquid 帳戶。',
  chooseNetwork: '選擇網路',
} satisfies LanguageTables['qel']['networks'];
