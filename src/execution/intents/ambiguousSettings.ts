import type { Leverage } from '@contract/venue';
import { parsedJson } from '@/lib/parsedJson';
import { isRecord } from '@/lib/record';
import { keyValueStore } from '@/platform/keyValueStore';
import { INTENT_KEY_PREFIX } from './intentRecords';

/**
 * A change of leverage or margin mode whose answer was lost. Until it is settled nobody knows
 * under which setting an order of that market would open.
 */
export interface AmbiguousSetting {
  user: string;
  symbol: string;
  /** Absent in a record that cannot be read. */
  attempted?: Leverage;
  /** The signed nonce of the change; 0 when unknown. */
  at: number;
}

const settingKeys = (user: string): string =>
  `${INTENT_KEY_PREFIX}${user.toLowerCase()}.ambiguousSetting.`;

export const persistAmbiguousSetting = (setting: AmbiguousSetting): Promise<void> =>
  keyValueStore.set(settingKeys(setting.user) + setting.symbol, JSON.stringify(setting));

export const clearAmbiguousSetting = (user: string, symbol: string): Promise<void> =>
  keyValueStore.remove(settingKeys(user) + symbol).catch(() => {});

/** One for each record that lies there, readable or not. Fails when the records cannot be listed. */
export async function readAmbiguousSettings(user: string): Promise<AmbiguousSetting[]> {
  const prefix = settingKeys(user);
  const keys = (await keyValueStore.keys()).filter(
    (key) => key.startsWith(prefix) && key !== prefix,
  );
  return Promise.all(
    keys.map(async (key) => {
      const text = await keyValueStore.get(key).catch(() => null);
      const record = parsedJson(text);
      const { attempted, at } = isRecord(record) ? record : {};
      return {
        user,
        symbol: key.slice(prefix.length),
        ...(isLeverage(attempted) && { attempted }),
        at: typeof at === 'number' ? at : 0,
      };
    }),
  );
}

const isLeverage = (value: unknown): value is Leverage =>
  isRecord(value) &&
  (value.type === 'cross' || value.type === 'isolated') &&
  typeof value.value === 'number';
