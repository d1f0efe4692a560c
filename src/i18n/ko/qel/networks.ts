import type { LanguageTables } from '../../languageTables';

export const networks = {
  minDeposit: '최소 입금액 {{min}} USDC',
  wrongNetworkLoss: '다른 네트워크로 보내면 영구히 잃을 수 있습니다.',
  cexGuidePrompt: '거래소에서 출금하나요?',
  cexGuideLink: '순서 보기',
  arbitrumDepositEta: '예상 도착 < {{arbDepositMaxMin}}분',
  hyperliquidDepositEta: '예상 도착 ≈ 즉시',
  hyperliquidDepositCard:
    '이미 Hyperliquid를 사용하나요? 계정에서 USDC를 보내세요. 즉시 도착, 최소 금액 없음.',
  arbitrumWithdrawEta:
    '약 {{arbWithdrawFromMin}}–{{arbWithdrawToMin}}분 후 Arbitrum One에 도착합니다.',
  hyperliquidWithdrawEta: '상대 Hyperliquid 계정에 바로 도착합니다.',
  arbitrumWithdrawFee: '수수료 1 USDC',
  hyperliquidWithdrawFee: '수수료: 계정의 첫 송금 때 1회성 활성화 수수료 1 USDC, 이후 무료',
  arbitrumFeeCard: '수수료 1.00 USDC',
  hyperliquidFeeCard: '수수료 0.00 USDC (계정의 첫 송금 때 한 번 1.00 USDC)',
  minWithdrawal: '최소 출금액 {{min}} USDC',
  arbitrumArrivalCard: '도착 시간 ≈ {{arbWithdrawFromMin}}–{{arbWithdrawToMin}}분',
  hyperliquidArrivalCard: '도착 시간 ≈ 즉시',
  infoTitle: '네트워크 선택 안내',
  infoBody:
    '받는 주소와 같은 네트워크로 보내세요. Arbitrum One은 브리지를 거쳐 Arbitrum 주소로 출금하고, Hyperliquid는 다른 Hyperliquid 계정으로 바로 보냅니다.',
  chooseNetwork: '네트워크 선택',
} satisfies LanguageTables['qel']['networks'];
