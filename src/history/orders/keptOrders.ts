import { keepPreference, readPreference } from '@/core/preferences';
import { parsedJson } from '@/lib/parsedJson';
import { isRecord } from '@/lib/record';
import { keyValueStore } from '@/platform/keyValueStore';
import { parseHistoricalOrders, type HistoricalOrder } from '@/venue/history/historicalOrders';

const STORAGE_KEY = 'vorlo.ordersHistory.v1';
/** Some pages of the list: the device has little room. */
const MOST_KEPT = 200;

interface KeptOrders {
  /** The newest, which stand first. */
  changes: HistoricalOrder[];
  /** So many there were. */
  count: number;
}

/** For the next start, until the venue has answered. */
export const keepOrders = (user: string, changes: readonly HistoricalOrder[]): Promise<void> =>
  keepPreference(
    STORAGE_KEY,
    JSON.stringify({ user, count: changes.length, changes: changes.slice(0, MOST_KEPT) }),
  );

/** What was read last for this user; null where it was somebody else's, or cannot be read. */
export async function readKeptOrders(user: string): Promise<KeptOrders | null> {
  const kept = parsedJson(await readPreference(STORAGE_KEY));
  if (!isRecord(kept) || kept.user !== user || typeof kept.count !== 'number') return null;
  try {
    return { changes: parseHistoricalOrders(kept.changes), count: kept.count };
  } catch {
    return null;
  }
}

/** They end with the session. */
export const forgetKeptOrders = (): Promise<void> =>
  keyValueStore.remove(STORAGE_KEY).catch(() => {});
