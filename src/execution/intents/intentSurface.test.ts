import { expect, test, vi } from 'vitest';
import {
  anyIntentSurfaceBusy,
  isIntentSurfaceBusy,
  withExclusiveIntentSurface,
} from './intentSurface';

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
