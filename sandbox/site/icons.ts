/*
 * Builds the icon manifest for the markets outside the main and spot lists, and draws the few
 * logos. The manifest hashes the same `logoOf` text that the site serves, so a changed drawing
 * changes its hash too.
 */
import type { IconEntry, IconManifest } from '@contract/site';
import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import type { World } from '../world';
import { drawingOf } from './drawing';

/** EUR is not among them: some markets are listed before anybody has described them. */
const TAGS: Record<string, IconEntry> = {
  TSLA: { category: 'stock', region: 'US' },
  GOLD: { category: 'commodity' },
  SKHX: { category: 'stock', region: 'KR' },
  KIOXIA: { category: 'stock', region: 'JP' },
  XYZ100: { category: 'index', region: 'US' },
  NOVA: { category: 'preipo' },
  ONE: { category: 'other' },
};

const WITH_LOGO = ['GOLD', 'NOVA'];

export function iconManifest(world: World): IconManifest {
  // The dex and its colon are cut off: "xyz:EUR" with dex "xyz" is sliced at 4 and gives "EUR". An
  // empty list drops the market from the result.
  const names = world.venue
    .markets()
    .flatMap(({ coin, dex }) => (dex && dex !== 'spot' ? coin.slice(dex.length + 1) : []));
  // A name listed on two dexes ends up as one entry.
  const icons = Object.fromEntries(
    names.filter((name) => TAGS[name]).map((name) => [name, { ...TAGS[name], ...versionOf(name) }]),
  );
  return { version: 1, icons };
}

export const logoOf = (name: string): string | null =>
  WITH_LOGO.includes(name) ? drawingOf(name) : null;

function versionOf(name: string): IconEntry {
  const logo = logoOf(name);
  if (!logo) return {};
  return { type: 'svg', hash: bytesToHex(sha256(utf8ToBytes(logo))).slice(0, 12) };
}
