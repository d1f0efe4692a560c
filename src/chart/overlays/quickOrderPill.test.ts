/*
 * Checks where the quick order pill goes among chips, when it is withheld, and how its price is
 * rounded.
 */
import { expect, test } from 'vitest';
import { venueDecimals } from '@/lib/priceFormat';
import { quickOrderPill } from './quickOrderPill';

const chip = (top: number) => ({ top, height: 18 });

// The pill is 30 high, so its home is 85. A chip at 91 leaves 59 and 111, equally far, and the
// upper place wins; with chips everywhere it stays at home.
test.each([
  ['nothing', 100, [], 85],
  ['a chip above its middle', 100, [chip(80)], 100],
  ['a chip below its middle', 100, [chip(100)], 68],
  ['a chip at its middle', 100, [chip(91)], 59],
  ['two chips, one behind the other', 100, [chip(91), chip(60)], 111],
  ['a chip at the upper edge', 5, [chip(0)], 20],
  ['chips everywhere', 100, [{ top: 0, height: 270 }], 85],
])('the pill keeps clear of %s', (_, crossY, avoid, y) => {
  const room = { crossY, paneH: 274, pillH: 30, decimalsOf: () => 1, avoid };
  expect(quickOrderPill(98.04, 100, room)).toEqual({
    y,
    price: 98,
    priceText: '98.0',
    pctText: '−2.00%',
  });
});

test('without a price there is no order', () => {
  const room = { crossY: 10, paneH: 274, pillH: 30, decimalsOf: () => 1, avoid: [] };
  expect(quickOrderPill(-3, 100, room)).toBeNull();
  expect(quickOrderPill(98, 0, room)).toBeNull();
});

// The decimals must come from the crosshair's price, not from the last one, which lies below 100.
test('it offers a price that the venue takes, also across a power of ten', () => {
  const room = { crossY: 10, paneH: 274, pillH: 30, decimalsOf: venueDecimals, avoid: [] };
  expect(quickOrderPill(139.2345, 98, room)).toMatchObject({ price: 139.23, priceText: '139.23' });
});
