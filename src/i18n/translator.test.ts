import { afterEach, expect, test } from 'vitest';
import { fmtRelativeAge } from '@/lib/numberFormat';
import { en } from './en/tables';
import { releaseItems } from './keyFamilies';
import type { LanguageTables } from './languageTables';
import { i18n, t } from './translator';

afterEach(() => i18n.changeLanguage('en'));

test('values go in as they are, whatever they look like', () => {
  const note = '{{head}} $& $1 $t(common:done) <b>&amp;</b> {{';
  expect(t('qel:deposit.fromAddress', { head: note, tail: 'b1' })).toBe(`from ${note}…b1`);
  expect(t('qel:deposit.fromAddress', { head: '{{tail}}', tail: 'b1' })).toBe('from {{tail}}…b1');
});

test('a text is given what it needs', () => {
  expect(t('qel:terminal.closeAllConfirmBodyOther', { count: 0 })).toBe(
    'Market-close 0 open positions now.',
  );
  expect(t('qel:withdraw.arrivalNote')).toBe('Arrives on Arbitrum One in about 3–5 minutes.');
  expect(fmtRelativeAge('2026-03-01T10:00:00Z', t, Date.parse('2026-03-01T12:30:00Z'))).toBe(
    '2h ago',
  );
});

test('a language without a text shows the English one', async () => {
  i18n.addResourceBundle('tr', 'common', { done: 'Bitti' });
  await i18n.changeLanguage('tr');
  expect([t('done'), t('cancel'), t('qel:state.loading')]).toEqual(['Bitti', 'Cancel', 'Loading']);
  expect(releaseItems('b61', t)).toEqual(en.qel.whatsNew.releases.b61.items);
});

test('whoever misspells or forgets something is stopped by the compiler', () => {
  const { done, ...common } = en.common;
  const mistakes = () => [
    // @ts-expect-error an unknown key
    t('qel:errors.surfaceBsy'),
    // @ts-expect-error a forgotten value
    t('qel:errors.surfaceBusy'),
    // @ts-expect-error a misspelt value
    t('qel:errors.surfaceBusy', { wat: done }),
    // @ts-expect-error a table without one of the keys
    { ...en, common } satisfies LanguageTables,
  ];
  expect(mistakes).not.toThrow();
});
