import type { LanguageTables } from '../../languageTables';

export const connect = {
  title: '지갑 연결',
  subtitle:
    '이미 가진 Hyperliquid 계정으로 거래하세요. 키는 지갑 앱에 그대로 있고, Vorlo는 서명만 요청합니다.',
  approveIn: '{{wallet}}에서 연결을 승인한 뒤 로그인 메시지에 서명하세요.',
  approveAgainIn: '{{wallet}}에서 연결을 승인하세요.',
  cancelled: '{{wallet}}에서 연결이 승인되지 않았습니다.',
  noAccount: '지갑이 계정을 알려주지 않았습니다.',
  footnote:
    '일반 Hyperliquid 계정만 연결할 수 있습니다. 다중 서명 계정, 하위 계정, 볼트는 연결할 수 없습니다.',
} satisfies LanguageTables['qel']['connect'];
