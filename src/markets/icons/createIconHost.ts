import { createRetry } from '@/core/backend/retry';
import { HOUR_MS } from '@/lib/durations';
import { createListeners } from '@/lib/listeners';
import { clock } from '@/platform/clock';
import type { MarketTagTable } from '../tags/marketTags';
import { ICON_LOADING, ICON_UNLISTED, iconState, type AssetIconState } from './assetIconState';
import {
  iconManifestText,
  manifestTagTable,
  parseIconManifest,
  type IconManifest,
} from './iconManifest';
import { iconRecords } from './iconRecords';

/** Also for an attempt that failed. */
const MANIFEST_TTL_MS = HOUR_MS;

interface IconSource {
  /** Both null when there was no usable answer. */
  fetchManifestText(): Promise<string | null>;
  fetchSvg(name: string, hash: string): Promise<string | null>;
}

/**
 * Knows which assets of builder dexes have a drawing and which tags, and keeps the drawings that
 * somebody looks at. It reads the site when first asked, and then once an hour at most. Nothing
 * here fails: what cannot be had is "failed" or "unlisted".
 */
export function createIconHost({ fetchManifestText, fetchSvg }: IconSource) {
  const { subscribe, tell } = createListeners();
  /** What is under way, so that nothing is asked for twice at a time. */
  const tasks = new Map<string, Promise<void>>();
  const drawings = new Map<string, { hash: string; state: AssetIconState }>();
  const downloaded = new Set<string>();
  const wanted = new Set<string>();

  let manifest: IconManifest | null = null;
  let tags: MarketTagTable | null = null;
  let fetchedAt = 0;
  let attemptedAt = 0;
  let isStoredRead = false;
  let isAttempted = false;
  /** While there is none at all, assets of builder dexes have neither drawing nor kind. */
  const retry = createRetry(() => void fetchManifest(), { longestMs: MANIFEST_TTL_MS });

  function joined(key: string, run: () => Promise<void>): Promise<void> {
    const task = tasks.get(key) ?? run().finally(() => tasks.delete(key));
    tasks.set(key, task);
    return task;
  }

  function adopt(next: IconManifest, at: number) {
    manifest = next;
    tags = manifestTagTable(next);
    fetchedAt = at;
    for (const [name, { hash }] of drawings) if (hashOf(name) !== hash) drawings.delete(name);
  }

  const hashOf = (name: string): string | undefined => manifest?.icons.get(name)?.hash;

  const readStored = () =>
    isStoredRead
      ? Promise.resolve()
      : joined('stored', async () => {
          const stored = await iconRecords.readManifest();
          // One that came over the network meanwhile is newer.
          if (stored && !manifest) adopt(stored.manifest, stored.fetchedAt);
          isStoredRead = true;
          tell();
        });

  const fetchManifest = (): Promise<void> =>
    joined('manifest', async () => {
      attemptedAt = clock.now();
      const next = parseIconManifest(await fetchManifestText());
      isAttempted = true;
      if (next) adopt(next, clock.now());
      tell();
      if (!next) {
        if (!manifest) retry.failed();
        return;
      }
      retry.end();
      for (const name of wanted) void ensureDrawing(name);
      await iconRecords.writeManifest(iconManifestText(next, fetchedAt));
      await iconRecords.sweep((name, hash) => next.icons.get(name)?.hash !== hash);
    });

  async function ensureIconManifest(): Promise<void> {
    await readStored();
    if (isRecent(attemptedAt) || (manifest && isRecent(fetchedAt))) return;
    await fetchManifest();
  }

  async function ensureDrawing(name: string): Promise<void> {
    const hash = hashOf(name);
    if (!hash || drawings.get(name)?.hash === hash) return;
    const key = `${name}.${hash}`;
    await joined(key, async () => {
      const stored = await iconRecords.readSvg(name, hash);
      const isNew = stored === null && !downloaded.has(key);
      if (isNew) downloaded.add(key);
      const xml = isNew ? await fetchSvg(name, hash) : stored;
      // The site may have given the asset another drawing meanwhile.
      if (hashOf(name) !== hash) return;
      drawings.set(name, { hash, state: iconState(xml) });
      tell();
      if (isNew && xml !== null) await iconRecords.writeSvg(name, hash, xml);
    });
  }

  return {
    ensureIconManifest,

    /** Takes the name in capitals. */
    async ensureAssetIcon(name: string): Promise<void> {
      wanted.add(name);
      await ensureIconManifest();
      await ensureDrawing(name);
    },

    subscribeAssetIconHost: subscribe,

    /** Null before any manifest. The same table until the next one. */
    peekMarketTags: (): MarketTagTable | null => tags,

    peekAssetIconState(asset: string): AssetIconState {
      const name = asset.toUpperCase();
      if (!isStoredRead || (!manifest && !isAttempted)) return ICON_LOADING;
      return hashOf(name) ? (drawings.get(name)?.state ?? ICON_LOADING) : ICON_UNLISTED;
    },
  };
}

/** A time that lies ahead was noted before the clock was set back, and tells nothing. */
function isRecent(at: number): boolean {
  const age = clock.now() - at;
  return at !== 0 && age >= 0 && age < MANIFEST_TTL_MS;
}
