import { isRecord } from '@/lib/record';
import { dexOf } from '@/lib/venueCoin';
import { isWholeNumber } from '@/lib/wholeNumber';
import { keyValueStore } from '@/platform/keyValueStore';
import { POSTURE } from '@/settings/posture';
import { SPOT_ASSET_ID_BASE } from './assetClass';

const STORAGE_KEY = `vorlo.assetIdPins.v2.${POSTURE.network}`;
const OLD_STORAGE_KEY = `vorlo.assetIdPins.v1.${POSTURE.network}`;

const BUILDER_ASSET_ID_BASE = 100_000;

export interface SignableMarket {
  symbol: string;
  assetId: number;
  dex?: string;
}

type Pins = Map<string, number>;

let pins: Pins | undefined;
let loading: Promise<Pins> | undefined;

export class AssetIdMismatchError extends Error {
  override name = 'AssetIdMismatchError';
  readonly retryable = true;

  constructor(
    readonly symbol: string,
    /** Undefined where the id alone is wrong. */
    readonly pinned: number | undefined,
    readonly offered: number,
  ) {
    super(
      `Market list mismatch for ${symbol} — the app's market data changed unexpectedly, so nothing was signed. Refresh and try again.`,
    );
  }
}

export class AssetDexMismatchError extends Error {
  override name = 'AssetDexMismatchError';
  readonly retryable = true;

  constructor(
    readonly symbol: string,
    readonly dex: string | undefined,
  ) {
    super(
      `Market list mismatch for ${symbol} — its venue does not match its symbol, so nothing was signed. Refresh and try again.`,
    );
  }
}

export class AssetPinUnavailableError extends Error {
  override name = 'AssetPinUnavailableError';
  readonly retryable = true;

  constructor() {
    super(
      "Couldn't verify the market list against this device's records, so nothing was signed. Try again.",
    );
  }
}

/**
 * Stands before every signature for a perpetual market. An order names its market by the asset id
 * alone, so the first id that this device signed for a symbol holds for ever.
 */
export async function assertPinnedAssetId({ symbol, assetId, dex }: SignableMarket): Promise<void> {
  if (typeof symbol !== 'string' || symbol === '') {
    throw new Error('Market metadata is missing its symbol — nothing was signed.');
  }
  if (!isWholeNumber(assetId)) {
    throw new Error(
      `Market metadata for ${symbol} carries no valid asset id — nothing was signed.`,
    );
  }
  const known = await loadPins().catch(() => {
    throw new AssetPinUnavailableError();
  });
  const pinned = known.get(symbol);
  if ((pinned !== undefined && pinned !== assetId) || !isOfItsDex(symbol, assetId)) {
    throw new AssetIdMismatchError(symbol, pinned, assetId);
  }
  if ((dexOf(symbol) ?? '') !== (dex ?? '')) throw new AssetDexMismatchError(symbol, dex);
  if (pinned === undefined) {
    known.set(symbol, assetId);
    // Unwritten, the pin still holds until the app ends, and the next new one writes them all.
    await keyValueStore.set(STORAGE_KEY, JSON.stringify(Object.fromEntries(known))).catch(() => {});
  }
}

/**
 * The venue numbers the markets of its main dex from 0 and those of builders from 100,000 on. Between
 * them are the spot pairs.
 */
const isOfItsDex = (symbol: string, assetId: number): boolean =>
  dexOf(symbol) === null ? assetId < SPOT_ASSET_ID_BASE : assetId >= BUILDER_ASSET_ID_BASE;

/** From memory alone: undefined before the pins were loaded. */
export const peekPinnedAssetId = ({ symbol }: { symbol: string }): number | undefined =>
  pins?.get(symbol);

/** Fails while the device's store cannot be read, and reads again at the next call. */
export function loadPins(): Promise<Pins> {
  if (pins) return Promise.resolve(pins);
  return (loading ??= readPins().finally(() => {
    loading = undefined;
  }));
}

async function readPins(): Promise<Pins> {
  pins = decodePins(await keyValueStore.get(STORAGE_KEY));
  await keyValueStore.remove(OLD_STORAGE_KEY).catch(() => {});
  return pins;
}

function decodePins(text: string | null): Pins {
  let stored: unknown;
  try {
    stored = JSON.parse(text ?? '{}');
  } catch {
    return new Map();
  }
  return new Map(
    Object.entries(isRecord(stored) ? stored : {}).filter(
      (entry): entry is [string, number] =>
        isWholeNumber(entry[1]) && isOfItsDex(entry[0], entry[1]),
    ),
  );
}
