import type { LanguageTables } from '../languageTables';

export const account = {
  feeRate: {
    title: '수수료율',
    discountApplied: '추천 할인 10%',
    segFutures: '무기한',
    row: '수수료',
    taker: '테이커',
    maker: '메이커',
    segSpot: '현물',
  },
  profileEdit: {
    handleTitle: '사용자 이름 수정',
    checking: '확인 중…',
    handleHint: '영문, 숫자, 밑줄 6–20자',
    handleError: '사용자 이름을 바꾸지 못했습니다.',
    cooldown: '사용자 이름은 {{count}}일 후에 다시 바꿀 수 있습니다.',
    save: '저장',
    available: '사용 가능',
  },
  signOutError: '로그아웃 중 오류가 발생했지만 이 기기의 세션은 삭제되었습니다.',
  security: {
    passkey: '2단계 인증: 패스키',
  },
  wallet: {
    export: '지갑 내보내기',
    connected: '연결된 지갑',
    app: '지갑 앱',
    reconnect: '지갑 다시 연결',
    reconnectHint: '다음 주소가 있는 지갑 앱을 선택하세요: {{addr}}.',
    disconnectNote:
      '연결을 끊으면 지갑 세션만 끝납니다. 로그인은 유지되며, 출금하거나 이체할 때 다시 연결하라고 안내합니다.',
    notConnected: '연결되지 않음',
    address: '주소',
    disconnect: '연결 끊기',
  },
  exportWallet: {
    title: '지갑 내보내기',
    warning:
      '키를 가진 사람이 자금을 마음대로 할 수 있습니다. 키를 절대 공유하거나 웹사이트, 메시지에 붙여넣거나 화면을 캡처하지 마세요. Vorlo는 키를 절대 묻지 않습니다.',
    how: '진행 방법',
    step1:
      '브라우저에서 내보내기 페이지가 열립니다. 여기서 사용하는 이메일이나 Google 계정으로 로그인하세요.',
    step2: '패스키를 추가했다면 패스키로 확인하세요.',
    open: '내보내기 페이지 열기',
  },
  deleteAccount: {
    title: '계정 삭제',
    body: 'Vorlo 계정과 프로필 데이터가 영구히 삭제됩니다. 익명 처리된 거래 기록은 회계 목적으로 보관되며, 온체인 기록은 Hyperliquid에 남습니다.',
    requirements: '계정을 삭제하기 전에:',
    reqWithdraw: '잔액을 모두 출금하세요',
    reqPositions: '모든 포지션을 종료하세요',
    reqOrders: '미체결 주문을 모두 취소하세요',
    cta: '계정 삭제',
    confirmTitle: '계정을 삭제할까요?',
    confirmBody: '되돌릴 수 없습니다. 계정이 영구히 삭제됩니다.',
    confirmCta: '삭제',
    blockedBalance: '먼저 잔액을 출금하세요.',
    blockedPositions: '먼저 포지션을 종료하세요.',
    blockedOrders: '먼저 미체결 주문을 취소하세요.',
    blockedRails: '입금이나 출금이 아직 처리 중입니다. 완료된 뒤 다시 시도하세요.',
    error: '계정을 삭제하지 못했습니다. 다시 시도하세요.',
    unconfirmed: '응답이 오지 않았습니다. 계정이 삭제되었을 수 있으니 다시 시도해 확인하세요.',
    success: '계정이 삭제되었습니다.',
    blockedRewards: '먼저 추천 보상을 받으세요.',
    row: '계정 삭제',
    cancel: '취소',
  },
  profile: {
    handle: '사용자 이름',
  },
  about: {
    version: '버전',
  },
} satisfies LanguageTables['account'];
