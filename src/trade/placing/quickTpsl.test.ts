import { expect, test } from 'vitest';
import { readQuickTpsl } from './quickTpsl';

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
