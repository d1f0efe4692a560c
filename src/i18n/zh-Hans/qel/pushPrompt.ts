import type { LanguageTables } from '../../languageTables';

export const pushPrompt = {
  title: '通知',
  body: '订单成交、仓位接近强平或充值到达时收到提醒——接下来手机会询问您。',
  depositTitle: '到达时通知您？',
  depositBody: '充值到达、订单成交以及仓位接近强平时，Vorlo 会通知您。',
  continue: '继续',
  notNow: '暂不',
  notifyMe: '通知我',
} satisfies LanguageTables['qel']['pushPrompt'];
