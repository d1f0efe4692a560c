import { expect, test } from 'vitest';
import type { ExecBook } from '@/venue/book/execBook';
import { bboLevelPrice } from './bboPrice';

const NOW = 100_000;
const level = (price: number) => ({ price, size: 1 });
const top = { bid: level(99), ask: level(101), at: NOW, venueTime: 10 };
const ladder = {
  bids: [98, 97, 96, 95, 94].map(level),
  asks: [102, 103, 104, 105, 106].map(level),
  at: NOW,
  venueTime: 10,
};

test('which side of the book an option reads, and how deep', () => {
  const prices = (side: 'long' | 'short') =>
    (['counterparty1', 'counterparty5', 'queue1', 'queue5'] as const).map((option) =>
      bboLevelPrice({ top, ladder }, side, option, NOW),
    );
  expect(prices('long')).toEqual([101, 106, 99, 94]);
  expect(prices('short')).toEqual([99, 94, 101, 106]);
});

const noAsk = { ...top, ask: null };
test.each<[string, ExecBook, 'counterparty1' | 'counterparty5', number | null]>([
  ['nothing is known', { top: null, ladder: null }, 'counterparty1', null],
  ['the newer top has lost the side', { top: noAsk, ladder }, 'counterparty1', null],
  [
    'neither has a venue time: the top decides',
    untimed({ top: noAsk, ladder }),
    'counterparty1',
    null,
  ],
  ['the ladder is newer', { top, ladder: { ...ladder, venueTime: 11 } }, 'counterparty1', 102],
  [
    'the newer ladder has lost the side',
    { top, ladder: { ...ladder, venueTime: 11, asks: [] } },
    'counterparty1',
    null,
  ],
  ['the top alone is not five deep', { top, ladder: null }, 'counterparty5', null],
  [
    'four levels are not five',
    { top, ladder: { ...ladder, asks: ladder.asks.slice(1) } },
    'counterparty5',
    null,
  ],
  [
    'the top is at its limit',
    { top: { ...top, at: NOW - 5000 }, ladder: null },
    'counterparty1',
    101,
  ],
  ['the top is too old', { top: { ...top, at: NOW - 5001 }, ladder: null }, 'counterparty1', null],
  [
    'the ladder is at its limit',
    { top: null, ladder: { ...ladder, at: NOW - 6000 } },
    'counterparty1',
    102,
  ],
  [
    'the ladder is too old',
    { top: null, ladder: { ...ladder, at: NOW - 6001 } },
    'counterparty1',
    null,
  ],
])('%s', (_, book, option, price) => {
  expect(bboLevelPrice(book, 'long', option, NOW)).toBe(price);
});

function untimed({ top: best, ladder: levels }: ExecBook): ExecBook {
  return {
    top: best && { ...best, venueTime: null },
    ladder: levels && { ...levels, venueTime: null },
  };
}
