import { expect, test } from 'vitest';
import { classifyFiredConditionalChild } from './firedChild';

const fills = [
  { oid: 7, px: 100, sz: 1 },
  { oid: 7, px: 101, sz: 2 },
  { oid: 8, px: 50, sz: 1 },
];

test.each([
  [7, [{ oid: 7 }], { state: 'resting' }],
  [7, [], { state: 'filled', avgPx: '100.6666667', totalSz: '3' }],
  [9, [{ oid: 7 }], { state: 'unknown' }],
])('the fired order %i with %o open', (oid, open, child) => {
  expect(classifyFiredConditionalChild(oid, open, fills)).toEqual(child);
});
