import { expect, test } from 'vitest';
import { readQuickTpsl } from './quickTpsl';
import { tpslRefusal } from './tpslRefusal';

test.each([
  ['long', 100, 100, undefined, 'tpAboveEntryLong'],
  ['long', 100, 100.01, 99.99, undefined],
  ['long', 100, undefined, 100, 'slBelowEntryLong'],
  ['short', 100, 100, undefined, 'tpBelowEntryShort'],
  ['short', 100, 99.99, 100.01, undefined],
  ['short', 100, 90, 100, 'slAboveEntryShort'],
  ['long', 100, 0, undefined, 'orderForm.tpInvalid'],
  ['long', 0, 0, undefined, 'noReferencePrice'],
  ['long', 0, undefined, undefined, undefined],
] as const)('a %s from %d with take profit %s and stop %s: %s', (side, entry, tp, sl, code) => {
  expect(tpslRefusal(side, entry, tp, sl)?.code).toBe(code);
});

test.each([
  ['off: nothing is read', { on: false, tp: 'x' }, null],
  ['no number', { tp: 'x' }, { kind: 'invalid' }],
  ['between the steps', { tp: '1.23456' }, { kind: 'offTick', tick: '0.0001' }],
  ['on the wrong side', { tp: '90' }, { kind: 'side' }],
  ['without a price to compare with', { tp: '90', refPx: undefined }, null],
  ['right', { tp: '110' }, null],
])('boxes of a quick ticket: %s', (_, boxes, problem) => {
  const ticket = { on: true, sl: '', side: 'long', refPx: 100, szDecimals: 2 } as const;
  const read = readQuickTpsl({ ...ticket, ...boxes });
  expect(read.blocked).toBe(problem !== null);
  if (problem) expect(read.tp).toMatchObject(problem);
});
