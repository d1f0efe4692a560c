import type { LanguageTables } from '../../languageTables';

export const networks = {
  minDeposit: 'Min. yatırma {{min}} USDC',
  wrongNetworkLoss: 'Başka bir ağdan göndermek kalıcı kayba yol açabilir.',
  cexGuidePrompt: 'Bir borsadan mı çekiyorsun?',
  cexGuideLink: 'Adımlara bak',
  arbitrumDepositEta: 'Tahmini varış < {{arbDepositMaxMin}} dk',
  hyperliquidDepositEta: 'Tahmini varış ≈ anında',
  hyperliquidDepositCard:
    "Zaten Hyperliquid'de misin? Hesabından USDC gönder. Anında, alt sınır yok.",
  arbitrumWithdrawEta:
    "Yaklaşık {{arbWithdrawFromMin}}–{{arbWithdrawToMin}} dakika içinde Arbitrum One'a ulaşır.",
  hyperliquidWithdrawEta: 'Diğer Hyperliquid hesabına anında ulaşır.',
  arbitrumWithdrawFee: 'Ücret 1 USDC',
  hyperliquidWithdrawFee:
    'Ücret: hesabınızın ilk gönderiminde tek seferlik 1 USDC etkinleştirme ücreti, sonra ücretsiz',
  arbitrumFeeCard: 'Ücret 1.00 USDC',
  hyperliquidFeeCard: 'Ücret 0.00 USDC (hesabın ilk gönderiminde tek seferlik 1.00 USDC)',
  minWithdrawal: 'En az çekim tutarı {{min}} USDC',
  arbitrumArrivalCard: 'Varış süresi ≈ {{arbWithdrawFromMin}}–{{arbWithdrawToMin}} dk',
  hyperliquidArrivalCard: 'Varış süresi ≈ anında',
  infoTitle: 'Ağ seçimi',
  infoBody:
    'Alıcı adresle aynı ağda gönderin. Arbitrum One, köprü üzerinden bir Arbitrum adresine çeker; Hyperliquid, doğrudan başka bir Hyperliquid hesabına gönderir.',
  chooseNetwork: 'Ağ Seç',
} satisfies LanguageTables['qel']['networks'];
