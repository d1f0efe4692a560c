import { expect, test, vi } from 'vitest';
import { createReloadRegistry } from './reloadRegistry';

test('one slot shows the control, for as long as it is stuck', () => {
  const scope = createReloadRegistry();
  const [a, b, c] = [scope.nextId(), scope.nextId(), scope.nextId()];
  const told = vi.fn();
  scope.subscribe(told);

  scope.set(b, vi.fn());
  scope.set(a, vi.fn());
  scope.set(c, vi.fn());
  expect(scope.winner()).toBe(b);
  expect(told).toHaveBeenCalledTimes(1);

  scope.set(b, null);
  expect(scope.winner()).toBe(a);
  scope.set(b, vi.fn());
  expect(scope.winner()).toBe(a);
  expect(told).toHaveBeenCalledTimes(2);
});

test('one press retries every stuck load, also past one that throws', () => {
  const scope = createReloadRegistry();
  const throws = vi.fn(() => {
    throw new Error('no network');
  });
  const other = vi.fn(() => scope.set(2, null));
  const recovered = vi.fn();
  scope.set(1, throws);
  scope.set(2, other);
  scope.set(3, recovered);
  scope.set(3, null);

  scope.reloadAll();
  expect(throws).toHaveBeenCalledTimes(1);
  expect(other).toHaveBeenCalledTimes(1);
  expect(recovered).not.toHaveBeenCalled();
});
