import { expect, test } from 'vitest';
import { assets } from '@/i18n/en/qel/assets';
import { search } from '@/i18n/en/qel/search';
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
