import { keepPreference, readPreference } from '@/core/preferences';

const SEEN_KEY = 'vorlo.depositReminderSeen.v1';

/** Confirmed since the app started, even if the device would not keep it. */
let isConfirmed = false;

/** Never fails: without a record the reminder is shown again. */
export const hasSeenDepositReminder = async (): Promise<boolean> =>
  isConfirmed || (await readPreference(SEEN_KEY)) === '1';

export function confirmDepositReminder(): void {
  isConfirmed = true;
  keepPreference(SEEN_KEY, '1');
}
