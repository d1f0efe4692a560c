import type { LanguageTables } from '../../languageTables';

export const pushPrompt = {
  title: '알림',
  body: '주문이 체결되거나, 포지션이 청산에 가까워지거나, 입금이 도착하면 알려드립니다 — 이어서 휴대폰이 허용 여부를 묻습니다.',
  depositTitle: '도착하면 알려드릴까요?',
  depositBody:
    '입금이 도착하거나, 주문이 체결되거나, 포지션이 청산에 가까워지면 Vorlo가 알려드립니다.',
  continue: '계속',
  notNow: '나중에',
  notifyMe: '알림 받기',
} satisfies LanguageTables['qel']['pushPrompt'];
