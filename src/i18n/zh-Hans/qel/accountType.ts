import type { LanguageTables } from '../../languageTables';

export const accountType = {
  title: '账户类型更新',
  body: 'Hyperliquid 提供统一账户：现货和永续共用一个 USDC 余额，无需互相划转。将此账户设为统一账户？新账户只能选择一次——您也可以保留独立的现货和永续余额。',
  continue: '使用统一账户',
  keepSeparate: '保留独立余额',
  switchTitle: '切换到统一账户？',
  switchBody:
    '永续、现货和赚币共用一个 USDC 余额——无需互相划转，保证金在所有市场共享。Hyperliquid 建议所有账户使用。此操作无法撤回。',
  switchCta: '切换',
  notNow: '暂不',
} satisfies LanguageTables['qel']['accountType'];
