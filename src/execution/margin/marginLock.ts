import { createSequence } from '@/core/inSequence';

/**
 * Runs the task when all earlier ones have ended. Whoever moves margin or signs an order holds the
 * lock, so that nobody spends the same margin twice. It is the only lock that waits, and so the
 * last to be taken: a task that takes it again waits for itself.
 */
export const withMarginLock = createSequence();
