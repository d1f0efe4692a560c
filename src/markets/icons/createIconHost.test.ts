import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { appState } from '@/platform/appState';
import { keyValueStore } from '@/platform/keyValueStore';
import { createIconHost } from './createIconHost';

const MANIFEST = 'vorlo.iconManifest.v2';
const HOUR = 60 * 60 * 1000;
const [H1, H2] = ['1', '2'].map((digit) => digit.repeat(12)) as [string, string];

const manifest = (icons: Record<string, string>, fetchedAt?: number) =>
  JSON.stringify({
    fetchedAt,
    version: 1,
    icons: Object.fromEntries(
      Object.entries(icons).map(([name, hash]) => [name, { hash, type: 'svg', category: 'stock' }]),
    ),
  });

beforeEach(() => {
  vi.useFakeTimers({ now: 1_000_000 * HOUR });
  vi.spyOn(appState, 'subscribe').mockReturnValue(() => {});
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

/** On a device with these records, and a site that answers so. */
function start(records: Record<string, string>, site: { manifest: string | null; svg?: string }) {
  const device = new Map(Object.entries(records));
  vi.spyOn(keyValueStore, 'get').mockImplementation(async (key) => device.get(key) ?? null);
  vi.spyOn(keyValueStore, 'set').mockImplementation(
    async (key, text) => void device.set(key, text),
  );
  vi.spyOn(keyValueStore, 'remove').mockImplementation(async (key) => void device.delete(key));
  vi.spyOn(keyValueStore, 'keys').mockImplementation(async () => [...device.keys()]);
  const source = {
    fetchManifestText: vi.fn(async () => site.manifest),
    fetchSvg: vi.fn(async (name: string, hash: string) => site.svg ?? `<svg>${name}${hash}</svg>`),
  };
  const host = createIconHost(source);
  const logos = () => [...device.keys()].filter((key) => key.startsWith('vorlo.icon.v1.'));
  return { ...host, ...source, site, device, logos };
}

test('a drawing is fetched once, kept on the device, and replaced by the next version', async () => {
  const host = start({}, { manifest: manifest({ NOVA: H1 }) });
  expect(host.peekAssetIconState('NOVA').status).toBe('loading');
  await Promise.all([host.ensureAssetIcon('NOVA'), host.ensureAssetIcon('NOVA')]);
  const first = host.peekAssetIconState('nova');
  expect(first).toEqual({ status: 'ready', xml: `<svg>NOVA${H1}</svg>` });
  expect(host.peekAssetIconState('NOVA')).toBe(first);
  expect(host.fetchSvg).toHaveBeenCalledOnce();
  expect(host.logos()).toEqual([`vorlo.icon.v1.NOVA.${H1}`]);

  host.site.manifest = manifest({ NOVA: H2 });
  vi.advanceTimersByTime(HOUR);
  await host.ensureIconManifest();
  await host.ensureAssetIcon('NOVA');
  expect(host.peekAssetIconState('NOVA')).toMatchObject({ xml: `<svg>NOVA${H2}</svg>` });
  expect(host.logos()).toEqual([`vorlo.icon.v1.NOVA.${H2}`]);
});

test('what the device holds is used without the site', async () => {
  const stored = {
    [MANIFEST]: manifest({ NOVA: H1 }, Date.now() - HOUR + 1),
    [`vorlo.icon.v1.NOVA.${H1}`]: '<svg/>',
  };
  const host = start(stored, { manifest: null });
  await host.ensureAssetIcon('NOVA');
  expect(host.peekAssetIconState('NOVA')).toEqual({ status: 'ready', xml: '<svg/>' });
  expect(host.peekMarketTags()?.get('NOVA')).toEqual({ category: 'stock' });
  expect(host.fetchManifestText).not.toHaveBeenCalled();
  expect(host.fetchSvg).not.toHaveBeenCalled();
});

test('a site that is gone is asked ever more rarely, and leaves no name waiting', async () => {
  const host = start({}, { manifest: null });
  await host.ensureAssetIcon('NOVA');
  await host.ensureAssetIcon('GOLD');
  expect(host.fetchManifestText).toHaveBeenCalledOnce();
  expect(host.peekAssetIconState('NOVA').status).toBe('unlisted');
  expect(host.peekMarketTags()).toBeNull();
  await vi.advanceTimersByTimeAsync(3999);
  expect(host.fetchManifestText).toHaveBeenCalledOnce();
  await vi.advanceTimersByTimeAsync(60_001);
  expect(host.fetchManifestText).toHaveBeenCalledTimes(5);
  host.site.manifest = manifest({ NOVA: H1 });
  await vi.advanceTimersByTimeAsync(64_000);
  expect(host.peekAssetIconState('NOVA').status).toBe('ready');
});

test('logos never fill the store that orders need', async () => {
  const names = Array.from({ length: 70 }, (_, index) => `N${index}`);
  const site = { manifest: manifest(Object.fromEntries(names.map((name) => [name, H1]))) };
  const host = start({}, { ...site, svg: `<svg>${'a'.repeat(16 * 1024)}</svg>` });
  await host.ensureAssetIcon('N0');
  expect(host.peekAssetIconState('N0').status).toBe('ready');
  expect(host.logos()).toEqual([]);

  host.site.svg = '<svg/>';
  for (const name of names) await host.ensureAssetIcon(name);
  expect(host.peekAssetIconState('N69').status).toBe('ready');
  expect(host.logos()).toHaveLength(64);
});
