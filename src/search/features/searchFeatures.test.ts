import { expect, test } from 'vitest';
import { assets } from '@/i18n/en/qel/assets';
import { search } from '@/i18n/en/qel/search';
import { languages, type Language } from '@/i18n/languages';
import { textEntries } from '@/i18n/textEntries';
import { searchFeatures } from './searchFeatures';

const ENGLISH: Record<string, string> = {
  ...Object.fromEntries(Object.entries(search).map(([key, text]) => [`search.${key}`, text])),
  'assets.withdraw': assets.withdraw,
};

test.each([
  ['d', []],
  ['de', ['fund']],
  ['ord', ['futures']],
  [' ORDER ', ['futures']],
  ['İNDICES', ['indices']],
  ['usdc', ['withdraw', 'assets', 'fund']],
  ['posit', ['futures', 'fund', 'assets']],
  ['fees', ['referral']],
  ['充值', ['fund']],
  ['xyz', ['stocks']],
  ['zzzz', []],
])('"%s" finds the functions %j', (query, ids) => {
  const found = searchFeatures(query, (key) => ENGLISH[key] ?? key);
  expect(found.map(({ id }) => id)).toEqual(ids);
});

test.each(Object.keys(languages) as Language[])(
  'in %s the words of the two buttons for money find their functions',
  async (code) => {
    const { qel } = (await languages[code]()).tables;
    const texts = new Map(textEntries(qel));
    const first = (query: string) => searchFeatures(query, (key) => String(texts.get(key)))[0]?.id;
    expect(first(qel.assets.deposit)).toBe('fund');
    expect(first(qel.assets.withdraw)).toBe('withdraw');
  },
);
