import type { LanguageTables } from '../../languageTables';

export const networks = {
  minDeposit: 'Min. deposit {{min}} USDC',
  wrongNetworkLoss: 'Mengirim lewat jaringan lain bisa menyebabkan kerugian permanen.',
  cexGuidePrompt: 'Menarik dari bursa?',
  cexGuideLink: 'Lihat langkahnya',
  arbitrumDepositEta: 'Est. tiba < {{arbDepositMaxMin}} mnt',
  hyperliquidDepositEta: 'Est. tiba ≈ instan',
  hyperliquidDepositCard: 'Sudah di Hyperliquid? Kirim USDC dari akun Anda. Instan, tanpa minimum.',
  arbitrumWithdrawEta:
    'Tiba di Arbitrum One dalam sekitar {{arbWithdrawFromMin}}–{{arbWithdrawToMin}} menit.',
  hyperliquidWithdrawEta: 'Langsung tiba di akun Hyperliquid tujuan.',
  arbitrumWithdrawFee: 'Biaya 1 USDC',
  hyperliquidWithdrawFee:
    'Biaya: biaya aktivasi sekali 1 USDC pada kiriman pertama akun Anda, lalu gratis',
  arbitrumFeeCard: 'Biaya 1.00 USDC',
  hyperliquidFeeCard: 'Biaya 0.00 USDC (1.00 USDC sekali, pada pengiriman pertama akun)',
  minWithdrawal: 'Penarikan minimum {{min}} USDC',
  arbitrumArrivalCard: 'Waktu tiba ≈ {{arbWithdrawFromMin}}–{{arbWithdrawToMin}} mnt',
  hyperliquidArrivalCard: 'Waktu tiba ≈ instan',
  infoTitle: 'Memilih jaringan',
  infoBody:
    'Kirim di jaringan yang sama dengan alamat penerima. Arbitrum One menarik lewat bridge ke alamat Arbitrum; Hyperliquid mengirim langsung ke akun Hyperliquid lain.',
  chooseNetwork: 'Pilih Jaringan',
} satisfies LanguageTables['qel']['networks'];
