import { VorloApiError } from '@/core/backend/api';

/** What stands in the way of a deletion, by the backend's code for it. */
export const DELETE_BLOCKER_KEYS = {
  ACCOUNT_HAS_BALANCE: 'deleteAccount.blockedBalance',
  ACCOUNT_HAS_POSITIONS: 'deleteAccount.blockedPositions',
  ACCOUNT_HAS_OPEN_ORDERS: 'deleteAccount.blockedOrders',
  ACCOUNT_RAILS_PENDING: 'deleteAccount.blockedRails',
  ACCOUNT_HAS_REWARDS: 'deleteAccount.blockedRewards',
} as const;

type BlockerKey = (typeof DELETE_BLOCKER_KEYS)[keyof typeof DELETE_BLOCKER_KEYS];

export const deleteBlockerKey = (code: string | undefined): BlockerKey | undefined =>
  code !== undefined && Object.hasOwn(DELETE_BLOCKER_KEYS, code)
    ? DELETE_BLOCKER_KEYS[code as keyof typeof DELETE_BLOCKER_KEYS]
    : undefined;

type DeletionKey = BlockerKey | 'deleteAccount.error' | 'deleteAccount.unconfirmed';

export function deletionFailure(error: unknown, t: (key: DeletionKey) => string): string {
  // Only the backend's word is a refusal.
  if (!(error instanceof VorloApiError)) return t('deleteAccount.unconfirmed');
  const blocker = deleteBlockerKey(error.code);
  return blocker ? t(blocker) : error.message || t('deleteAccount.error');
}
