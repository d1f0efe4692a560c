import { keyValueStore } from '@/platform/keyValueStore';

const SEEN_KEY = 'vorlo.depositReminderSeen.v1';

/** Confirmed since the app started, even if the device would not keep it. */
let isConfirmed = false;

/** Never fails: without a record the reminder is shown again. */
export const hasSeenDepositReminder = async (): Promise<boolean> =>
  isConfirmed || (await keyValueStore.get(SEEN_KEY).catch(() => null)) === '1';

export function confirmDepositReminder(): void {
  isConfirmed = true;
  keyValueStore.set(SEEN_KEY, '1').catch(() => {});
}
