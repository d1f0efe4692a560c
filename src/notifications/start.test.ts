import { expect, test, vi } from 'vitest';
import { runAuthBoundaryIdentityResetters } from '@/core/boundaryResetters';
import { startNotifications } from './start';

const phone = vi.hoisted(() => ({ shown: ['Position liquidated'], badge: 3 }));
vi.mock('@/platform/pushService', () => ({
  pushService: {
    setBadge: async (count: number) => void (phone.badge = count),
    dismissAll: async () => void (phone.shown = []),
  },
}));

test('the next user of the phone reads no news of the last one', async () => {
  startNotifications();
  runAuthBoundaryIdentityResetters();
  await expect.poll(() => phone).toEqual({ shown: [], badge: 0 });
});
