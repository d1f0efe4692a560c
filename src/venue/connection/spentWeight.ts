import { keyValueStore } from '@/platform/keyValueStore';
import type { InfoReads } from './infoReads';
import type { RequestBudget } from './requestBudget';
import type { VenueTime } from './time';
import type { LedgerEntry } from './weightLedger';

const STORAGE_KEY = 'vorlo.venueSpentWeight.v1';
/** Less than this leaves room enough for a new start: most minutes write nothing. */
const WORTH_KEEPING_WEIGHT = 200;
/** Reads come in swarms: one note for each. */
const SAVE_AFTER_MS = 1000;

interface Needs
  extends
    Pick<InfoReads, 'onInfoAnswer'>,
    Pick<RequestBudget, 'venueLedger' | 'noteSpentBefore' | 'venueLedgerWeight'> {
  time: VenueTime;
}

/**
 * The venue counts on when the app starts again within the minute. So what was spent is written
 * down, and the next start begins with it.
 */
export async function keepSpentWeight(
  { time, onInfoAnswer, venueLedger, noteSpentBefore, venueLedgerWeight }: Needs,
  store: Pick<typeof keyValueStore, 'get' | 'set'> = keyValueStore,
): Promise<void> {
  let isDue = false;
  onInfoAnswer(() => {
    if (isDue || venueLedgerWeight() < WORTH_KEEPING_WEIGHT) return;
    isDue = true;
    time.timeout(() => {
      isDue = false;
      store.set(STORAGE_KEY, JSON.stringify(venueLedger())).catch(() => {});
    }, SAVE_AFTER_MS);
  });
  try {
    const stored: unknown = JSON.parse((await store.get(STORAGE_KEY)) ?? '[]');
    if (Array.isArray(stored)) noteSpentBefore(stored.filter(isEntry));
  } catch {
    // Then the first reads are counted from nothing.
  }
}

const isEntry = (value: LedgerEntry | null): value is LedgerEntry =>
  Number.isFinite(value?.at) && Number.isFinite(value?.weight) && value!.weight > 0;
