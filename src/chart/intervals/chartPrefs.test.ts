import AsyncStorage from '@react-native-async-storage/async-storage';
import { beforeEach, expect, test, vi } from 'vitest';
import { CHART_PREFS_KEY, OLD_CHART_PREFS_KEY } from './chartPrefs';

const device = vi.hoisted(() => new Map<string, string>());
vi.mock('@react-native-async-storage/async-storage', () => ({
  default: {
    getItem: async (key: string) => device.get(key) ?? null,
    setItem: async (key: string, text: string) => void device.set(key, text),
  } satisfies Partial<typeof AsyncStorage>,
}));

beforeEach(() => {
  device.clear();
  vi.resetModules();
});

async function restart() {
  vi.resetModules();
  const { coinChartPrefs, hydrateChartPrefs, useChartPrefs } = await import('./chartPrefs');
  const prefs = () => useChartPrefs.getState();
  return {
    prefs,
    hydrate: hydrateChartPrefs,
    of: (coin: string) => coinChartPrefs(prefs().byCoin, coin),
  };
}

test('each coin keeps its own choices over a restart', async () => {
  const first = await restart();
  await first.hydrate();
  first.prefs().setCoinInterval('BTC', '1h');
  first.prefs().setCoinMainInds('BTC', []);
  first.prefs().addCustom('45m');

  const next = await restart();
  await next.hydrate();
  expect(next.of('BTC')).toEqual({ interval: '1h', mainInds: [], subInd: 'VOL' });
  expect(next.of('ETH')).toEqual({ interval: '1d', mainInds: ['MA'], subInd: 'VOL' });
  expect(next.prefs().row).toContain('45m');
});

test('a choice made before the device has answered joins what it held', async () => {
  const stored = { row: ['1h', '4h'], custom: ['45m'], byCoin: { ETH: { interval: '45m' } } };
  device.set(CHART_PREFS_KEY, JSON.stringify(stored));
  const app = await restart();
  app.prefs().setCoinInterval('BTC', '1h');
  expect(JSON.parse(device.get(CHART_PREFS_KEY)!)).toEqual(stored);
  await app.hydrate();

  expect(app.of('BTC').interval).toBe('1h');
  expect(app.of('ETH').interval).toBe('45m');
  expect(JSON.parse(device.get(CHART_PREFS_KEY)!)).toMatchObject({
    row: ['1h', '4h'],
    custom: ['45m'],
    byCoin: { ETH: { interval: '45m' }, BTC: { interval: '1h' } },
  });
});

const USUAL_ROW = ['Time', '15m', '1h', '4h', '1d'];

test.each([
  ['no JSON', 'no JSON', USUAL_ROW, []],
  ['a row of one', '{"row":["1h"]}', USUAL_ROW, []],
  ['too many', '{"row":["a","b","c","d","e","f","g"]}', ['a', 'b', 'c', 'd', 'e', 'f'], []],
  ['strangers', '{"row":[1,"1h","4h"],"custom":["9x","45m",3]}', ['1h', '4h'], ['45m']],
])('of a stored record with %s the rest counts', async (_, text, row, custom) => {
  device.set(CHART_PREFS_KEY, text);
  const app = await restart();
  await app.hydrate();
  expect(app.prefs()).toMatchObject({ row, custom });
});

test('the record of older versions is read where there is no newer one', async () => {
  device.set(OLD_CHART_PREFS_KEY, '{"row":["1h","45m"],"custom":["45m"]}');
  const app = await restart();
  await app.hydrate();
  expect(app.prefs()).toMatchObject({ row: ['1h', '45m'], custom: ['45m'] });
});

test('the quick row holds two to six, and a removed interval is nowhere chosen', async () => {
  const { prefs, of, hydrate } = await restart();
  await hydrate();
  prefs().addCustom('45m');
  prefs().setCoinInterval('BTC', '45m');
  prefs().toggleRow('1m');
  expect(prefs().row).toHaveLength(6);
  prefs().removeCustom('45m');
  expect(of('BTC').interval).toBe('1d');
  prefs().row.forEach((label) => prefs().toggleRow(label));
  expect(prefs().row).toHaveLength(2);
});
