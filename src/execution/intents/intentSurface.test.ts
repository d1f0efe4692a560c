import { expect, test, vi } from 'vitest';
import {
  anyIntentSurfaceBusy,
  isIntentSurfaceBusy,
  withExclusiveIntentSurface,
} from './intentSurface';

const [ANN, BOB] = [{ wallet: '0xAa' }, { wallet: '0xbb' }];

test('a surface has one holder for each user, and is free again however its task ends', async () => {
  let fail!: (error: Error) => void;
  const first = withExclusiveIntentSurface(
    ANN,
    'order-ticket',
    'order',
    () => new Promise((_, reject) => (fail = reject)),
  );
  const task = vi.fn(async () => 'done');
  await expect(withExclusiveIntentSurface(ANN, 'order-ticket', 'order', task)).rejects.toThrow(
    'Another order is still being submitted — wait a moment and try again.',
  );
  expect(task).not.toHaveBeenCalled();
  expect(await withExclusiveIntentSurface(ANN, 'close:1', 'close', task)).toBe('done');
  expect(await withExclusiveIntentSurface(BOB, 'order-ticket', 'order', task)).toBe('done');
  expect(isIntentSurfaceBusy(ANN, 'order-ticket')).toBe(true);
  expect(anyIntentSurfaceBusy()).toBe(true);
  fail(new Error('refused'));
  await expect(first).rejects.toThrow('refused');
  expect(anyIntentSurfaceBusy()).toBe(false);
});
