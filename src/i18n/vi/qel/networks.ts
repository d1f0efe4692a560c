import type { LanguageTables } from '../../languageTables';

export const networks = {
  minDeposit: 'Nạp tối thiểu {{min}} USDC',
  wrongNetworkLoss: 'Gửi qua mạng khác có thể mất tiền vĩnh viễn.',
  cexGuidePrompt: 'Bạn rút từ một sàn?',
  cexGuideLink: 'Xem các bước',
  arbitrumDepositEta: 'Dự kiến đến < {{arbDepositMaxMin}} phút',
  hyperliquidDepositEta: 'Dự kiến đến ≈ tức thì',
  hyperliquidDepositCard:
    'Đã có Hyperliquid? Hãy gửi USDC từ tài khoản của bạn. Tức thì, không có mức tối thiểu.',
  arbitrumWithdrawEta:
    'Đến Arbitrum One sau khoảng {{arbWithdrawFromMin}}–{{arbWithdrawToMin}} phút.',
  hyperliquidWithdrawEta: 'Đến tài khoản Hyperliquid kia ngay lập tức.',
  arbitrumWithdrawFee: 'Phí 1 USDC',
  hyperliquidWithdrawFee:
    'Phí: phí kích hoạt một lần 1 USDC ở lần gửi đầu tiên của tài khoản, sau đó miễn phí',
  arbitrumFeeCard: 'Phí 1.00 USDC',
  hyperliquidFeeCard: 'Phí 0.00 USDC (1.00 USDC một lần, ở lần gửi đầu tiên của tài khoản)',
  minWithdrawal: 'Rút tối thiểu {{min}} USDC',
  arbitrumArrivalCard: 'Thời gian đến ≈ {{arbWithdrawFromMin}}–{{arbWithdrawToMin}} phút',
  hyperliquidArrivalCard: 'Thời gian đến ≈ tức thì',
  infoTitle: 'Chọn mạng',
  infoBody:
    'Hãy gửi trên cùng mạng với địa chỉ nhận. Arbitrum One rút qua cầu nối đến địa chỉ Arbitrum; Hyperliquid gửi thẳng đến tài khoản Hyperliquid khác.',
  chooseNetwork: 'Chọn mạng',
} satisfies LanguageTables['qel']['networks'];
