import { expect, test } from 'vitest';
import { isOwnRecentOrderAck, noteOwnOrderAck } from './ownOrderAcks';

test('an order that the user saw filled is known for half a minute', () => {
  noteOwnOrderAck(123, 1000);
  expect(isOwnRecentOrderAck('123', 31_000)).toBe(true);
  expect(isOwnRecentOrderAck(123, 31_001)).toBe(false);
  for (const other of ['12x', '', 0, null, 124])
    expect(isOwnRecentOrderAck(other, 1000)).toBe(false);
});
