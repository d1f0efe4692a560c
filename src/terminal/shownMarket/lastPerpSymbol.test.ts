import { expect, test, vi } from 'vitest';
import { parseLastPerpSymbol } from './lastPerpSymbol';

/** As after a start of the app, on a device that holds this record. */
async function start(read: () => Promise<string | null>) {
  vi.resetModules();
  const { keyValueStore } = await import('@/platform/keyValueStore');
  vi.spyOn(keyValueStore, 'get').mockImplementation(read);
  const set = vi.spyOn(keyValueStore, 'set').mockResolvedValue();
  return { ...(await import('./lastPerpSymbol')), set };
}

test('what the user chose meanwhile is newer than what the device held', async () => {
  const device = await start(async () => '{"symbol":"SOL"}');
  const reading = device.hydrateLastPerpSymbol();
  device.rememberLastPerpSymbol('ETH');
  await reading;
  expect(device.readLastPerpSymbol()).toBe('ETH');
  expect(device.set).toHaveBeenCalledExactlyOnceWith('vorlo.tradeLastPerp.v1', '{"symbol":"ETH"}');
});

test('a device that cannot be read counts as read', async () => {
  const device = await start(() => Promise.reject(new Error('no storage')));
  await device.hydrateLastPerpSymbol();
  expect(device.useLastPerpSymbolStore.getState()).toEqual({ symbol: null, read: true });
});

test.each([
  ['{"symbol":"xyz:TSLA"}', 'xyz:TSLA'],
  [null, null],
  ['BTC', null],
  ['"BTC"', null],
  ['{"symbol":" BTC"}', null],
  ['{"symbol":""}', null],
  [JSON.stringify({ symbol: 'A'.repeat(65) }), null],
])('the record %s holds %s', (text, symbol) => {
  expect(parseLastPerpSymbol(text)).toBe(symbol);
});
