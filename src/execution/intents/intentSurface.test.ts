import { expect, test, vi } from 'vitest';
import { clock } from '@/platform/clock';
import {
  anyIntentSurfaceBusy,
  isIntentSurfaceBusy,
  withExclusiveIntentSurface,
} from './intentSurface';
import { nextNonce } from '../posting/nonce';

test('a surface has one holder, and is free again however its task ends', async () => {
  let fail!: (error: Error) => void;
  const first = withExclusiveIntentSurface(
    'order-ticket',
    'order',
    () => new Promise((_, reject) => (fail = reject)),
  );
  const task = vi.fn(async () => 'done');
  await expect(withExclusiveIntentSurface('order-ticket', 'order', task)).rejects.toThrow(
    'Another order is still being submitted — wait a moment and try again.',
  );
  expect(task).not.toHaveBeenCalled();
  expect(await withExclusiveIntentSurface('close:1', 'close', task)).toBe('done');
  expect(isIntentSurfaceBusy('order-ticket')).toBe(true);
  fail(new Error('refused'));
  await expect(first).rejects.toThrow('refused');
  expect(anyIntentSurfaceBusy()).toBe(false);
});

test('no nonce is given twice, whatever the clock does', () => {
  const now = vi.spyOn(clock, 'now');
  const nonces = [5000, 5000, 4000, 5001, 9000].map((time) => {
    now.mockReturnValue(time);
    return nextNonce();
  });
  expect(nonces).toEqual([5000, 5001, 5002, 5003, 9000]);
});
