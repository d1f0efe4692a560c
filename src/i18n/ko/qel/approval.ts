import type { LanguageTables } from '../../languageTables';

export const approval = {
  title: '거래 승인',
  body: '{{wallet}}에서 한 번씩 두 번 서명하면 Vorlo가 이 계정으로 거래할 수 있습니다. 이 승인으로는 출금할 수 없습니다.',
  agentLine: '이 기기 전용 거래 키 — 거래만 할 수 있고 자금을 외부로 보낼 수 없습니다.',
  feeLine: 'Vorlo 빌더 수수료 한도, 거래당 최대 {{pct}}%.',
  cta: '{{wallet}}에서 승인',
  working: '{{wallet}} 기다리는 중…',
  pending: '아직 승인되지 않았습니다 — 지갑 앱을 확인하고 다시 시도하세요.',
  noSession: '먼저 지갑을 다시 연결하세요.',
  feeNotApproved: '거래 키는 승인되었지만 수수료 승인이 완료되지 않았습니다. 다시 눌러 서명하세요.',
  yourWallet: '내 지갑',
} satisfies LanguageTables['qel']['approval'];
