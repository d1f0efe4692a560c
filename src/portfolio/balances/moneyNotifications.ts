import type { NotificationRecord } from '@contract/backend';
import { venueTimeFor } from '@/execution/posting/venueClock';
import { lastBalanceSweepAt } from './invalidateBalances';

export const isMoneyNotification = (type: unknown): boolean =>
  typeof type === 'string' && type.startsWith('money.');

/**
 * Tells of money that has moved since balances were last refreshed.
 * @param refreshedAt by the device's clock, which may be hours off
 */
export const newMoneyNotificationIds = (
  seen: ReadonlySet<string>,
  notifications: readonly Pick<NotificationRecord, 'id' | 'type' | 'createdAt'>[] | undefined,
  refreshedAt = lastBalanceSweepAt(),
): string[] => {
  const since = venueTimeFor(refreshedAt) ?? refreshedAt;
  // One without a readable date counts as new.
  const isNew = (createdAt: string) => !(Date.parse(createdAt) <= since);
  return (notifications ?? []).flatMap(({ id, type, createdAt }) =>
    isMoneyNotification(type) && !seen.has(id) && isNew(createdAt) ? id : [],
  );
};
