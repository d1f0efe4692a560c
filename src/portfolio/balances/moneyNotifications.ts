import type { NotificationRecord } from '@contract/backend';
import { lastBalanceSweepAt } from './invalidateBalances';

export const isMoneyNotification = (type: unknown): boolean =>
  typeof type === 'string' && type.startsWith('money.');

/** Tells of money that has moved since balances were last refreshed. */
export const newMoneyNotificationIds = (
  seen: ReadonlySet<string>,
  notifications: readonly Pick<NotificationRecord, 'id' | 'type' | 'createdAt'>[] | undefined,
  since = lastBalanceSweepAt(),
): string[] =>
  (notifications ?? [])
    .filter(({ id, type }) => isMoneyNotification(type) && !seen.has(id))
    // One without a readable date counts as new.
    .filter(({ createdAt }) => !(Date.parse(createdAt) <= since))
    .map(({ id }) => id);
