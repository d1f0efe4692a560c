import { expect, test } from 'vitest';
import { manifestTagTable, parseIconManifest } from './iconManifest';

const HASH = '0123456789ab';

test('of a manifest the valid entries are kept, and of each what is valid', () => {
  const icons = {
    GOLD: { hash: HASH, type: 'svg', category: 'commodity', author: 'x' },
    TSLA: { category: 'stock', region: 'us' },
    NOVA: { hash: HASH, type: 'svg' },
    UPPER: { hash: HASH.toUpperCase(), type: 'svg', region: 'JP' },
    PNG: { hash: HASH, type: 'png' },
    'xyz:EUR': { category: 'fx' },
    kPEPE: { category: 'crypto' },
    LIST: [],
  };
  const manifest = parseIconManifest(JSON.stringify({ version: 3, icons }))!;
  expect(Object.fromEntries(manifest.icons)).toEqual({
    GOLD: { hash: HASH, type: 'svg', category: 'commodity' },
    TSLA: { category: 'stock' },
    NOVA: { hash: HASH, type: 'svg' },
    UPPER: { region: 'JP' },
  });
  expect([...manifestTagTable(manifest).keys()]).toEqual(['GOLD', 'TSLA', 'UPPER']);
});

test.each([
  null,
  '<html>',
  'null',
  '{"icons":{}}',
  '{"version":"3","icons":{}}',
  '{"version":3,"icons":[]}',
  `{"version":3,"icons":{}}${' '.repeat(1024 * 1024)}`,
])('%.30s is no manifest', (text) => {
  expect(parseIconManifest(text)).toBeNull();
});

test('a manifest may be empty', () => {
  expect(parseIconManifest('{"version":3,"icons":{}}')?.icons.size).toBe(0);
});
