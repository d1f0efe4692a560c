import { expect, test } from 'vitest';
import { canOpenMore } from './canOpenMore';

type GoingOn = Parameters<typeof canOpenMore>[0];

const venueRows = [
  { oid: 1, reduceOnly: true },
  { oid: 2, reduceOnly: false },
];

test.each<[string, object, boolean]>([
  ['nothing', {}, false],
  ['an order that only reduces', { listed: [{ venueOrderId: '1' }] }, false],
  ['one that does not', { listed: [{ venueOrderId: '1' }, { venueOrderId: '2' }] }, true],
  ['one that the venue has yet to list', { listed: [{ venueOrderId: '' }] }, true],
  ['one that only the venue lists', { venueOnly: [{ reduceOnly: false }] }, true],
  ['a stop', { conditional: [{ reduceOnly: true }] }, false],
  ['the stop of a whole position', { conditional: [{ isPositionTpsl: true }] }, false],
  ['a TWAP that only reduces', { twaps: [{ reduceOnly: true }] }, false],
  ['a TWAP', { twaps: [{ reduceOnly: false }] }, true],
])('%s goes on: can it open positions?', (_, goingOn, expected) => {
  const orders = { listed: [], venueOnly: [], conditional: [], twaps: [], ...goingOn } as GoingOn;
  expect(canOpenMore(orders, venueRows)).toBe(expected);
});
