import { parsedJson } from '@/lib/parsedJson';
import { isRecord } from '@/lib/record';
import { parseMarketTags, type MarketTags, type MarketTagTable } from '../tags/marketTags';

/** What the product site knows of the assets of builder dexes. */
export interface IconManifest {
  readonly version: number;
  /** By the name of the asset, in capitals. */
  readonly icons: ReadonlyMap<string, IconManifestEntry>;
}

interface IconManifestEntry extends MarketTags {
  /** The version of the asset's drawing; absent when there is none. */
  readonly hash?: string;
  readonly type?: 'svg';
}

const MAX_TEXT_LENGTH = 1024 * 1024;

/** Null when it is no manifest. Entries without a valid drawing or tag are left out. */
export function parseIconManifest(text: string | null): IconManifest | null {
  if (text === null || text.length > MAX_TEXT_LENGTH) return null;
  const manifest = parsedJson(text);
  if (!isRecord(manifest) || !isRecord(manifest.icons)) return null;
  const { version } = manifest;
  if (typeof version !== 'number' || !Number.isFinite(version)) return null;
  const entries = Object.entries(manifest.icons).flatMap(([name, value]) => {
    const entry = /^[A-Z0-9]+$/.test(name) && isRecord(value) ? parseEntry(value) : null;
    return entry ? [[name, entry] as const] : [];
  });
  return { version, icons: new Map(entries) };
}

/** As it is kept on the device; `parseIconManifest` reads it back. */
export const iconManifestText = ({ version, icons }: IconManifest, fetchedAt: number): string =>
  JSON.stringify({ fetchedAt, version, icons: Object.fromEntries(icons) });

/** Assets that have a drawing only are not in the table. */
export const manifestTagTable = ({ icons }: IconManifest): MarketTagTable =>
  new Map(
    [...icons].flatMap(([name, entry]) => {
      const tags = parseMarketTags({ ...entry });
      return tags ? [[name, Object.freeze(tags)] as const] : [];
    }),
  );

function parseEntry(value: Record<string, unknown>): IconManifestEntry | null {
  const { hash, type } = value;
  const isDrawn = typeof hash === 'string' && /^[0-9a-f]{12}$/.test(hash) && type === 'svg';
  const tags = parseMarketTags(value);
  return isDrawn || tags ? { ...(isDrawn && { hash, type: 'svg' }), ...tags } : null;
}
