import { currentIntentSessionGeneration } from '@/core/intentSession';
import { errors } from '@/i18n/en/qel/errors';
import { isText } from '@/lib/checks';
import { parsedJson } from '@/lib/parsedJson';
import { isRecord } from '@/lib/record';
import { keyValueStore } from '@/platform/keyValueStore';
import { readSurfaceRecords, secureRecord } from '../intents/surfaceRecords';
import { IntentSessionChangedError } from '../posting/venueErrors';
import { MARGIN_EXPIRES_AFTER_MS, type DurableMarginAdjust } from './marginAdjust';

const recordKeys = (user: string): string => `vorlo.pendingMarginAdjust.v1.${user.toLowerCase()}.`;

export const durableMarginAdjustKey = (user: string, surface: string): string =>
  recordKeys(user) + surface;

/** Has to end well before the change is posted. */
export async function persistDurableMarginAdjust(
  adjust: DurableMarginAdjust,
  generation: number,
  store = keyValueStore,
): Promise<void> {
  await secureRecord(durableMarginAdjustKey(adjust.user, adjust.surface), adjust, {
    assertSignedIn: () => assertSameSession(generation),
    notSecured: errors.marginChangeNotSecured,
    store,
  });
}

function assertSameSession(generation: number): void {
  if (generation === currentIntentSessionGeneration()) return;
  throw new IntentSessionChangedError(
    'The signed-in account changed while this margin change was being prepared — nothing was submitted. Please try again.',
  );
}

export const clearDurableMarginAdjust = (
  { user, surface }: Pick<DurableMarginAdjust, 'user' | 'surface'>,
  store = keyValueStore,
): Promise<void> => store.remove(durableMarginAdjustKey(user, surface)).catch(() => {});

export const readMarginAdjusts = (user: string, store = keyValueStore) =>
  readSurfaceRecords(
    recordKeys(user),
    'margin-adjust',
    (text, surface) => decode(text, user, surface),
    store,
  );

function decode(text: string, owner: string, key: string): DurableMarginAdjust | null {
  const record = parsedJson(text);
  if (!isRecord(record)) return null;
  const { surface, user, symbol, coin, asset, amountUsd, nonce, at, expiresAfter } = record;
  const isWhole =
    isText(surface) &&
    surface === key &&
    isText(user) &&
    user.toLowerCase() === owner.toLowerCase() &&
    isText(symbol) &&
    isText(coin) &&
    isNumber(nonce) &&
    isNumber(amountUsd);
  if (!isWhole) return null;
  return {
    surface,
    user,
    symbol,
    coin,
    amountUsd,
    nonce,
    at: isNumber(at) ? at : nonce,
    ...(isNumber(asset) && { asset }),
    // Another end is none that was signed.
    ...(expiresAfter === nonce + MARGIN_EXPIRES_AFTER_MS && { expiresAfter }),
  };
}

const isNumber = (value: unknown): value is number => Number.isFinite(value);
