import type { LanguageTables } from '../languageTables';

export const common = {
  signOutConfirmTitle: '登出？',
  venuePricesPaused: '價格已暫停',
  back: '返回',
  done: '完成',
  cancel: '返回',
  tryAgain: '重試',
  connect: '連接',
  signOut: '登出',
  testnet: '測試網',
  language: '語言',
  viewOnExplorer: '在區塊瀏覽器中查看',
} satisfies LanguageTables['common'];
