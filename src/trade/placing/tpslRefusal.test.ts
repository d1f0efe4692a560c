import { expect, test } from 'vitest';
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
