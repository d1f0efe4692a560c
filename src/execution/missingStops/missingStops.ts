import { errors } from '@/i18n/en/qel/errors';
import { parsedJson } from '@/lib/parsedJson';
import { isRecord } from '@/lib/record';
import { keyValueStore } from '@/platform/keyValueStore';

/**
 * A stop that has to go before another can take its place, has gone with the order that it waited
 * for, was refused beside an order that filled, or found nobody to trade with. It stays on the device
 * until another stands, or the user has read that none does: the app may end in between.
 */
export interface MissingStop {
  user: string;
  symbol: string;
  /** The position's. */
  side: 'long' | 'short';
  kind: 'tp' | 'sl';
  triggerPx: string;
  /** Epoch milliseconds. */
  at: number;
  /** Its price was reached, and the market did not take all of it. */
  hasFired?: true;
  /** The order that it waits for, and goes with. */
  parentOid?: number;
}

const keysOf = (user: string): string => `vorlo.replacedStop.v1.${user.toLowerCase()}.`;

const keyOf = ({ user, kind, symbol }: MissingStop): string => `${keysOf(user)}${kind}.${symbol}`;

/** Has to end well before a stop is cancelled. */
export async function persistMissingStops(stops: readonly MissingStop[]): Promise<void> {
  try {
    for (const stop of stops) await keyValueStore.set(keyOf(stop), JSON.stringify(stop));
  } catch (cause) {
    throw new Error(errors.requestNotSecured, { cause });
  }
}

/**
 * Before it is known whether they will go. Another stop that the same position has lost keeps its place
 * until its user has read of it. Answers those that were written down.
 */
export async function persistStopsAtRisk(stops: readonly MissingStop[]): Promise<MissingStop[]> {
  const written: MissingStop[] = [];
  for (const stop of stops) {
    const older = parse(await keyValueStore.get(keyOf(stop)));
    if (older?.side === stop.side && older.triggerPx !== stop.triggerPx) continue;
    await persistMissingStops([stop]);
    written.push(stop);
  }
  return written;
}

/** False once it is settled, or a later change has taken its place. */
export const isStillMissing = async (stop: MissingStop): Promise<boolean> =>
  parse(await keyValueStore.get(keyOf(stop)))?.at === stop.at;

export async function forgetMissingStop(stop: MissingStop): Promise<void> {
  try {
    if (await isStillMissing(stop)) await keyValueStore.remove(keyOf(stop));
  } catch {
    // The next start finds the new stop in its place, and forgets this one then.
  }
}

/** What earlier runs of the app have left open for this user. */
export async function readMissingStops(user: string): Promise<MissingStop[]> {
  const keys = (await keyValueStore.keys()).filter((key) => key.startsWith(keysOf(user)));
  const texts = await Promise.all(keys.map((key) => keyValueStore.get(key)));
  return texts.map(parse).filter((stop) => stop !== null);
}

function parse(text: string | null): MissingStop | null {
  const stop = parsedJson(text);
  if (!isRecord(stop)) return null;
  const { user, symbol, side, kind, triggerPx, at } = stop;
  const isWhole =
    [user, symbol, triggerPx].every((field) => typeof field === 'string') &&
    (side === 'long' || side === 'short') &&
    (kind === 'tp' || kind === 'sl') &&
    typeof at === 'number';
  return isWhole ? (stop as unknown as MissingStop) : null;
}
