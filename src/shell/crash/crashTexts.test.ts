import { expect, test } from 'vitest';
import { crashText } from './crashTexts';

type Translate = Parameters<typeof crashText>[0];

test.each([
  ['Etwas ist schiefgelaufen', 'Etwas ist schiefgelaufen'],
  [' ', 'Something went wrong'],
  ['qel:crash.title', 'Something went wrong'],
  [undefined, 'Something went wrong'],
])('a look-up that gives %j shows %s', (found, shown) => {
  expect(crashText((() => found) as unknown as Translate, 'title')).toBe(shown);
});

test('text tables that throw leave the English text', () => {
  const broken = () => {
    throw new Error('no tables');
  };
  expect(crashText(broken as unknown as Translate, 'restart')).toBe('Restart app');
});
