import type { KeyValueStore } from '@/platform/keyValueStore';

/**
 * Writes down what is about to be posted. After a failure nothing of it is left: it was never sent,
 * and no later look at the record may take it for something that was.
 * @param assertSignedIn throws once the record belongs to nobody who is signed in
 * @param notSecured what the user reads when the device cannot store it
 */
export async function secureRecord(
  key: string,
  record: object,
  { assertSignedIn, notSecured, store }: SecureOptions,
): Promise<void> {
  assertSignedIn();
  try {
    await store.set(key, JSON.stringify(record)).catch((cause: unknown) => {
      throw new Error(notSecured, { cause });
    });
    assertSignedIn();
  } catch (error) {
    await store.remove(key).catch(() => {});
    throw error;
  }
}

interface SecureOptions {
  assertSignedIn: () => void;
  notSecured: string;
  store: KeyValueStore;
}

export interface SurfaceRecords<Item> {
  items: Item[];
  /** Surfaces whose record cannot be read. It may stand for something that is still on its way. */
  corrupt: string[];
}

/**
 * What earlier runs of the app left on the device of one kind, a record for each surface. Fails
 * when the store does: unread records are not absent ones.
 * @param prefix of the keys; the rest of a key is the surface
 * @param kind as the report of a damaged record names it
 */
export async function readSurfaceRecords<Item>(
  prefix: string,
  kind: string,
  decode: (text: string, surface: string) => Item | null,
  store: KeyValueStore,
): Promise<SurfaceRecords<Item>> {
  const keys = (await store.keys()).filter((key) => key.startsWith(prefix));
  const texts = await Promise.all(keys.map((key) => store.get(key)));
  const found: SurfaceRecords<Item> = { items: [], corrupt: [] };
  keys.forEach((key, place) => {
    const text = texts[place];
    if (text == null) return;
    const surface = key.slice(prefix.length);
    const item = decode(text, surface);
    if (item) {
      found.items.push(item);
      return;
    }
    console.error(
      `[intents] corrupt durable ${kind} record at ${key} — surface "${surface}" locked, not treated as absence`,
    );
    found.corrupt.push(surface);
  });
  return found;
}
