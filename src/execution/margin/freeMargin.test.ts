import { expect, test } from 'vitest';
import { lacksMargin } from './freeMargin';

const order = { side: 'long', size: '2', price: '100', leverage: '10' } as const;
const short = { szi: -1.5, marginUsed: 15 };

test.each([
  ['just enough', 20, null, false],
  ['too little', 19.9, null, true],
  ['enough for what it opens after closing a short', -9.9, short, false],
  ['too little even so', -10.1, short, true],
  ['a long beside it, which it adds to', 19.9, { szi: 1.5, marginUsed: 15 }, true],
  ['figures that the venue did not tell', NaN, null, false],
  ['less than nothing, but closes a short', -500, { szi: -2, marginUsed: 20 }, false],
])('an order that needs 20 USDC finds %s', (_, free, position, lacks) => {
  expect(lacksMargin(order, free, position)).toBe(lacks);
});
