/*
 * Exercises the offset between the venue's clock and the phone's, from the Date header of an
 * answer to the nonces derived from it. Time is faked and `fetch` is stubbed, so each test decides
 * how far the two clocks are apart. A map plays the phone's storage and outlives a simulated
 * restart, while module state does not. Tests must call `startApp` before they import anything
 * else, or they would hold modules from before the reset.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

/**
 * A whole second, because an HTTP date carries no milliseconds and the exact comparisons below
 * would otherwise fail.
 */
const NOW = 1_790_000_000_000;
const KEY = 'vorlo.venueClockOffset.v1';
const device = new Map<string, string>();

async function startApp() {
  // Drops the cached modules, so that `measured` and `loading` start out undefined as after a real
  // launch. The store is imported afterwards so that the spies sit on the instance the fresh
  // modules use.
  vi.resetModules();
  const { keyValueStore } = await import('@/platform/keyValueStore');
  vi.spyOn(keyValueStore, 'get').mockImplementation(async (key) => device.get(key) ?? null);
  vi.spyOn(keyValueStore, 'set').mockImplementation(async (k, text) => void device.set(k, text));
  return import('./venueClock');
}

beforeEach(() => {
  device.clear();
  vi.useFakeTimers({ now: NOW });
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test('the venue clock is known for ten minutes after a sample', async () => {
  const { noteVenueClockSample, venueTimeFor } = await startApp();
  expect(venueTimeFor(NOW)).toBeNull();
  noteVenueClockSample(NOW + 5000);
  vi.setSystemTime(NOW + 600_000);
  expect(venueTimeFor(NOW)).toBe(NOW + 5000);
  // The age limit is inclusive: 600,000 ms still counts, one more does not.
  vi.setSystemTime(NOW + 600_001);
  expect(venueTimeFor(NOW)).toBeNull();
  vi.setSystemTime(NOW - 1); // the phone's clock was set back
  expect(venueTimeFor(NOW)).toBeNull();
});

test('a phone that is minutes behind signs in the time of the venue, once it has read there', async () => {
  await startApp();
  const [{ nextNonce }, { startExecution }, { connection }] = await Promise.all([
    import('./nonce'),
    import('../start'),
    import('@/venue/connection/connection'),
  ]);
  let venueTime = NOW + 300_000;
  vi.stubGlobal('fetch', async () =>
    Response.json({}, { headers: { Date: new Date(venueTime).toUTCString() } }),
  );
  const read = () => connection.postInfoBounded('http://venue/info', { type: 'meta' });
  startExecution();
  expect(nextNonce()).toBe(NOW);
  await read();
  // Both nonces fall in the same millisecond, so the second has to be one higher.
  expect([nextNonce(), nextNonce()]).toEqual([venueTime, venueTime + 1]);
  venueTime += 10_000;
  vi.setSystemTime(venueTime); // somebody has set the phone's clock right
  // The last sample is 310,000 ms old, past the 60,000 ms between samples, so this read measures
  // again and the offset drops from 300,000 to 0.
  await read();
  expect(nextNonce()).toBe(venueTime);

  vi.setSystemTime(venueTime + 2 * 86_400_000); // and then wrong: the venue refuses this one
  // Two days exceed the sample's maximum age, so the nonce falls back on the phone's own time
  // until the next read.
  expect(nextNonce()).toBe(venueTime + 2 * 86_400_000);
  await read();
  expect(nextNonce()).toBe(venueTime);
});

test('an answer that the phone slept over does not set the clock', async () => {
  const { venueTimeFor } = await startApp();
  const [{ startExecution }, { connection }, { postVenueInfoBounded }] = await Promise.all([
    import('../start'),
    import('@/venue/connection/connection'),
    import('./venueEvidence'),
  ]);
  let sleepMs = 600_000;
  vi.stubGlobal('fetch', async () => {
    const headers = { Date: new Date().toUTCString() };
    // Moves the clock between the dating of the answer and its arrival. 600,000 ms is over the
    // 15,000 allowed in flight, so the date is ignored.
    vi.setSystemTime(Date.now() + sleepMs);
    return Response.json({}, { headers });
  });
  startExecution();
  await connection.postInfoBounded('http://venue/info', { type: 'meta' });
  expect(venueTimeFor(NOW)).toBeNull();
  expect((await postVenueInfoBounded({}, 'http://venue/info')).clockSample).toBeNull();
  sleepMs = 0;
  await connection.postInfoBounded('http://venue/info', { type: 'meta' });
  expect(venueTimeFor(NOW)).toBe(NOW);
});

test('after a restart the stored clock serves, unless a newer one is there', async () => {
  const first = await startApp();
  first.noteVenueClockSample(NOW + 5000);
  const second = await startApp();
  await second.ensureVenueClockLoaded();
  expect(second.venueTimeFor(NOW)).toBe(NOW + 5000);
  const third = await startApp();
  device.set(KEY, JSON.stringify({ offsetMs: 1, at: NOW - 1 }));
  // Keeps the new sample from overwriting the older record, so that loading really has to choose
  // between the two.
  vi.mocked((await import('@/platform/keyValueStore')).keyValueStore.set).mockResolvedValue();
  third.noteVenueClockSample(NOW + 7000);
  await third.ensureVenueClockLoaded();
  expect(third.venueTimeFor(NOW)).toBe(NOW + 7000);
});

test.each(['{"offsetMs":"1","at":2}', '{', 'null'])('the record %s is no clock', async (text) => {
  device.set(KEY, text);
  const { ensureVenueClockLoaded, venueTimeFor } = await startApp();
  await ensureVenueClockLoaded();
  expect(venueTimeFor(NOW)).toBeNull();
});

test('an answer from before the venue existed dates nothing', async () => {
  const { venueClockSampleFromResponse } = await startApp();
  // The lower bound is 1,600,000,000,000 ms, which is 12:26:40 on that day; one second earlier is
  // refused.
  const dated = (date: string) => venueClockSampleFromResponse({ headers: new Headers({ date }) });
  expect(dated('Sun, 13 Sep 2020 12:26:39 GMT')).toBeNull();
  expect(dated('Sun, 13 Sep 2020 12:26:40 GMT')).toEqual({
    serverMs: 1_600_000_000_000,
    deviceAtMs: NOW,
  });
  expect(venueClockSampleFromResponse({})).toBeNull();
});
