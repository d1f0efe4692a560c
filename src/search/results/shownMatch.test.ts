import { expect, test } from 'vitest';
import { shownMatch } from './shownMatch';

test.each([
  ['WBTC', 'btc', 'BTC'],
  ['kPEPE', 'K', 'k'],
  // As a small letter "İ" is two units long.
  ['İSTANBUL', 'bul', 'BUL'],
  ['İİA', 'a', 'A'],
  ['😀ABC', 'b', 'B'],
  ['Forex', 'fx', null],
  ['BTC', '', null],
])('in "%s" the typed "%s" is seen as "%s"', (text, typed, shown) => {
  const match = shownMatch(text, typed);
  expect(match && text.slice(match.start, match.end)).toBe(shown);
});
