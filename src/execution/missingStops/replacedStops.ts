import { errors } from '@/i18n/en/qel/errors';
import { parsedJson } from '@/lib/parsedJson';
import { isRecord } from '@/lib/record';
import { keyValueStore } from '@/platform/keyValueStore';

/**
 * A stop that has to go before another can take its place, has gone with the order that it waited
 * for, was refused beside an order that filled, or found nobody to trade with. It stays on the device
 * until another stands, or the user has read that none does: the app may end in between.
 */
export interface ReplacedStop {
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

const keyOf = ({ user, kind, symbol }: ReplacedStop): string => `${keysOf(user)}${kind}.${symbol}`;

/** Has to end well before a stop is cancelled. */
export async function persistReplacedStops(stops: readonly ReplacedStop[]): Promise<void> {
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
export async function persistStopsAtRisk(stops: readonly ReplacedStop[]): Promise<ReplacedStop[]> {
  const written: ReplacedStop[] = [];
  for (const stop of stops) {
    const older = parse(await keyValueStore.get(keyOf(stop)));
    if (older?.side === stop.side && older.triggerPx !== stop.triggerPx) continue;
    await persistReplacedStops([stop]);
    written.push(stop);
  }
  return written;
}

/** False once it is settled, or a later change has taken its place. */
export const isStillReplaced = async (stop: ReplacedStop): Promise<boolean> =>
  parse(await keyValueStore.get(keyOf(stop)))?.at === stop.at;

export async function forgetReplacedStop(stop: ReplacedStop): Promise<void> {
  try {
    if (await isStillReplaced(stop)) await keyValueStore.remove(keyOf(stop));
  } catch {
    // The next start finds the new stop in its place, and forgets this one then.
  }
}

/** What earlier runs of the app have left open for this user. */
export async function readReplacedStops(user: string): Promise<ReplacedStop[]> {
  const keys = (await keyValueStore.keys()).filter((key) => key.startsWith(keysOf(user)));
  const texts = await Promise.all(keys.map((key) => keyValueStore.get(key)));
  return texts.map(parse).filter((stop) => stop !== null);
}

function parse(text: string | null): ReplacedStop | null {
  const stop = parsedJson(text);
  if (!isRecord(stop)) return null;
  const { user, symbol, side, kind, triggerPx, at } = stop;
  const isWhole =
    [user, symbol, triggerPx].every((field) => typeof field === 'string') &&
    (side === 'long' || side === 'short') &&
    (kind === 'tp' || kind === 'sl') &&
    typeof at === 'number';
  return isWhole ? (stop as unknown as ReplacedStop) : null;
}
