/*
 * Runs the builder check over offers that differ in address, pin and fee; a null fee in a row
 * means that the offer is refused.
 */
import { expect, test } from 'vitest';
import { checkOrderBuilder } from './orderBuilder';

const BUILDER = `0x${'cd'.repeat(20)}`;
const ANOTHER = `0x${'ab'.repeat(20)}`;

// 60 is the highest fee that passes; 61, 2.5 and 0 fail. The first row upper-cases the address but
// restores its 0x prefix, and expects lower case back.
test.each([
  [{ address: BUILDER.toUpperCase().replace('0X', '0x'), feeTenthsBps: 60 }, BUILDER, true, 60],
  [{ address: BUILDER, feeTenthsBps: 10 }, null, false, 10],
  [{ address: BUILDER, feeTenthsBps: 10 }, null, true, null],
  [{ address: BUILDER, feeTenthsBps: 10 }, ANOTHER, true, null],
  [{ address: BUILDER, feeTenthsBps: 61 }, BUILDER, true, null],
  [{ address: BUILDER, feeTenthsBps: 2.5 }, BUILDER, true, null],
  [{ address: BUILDER, feeTenthsBps: 0 }, BUILDER, true, null],
  [{ address: 'builder', feeTenthsBps: 10 }, null, false, null],
  [undefined, BUILDER, true, null],
])('of the offered builder %o with the pin %s (required: %s)', (offered, pin, required, fee) => {
  const builder = checkOrderBuilder(offered, pin, required);
  expect(builder).toEqual(fee && { address: BUILDER, feeTenthsBps: fee });
});
