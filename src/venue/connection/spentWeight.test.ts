import { expect, test, vi } from 'vitest';
import { pass, stopClock } from '../testing/fakeTime';
import { createFakeVenue } from '../testing/fakeVenue';
import { keepSpentWeight } from './spentWeight';

stopClock();

test('what an earlier start has spent within the minute still counts', async () => {
  const device = new Map<string, string>();
  const store = {
    get: async (key: string) => device.get(key) ?? null,
    set: async (key: string, value: string) => void device.set(key, value),
  };
  async function start() {
    const { connection, fetch } = createFakeVenue();
    vi.stubGlobal('fetch', fetch);
    await keepSpentWeight(connection, store);
    const read = async (type: string) => {
      await connection.postInfoBounded('http://venue/info', { type });
      await pass(0);
    };
    return { read, spent: connection.venueLedgerWeight };
  }

  const first = await start();
  await first.read('userRole');
  await pass(1000);
  expect(device.size).toBe(0);
  for (let reads = 0; reads < 3; reads += 1) await first.read('userRole');
  await pass(2000);
  await first.read('userRole');
  await pass(17_000);

  const second = await start();
  expect(second.spent()).toBe(300);
  await second.read('meta');
  await pass(45_000);
  expect(second.spent()).toBe(20);
  device.set([...device.keys()][0]!, '[null, {"at": "then"}]');
  expect((await start()).spent()).toBe(0);
});
