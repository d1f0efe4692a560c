import { expect, test } from 'vitest';
import { t } from '@/i18n/translator';
import { settingFailureText, settingSetText } from './settingTexts';

test('a change is told as what the user has changed', () => {
  const setting = { type: 'isolated', value: 20 } as const;
  expect(settingSetText(t, 'xyz:TSLA', setting, 'leverage')).toBe('TSLAUSDC leverage set to 20x');
  expect(settingSetText(t, 'xyz:TSLA', setting, 'mode')).toBe('TSLAUSDC: Isolated margin');
});

test.each([
  [{ kind: 'notArmed', movedUsdc: null }, /^Your change wasn't sent/],
  [{ kind: 'notArmed', movedUsdc: 12.5 }, /wasn't sent.*12\.50 USDC was moved/],
  [{ kind: 'unconfirmed', movedUsdc: null, sentAt: 1 }, /^Your leverage.*until it is confirmed\.$/],
  [{ kind: 'unconfirmed', movedUsdc: 3, sentAt: 1 }, /may or may not[^]*\n\n3\.00 USDC was moved/],
  [{ kind: 'refused', error: new Error('Cancel it first.') }, /^Cancel it first\.$/],
] as const)('%o', (outcome, text) => {
  expect(settingFailureText(t, outcome)).toMatch(text);
});
