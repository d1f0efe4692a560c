import type { LanguageTables } from '../languageTables';

export const common = {
  signOutConfirmTitle: '退出登录？',
  venuePricesPaused: '价格已暂停',
  back: '返回',
  done: '完成',
  cancel: '返回',
  tryAgain: '重试',
  connect: '连接',
  signOut: '退出登录',
  testnet: '测试网',
  language: '语言',
  viewOnExplorer: '在区块浏览器中查看',
} satisfies LanguageTables['common'];
