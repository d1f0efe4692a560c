import type { VenueMarkets } from '@contract/backend';
import { isRecord } from '@/lib/record';
import { isWholeNumber } from '@/lib/wholeNumber';
import { keyValueStore } from '@/platform/keyValueStore';
import { POSTURE } from '@/settings/posture';

/** Which asset id stands for which market, for one network. */
export type MarketList = VenueMarkets;

const STORAGE_KEY = `vorlo.marketList.v1.${POSTURE.network}`;

/** The text of the list that lies on the device; undefined while that is not known. */
let savedText: string | undefined;

export class MarketListEnvMismatchError extends Error {
  override name = 'MarketListEnvMismatchError';
  readonly retryable = true;

  constructor(
    readonly expected: string,
    readonly got: string,
  ) {
    super(
      `The market list is for ${got || 'an unknown network'}, but this app trades on ${expected} — nothing was signed. Refresh and try again.`,
    );
  }
}

/** For every fresh answer: an asset id of the other network names another market here. */
export function assertMarketListEnv(list: MarketList): MarketList {
  const env: unknown = isRecord(list) ? list.env : '';
  if (env === POSTURE.network) return list;
  throw new MarketListEnvMismatchError(POSTURE.network, typeof env === 'string' ? env : '');
}

/**
 * A fresh answer whose every market can be signed for. A row that cannot be read counts as missing: what
 * the device knows of its market holds, or nobody would get out of a position there.
 */
export async function soundMarketList(answer: MarketList): Promise<MarketList> {
  const sent = assertMarketListEnv(answer);
  if (validSavedMarketList(sent)) return sent;
  const rows: readonly unknown[] = Array.isArray(sent.assets) ? sent.assets : [];
  const named = rows.filter(isMarketRow);
  const saved = (await loadSavedMarketList())?.assets ?? [];
  const savedIds = new Map(saved.map(({ symbol, assetId }) => [symbol, assetId]));
  // Of two rows for one market nobody can say which one is right. The venue gives none another id.
  const sound = named.filter(
    ({ symbol, assetId }) =>
      named.filter((row) => row.symbol === symbol).length === 1 &&
      (savedIds.get(symbol) ?? assetId) === assetId,
  );
  const bySymbol = new Map([...saved, ...sound].map((row) => [row.symbol, row]));
  if (bySymbol.size === 0) throw new Error('market list unavailable');
  return { ...sent, assets: [...bySymbol.values()] };
}

/** One bad row voids the list: what it names next to it may be wrong too. */
export function validSavedMarketList(value: unknown): MarketList | null {
  if (!isRecord(value) || value.env !== POSTURE.network) return null;
  const { assets } = value;
  if (!Array.isArray(assets) || assets.length === 0 || !assets.every(isMarketRow)) return null;
  const symbols = new Set(assets.map((row) => row.symbol));
  return symbols.size === assets.length ? (value as unknown as MarketList) : null;
}

const isMarketRow = (row: unknown): row is MarketList['assets'][number] =>
  isRecord(row) &&
  typeof row.symbol === 'string' &&
  row.symbol !== '' &&
  isWholeNumber(row.assetId) &&
  isWholeNumber(row.szDecimals) &&
  row.szDecimals <= 18 &&
  (row.dex === undefined || typeof row.dex === 'string');

/** So that a position can be closed when the backend does not answer. Nobody waits for it. */
export async function saveMarketList(list: MarketList): Promise<void> {
  if (!validSavedMarketList(list)) return;
  const text = JSON.stringify(list);
  if (text === savedText) return;
  savedText = text;
  try {
    await keyValueStore.set(STORAGE_KEY, JSON.stringify({ v: 1, at: Date.now(), list }));
  } catch {
    if (savedText === text) savedText = undefined; // the next save writes it again
  }
}

export async function loadSavedMarketList(): Promise<MarketList | null> {
  try {
    const record: unknown = JSON.parse((await keyValueStore.get(STORAGE_KEY)) ?? 'null');
    if (!isRecord(record) || record.v !== 1) return null;
    const list = validSavedMarketList(record.list);
    if (list) savedText = JSON.stringify(list);
    return list;
  } catch {
    return null;
  }
}
