import { keepPreference, readPreference } from '@/core/preferences';
import { parsedJson } from '@/lib/parsedJson';
import { isRecord } from '@/lib/record';
import { keyValueStore } from '@/platform/keyValueStore';
import { parseIconManifest, type IconManifest } from './iconManifest';
import { utf8Length, validateSvgBody } from './svgText';

export const ICON_MANIFEST_KEY = 'vorlo.iconManifest.v2';

/**
 * The device holds 6 MB in all, and an order goes out only after its record was written: pictures
 * must leave room. Larger ones, and more than these, stay in memory.
 */
const MAX_STORED_SVG_BYTES = 16 * 1024;
const MAX_STORED_SVGS = 64;

export const svgStorageKey = (name: string, hash: string): string =>
  `vorlo.icon.v1.${name}.${hash}`;

/** The manifest and its drawings on this device. Whatever fails here is as if it were not there. */
export const iconRecords = {
  async readManifest(): Promise<{ manifest: IconManifest; fetchedAt: number } | null> {
    const text = await readPreference(ICON_MANIFEST_KEY);
    const manifest = parseIconManifest(text);
    const stored = parsedJson(text);
    const fetchedAt = isRecord(stored) ? stored.fetchedAt : 0;
    return manifest && { manifest, fetchedAt: Number.isFinite(fetchedAt) ? Number(fetchedAt) : 0 };
  },

  writeManifest: (text: string): Promise<void> => keepPreference(ICON_MANIFEST_KEY, text),

  async readSvg(name: string, hash: string): Promise<string | null> {
    const text = await readPreference(svgStorageKey(name, hash));
    return text !== null && validateSvgBody(text).ok ? text : null;
  },

  /** In place of all other versions of the same name. */
  async writeSvg(name: string, hash: string, xml: string): Promise<void> {
    await iconRecords.sweep((stored, version) => stored === name && version !== hash);
    const isSmall = utf8Length(xml) <= MAX_STORED_SVG_BYTES;
    if (isSmall && (await storedSvgs()).length < MAX_STORED_SVGS) {
      await keepPreference(svgStorageKey(name, hash), xml);
    }
  },

  async sweep(isOutdated: (name: string, hash: string) => boolean): Promise<void> {
    const outdated = (await storedSvgs()).filter(({ name, hash }) => isOutdated(name, hash));
    await Promise.all(outdated.map(({ key }) => keyValueStore.remove(key).catch(() => {})));
  },
};

async function storedSvgs(): Promise<{ key: string; name: string; hash: string }[]> {
  const keys = await keyValueStore.keys().catch(() => []);
  return keys.flatMap((key) => {
    const [, name, hash] = /^vorlo\.icon\.v1\.(.+)\.([^.]*)$/.exec(key) ?? [];
    return name && hash !== undefined ? [{ key, name, hash }] : [];
  });
}
