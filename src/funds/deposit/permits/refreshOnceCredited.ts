import { sessionWatch } from '@/core/intentSession';
import { sureSleep } from '@/core/timers/sureSleep';
import { invalidateBalances } from '@/portfolio/balances/invalidateBalances';
import { pollDepositCredited } from '../cash/cashDeposit';

/**
 * Shows the money as soon as it can be traded: an account in which nothing happens is read once a
 * minute. Fails when its user has gone, and when the backend cannot be asked.
 */
export async function refreshOnceCredited(depositId: string): Promise<void> {
  const isSameUser = sessionWatch();
  async function sleep(ms: number) {
    await sureSleep(ms);
    if (!isSameUser()) throw new Error('The session has ended.');
  }
  if (await pollDepositCredited(depositId, undefined, sleep)) await invalidateBalances();
}
