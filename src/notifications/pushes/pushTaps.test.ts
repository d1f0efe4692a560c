import { expect, test, vi } from 'vitest';

const records = vi.hoisted(() => new Map<string, string>());
vi.mock('@/platform/keyValueStore', () => ({
  keyValueStore: {
    get: async (key: string) => records.get(key) ?? null,
    set: async (key: string, text: string) => void records.set(key, text),
  },
}));

const tap = { id: 'push-1', action: 'open', date: 5, data: { deeplink: '/qelmarket/ETH' } };

test('a tap is followed once, also when the app starts anew in between', async () => {
  const { tapToFollow } = await import('./pushTaps');
  const [first, second] = await Promise.all([tapToFollow(tap), tapToFollow(tap)]);
  expect(first).toEqual({ link: '/qelmarket/ETH', notificationId: null });
  expect(second).toBeNull();

  vi.resetModules();
  const { tapToFollow: afterRestart } = await import('./pushTaps');
  expect(await afterRestart(tap)).toBeNull();
  expect(await afterRestart({ ...tap, id: 'push-2' })).not.toBeNull();
  expect(await afterRestart({ ...tap, id: 'push-3', data: {} })).toBeNull();
});

test('a price alert leads to its market, also where the backend names no page', async () => {
  const { linkOfPush } = await import('./pushTaps');
  const alert = { type: 'market.price_alert', symbol: 'xyz:TSLA' };
  expect(linkOfPush(alert)).toBe('/qelmarket/xyz:TSLA');
  expect(linkOfPush({ ...alert, deeplink: '/qalerts' })).toBe('/qalerts');
});
