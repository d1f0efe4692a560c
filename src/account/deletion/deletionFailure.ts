import { VorloApiError } from '@/core/backend/api';

/** What stands in the way of a deletion, by the backend's code for it. */
export const DELETE_BLOCKER_KEYS = {
  ACCOUNT_HAS_BALANCE: 'deleteAccount.blockedBalance',
  ACCOUNT_HAS_POSITIONS: 'deleteAccount.blockedPositions',
  ACCOUNT_HAS_OPEN_ORDERS: 'deleteAccount.blockedOrders',
  ACCOUNT_RAILS_PENDING: 'deleteAccount.blockedRails',
  ACCOUNT_HAS_REWARDS: 'deleteAccount.blockedRewards',
} as const;

type DeletionKey =
  | (typeof DELETE_BLOCKER_KEYS)[keyof typeof DELETE_BLOCKER_KEYS]
  | 'deleteAccount.error'
  | 'deleteAccount.unconfirmed';

export function deletionFailure(error: unknown, t: (key: DeletionKey) => string): string {
  // Only the backend's word is a refusal.
  if (!(error instanceof VorloApiError)) return t('deleteAccount.unconfirmed');
  const { code, message } = error;
  return isBlocker(code) ? t(DELETE_BLOCKER_KEYS[code]) : message || t('deleteAccount.error');
}

const isBlocker = (code: string): code is keyof typeof DELETE_BLOCKER_KEYS =>
  Object.hasOwn(DELETE_BLOCKER_KEYS, code);
