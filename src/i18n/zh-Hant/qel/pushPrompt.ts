import type { LanguageTables } from '../../languageTables';

export const pushPrompt = {
  title: '通知',
  body: '訂單成交、倉位接近強平或儲值到達時收到提醒——接下來手機會詢問您。',
  depositTitle: '到達時通知您？',
  depositBody: '儲值到達、訂單成交以及倉位接近強平時，Vorlo 會通知您。',
  continue: '繼續',
  notNow: '暫不',
  notifyMe: '通知我',
} satisfies LanguageTables['qel']['pushPrompt'];
