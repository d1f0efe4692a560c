/*
 * Checks the site over real HTTP against one sandbox that all tests here share. The world stands
 * still unless ticked, but faults and the request log carry over from test to test, which is why
 * the last one looks only at the end of the log.
 */
import type { IconManifest } from '@contract/site';
import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex } from '@noble/hashes/utils.js';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startSandbox, type Sandbox } from '../start';

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await startSandbox({ isTicking: false, extraDexes: 1 });
});
afterAll(() => sandbox.close());

const get = (path: string) => fetch(sandbox.origin + path);
const manifest = async () => (await (await get('/icons/manifest.json')).json()) as IconManifest;

test('every builder market but one has tags, and a logo is the one that its hash names', async () => {
  const { icons } = await manifest();
  expect(Object.keys(icons)).toEqual(['TSLA', 'GOLD', 'SKHX', 'KIOXIA', 'XYZ100', 'NOVA', 'ONE']);
  // Compares the whole entry, so it also shows that a market without a logo has neither type nor
  // hash.
  expect(icons.SKHX).toEqual({ category: 'stock', region: 'KR' });

  const logo = await get(`/icons/GOLD.svg?v=${icons.GOLD?.hash}`);
  expect(logo.headers.get('Content-Type')).toMatch('image/svg+xml');
  const bytes = new Uint8Array(await logo.arrayBuffer());
  // The manifest keeps the first 12 hex digits of the hash, so only the beginning can match.
  expect(bytesToHex(sha256(bytes))).toMatch(new RegExp(`^${icons.GOLD?.hash}`));
  expect((await get('/icons/TSLA.svg')).status).toBe(404);
});

// EUR has no tags and still gets a picture under /coins. The script name decodes well but is no
// coin; the last %A is cut short, so decoding fails and must end in a 404, not a crash.
test.each([
  ['/coins/xyz:EUR.svg', 200],
  ['/coins/UBTC.svg', 200],
  ['/coins/%3Cscript%3E.svg', 404],
  ['/coins/%E0%A4%A.svg', 404],
  ['/i/ABC123', 200],
  ['/explorer/tx/0x12', 200],
])('%s answers %i', async (path, status) => {
  expect((await get(path)).status).toBe(status);
});

test('a site that is down is a fault like any other, and stands in the log', async () => {
  const fault = { on: 'site', match: '/icons/manifest.json', reply: { status: 503 } };
  const body = JSON.stringify(fault);
  await fetch(`${sandbox.controlOrigin}/control/fault`, { method: 'POST', body });
  expect((await get('/icons/manifest.json')).status).toBe(503);
  // The fault was used up by the request before, so the same path works again.
  expect(await manifest()).toMatchObject({ version: 1 });
  const statuses = sandbox.world.log.since(0).map(({ status }) => status);
  expect(statuses.slice(-2)).toEqual([503, 200]);
});
