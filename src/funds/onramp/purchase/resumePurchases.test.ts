import { expect, test, vi } from 'vitest';
import { peekFiatOnrampController } from './controllerSlot';
import { resumePurchases } from './resumePurchases';

const world = vi.hoisted(() => ({
  requests: [] as string[],
  setInFront: (_isActive: boolean) => {},
}));
vi.mock('@/platform/appState', () => ({
  appState: {
    subscribe: (listener: (isActive: boolean) => void) => {
      world.setInFront = listener;
      return () => (world.setInFront = () => {});
    },
  },
}));
vi.mock('@/core/backend/api', () => ({
  api: {
    GET: async (path: string) => {
      world.requests.push(path);
      return { data: { orders: [] }, response: { status: 200 } };
    },
  },
}));

test('with nothing open there is one request a minute, and one when the app comes back', async () => {
  vi.useFakeTimers();
  const stop = resumePurchases();
  await vi.advanceTimersByTimeAsync(5 * 60_000);
  expect(world.requests).toEqual(Array(6).fill('/v1/onramp/pending'));
  world.setInFront(false);
  world.setInFront(true);
  await vi.advanceTimersByTimeAsync(1000);
  expect(world.requests).toHaveLength(7);
  expect(peekFiatOnrampController()).toBeNull();
  stop();
  await vi.advanceTimersByTimeAsync(5 * 60_000);
  expect(world.requests).toHaveLength(7);
  vi.useRealTimers();
});
