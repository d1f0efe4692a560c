import type { InfoReadOptions } from '../connection/infoReads';

/**
 * How live figures of the account are read: ahead of what can wait, but rather not than late. Each
 * read has its own deadline, so that a dex that hangs holds up no other.
 */
export const LIVE_ACCOUNT_READ: InfoReadOptions = {
  priority: 'essential',
  poll: true,
  deadlineMs: 8000,
};
