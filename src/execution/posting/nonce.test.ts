import { expect, test, vi } from 'vitest';
import { clock } from '@/platform/clock';
import { nextNonce } from './nonce';

test('no nonce is given twice, whatever the clock does', () => {
  const now = vi.spyOn(clock, 'now');
  const nonces = [5000, 5000, 4000, 5001, 9000].map((time) => {
    now.mockReturnValue(time);
    return nextNonce();
  });
  expect(nonces).toEqual([5000, 5001, 5002, 5003, 9000]);
});
