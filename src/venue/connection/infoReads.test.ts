import { describe, expect, test, vi } from 'vitest';
import { pass, stopClock } from '../testing/fakeTime';
import { createFakeVenue } from '../testing/fakeVenue';

stopClock();

const never = new Promise<never>(() => {});

function setUp(answer: (request: Record<string, unknown>) => unknown) {
  const venue = createFakeVenue({ answer });
  vi.stubGlobal('fetch', vi.fn(venue.fetch));
  const { postInfoBounded, venueLedgerWeight } = venue.connection;
  return {
    ...venue,
    /** For reads whose end is of no interest. */
    send: (type: string, options = {}) =>
      void postInfoBounded('http://venue/info', { type }, options).catch(() => {}),
    ask: (type: string, options = {}) => postInfoBounded('http://venue/info', { type }, options),
    venueLedgerWeight,
  };
}

test('an answer comes as it was sent, and is billed by its rows once they are read', async () => {
  const { ask, venueLedgerWeight } = setUp(() =>
    Response.json(new Array(35).fill(0), { headers: { Date: 'today' } }),
  );
  const response = await ask('userFills');
  expect(response.headers.get('Date')).toBe('today');
  expect(venueLedgerWeight()).toBe(120);
  expect(await response.json()).toHaveLength(35);
  expect(venueLedgerWeight()).toBe(22);
});

test('an error has no rows to bill: lists that failed leave room for the next try', async () => {
  const { ask, venueLedgerWeight } = setUp(() => new Response('', { status: 500 }));
  for (let time = 0; time < 6; time += 1) await ask('userFills', { priority: 'essential' });
  await ask('meta');
  expect(venueLedgerWeight()).toBe(6 * 20 + 20);
});

test('a body that never ends is given up at the deadline, and no read waits for it', async () => {
  const stalled = new Response(new ReadableStream());
  const { ask, connection } = setUp(({ type }) => (type === 'meta' ? stalled : {}));
  const failed = expect(ask('meta')).rejects.toMatchObject({ name: 'FetchDeadlineError' });
  await pass(10_000);
  await failed;
  expect(connection.readsInFlight()).toBe(0);
});

test('a list of up to 2000 rows may take its time once it comes, but not for ever', async () => {
  const slow = new TransformStream<Uint8Array, Uint8Array>();
  const stalled = new Response(new ReadableStream());
  const answers = [new Response(slow.readable), stalled, new Promise<never>(() => {})];
  const { ask } = setUp(() => answers.shift());
  const read = ask('userFills');
  await pass(30_000);
  const writer = slow.writable.getWriter();
  void writer.write(new TextEncoder().encode('[]'));
  void writer.close();
  expect(await (await read).json()).toEqual([]);

  for (const deadlineMs of [60_000, 10_000]) {
    const failed = expect(ask('userFills')).rejects.toMatchObject({ deadlineMs });
    await pass(deadlineMs);
    await failed;
  }
});

test.each([
  ['browser', new TypeError('Failed to fetch')],
  ['phone', new Error('fetch failed: Unable to resolve host')],
])('a read that never left the %s costs nothing', async (_, failure) => {
  const { ask, venueLedgerWeight } = setUp(() => Promise.reject(failure));
  await expect(ask('meta')).rejects.toBe(failure);
  expect(venueLedgerWeight()).toBe(0);
});

describe('a slow answer is asked for again', () => {
  test('when the caller wants that and little else is out', async () => {
    const { send, asked, venueLedgerWeight } = setUp(() => never);
    send('l2Book', { resendAtMs: [1500] });
    await pass(1500);
    expect(asked).toHaveLength(2);
    expect(venueLedgerWeight()).toBe(4);
    for (let others = 0; others < 3; others += 1) send('l2Book');
    send('l2Book', { resendAtMs: [1500] });
    await pass(1500);
    expect(asked).toHaveLength(6);
  });

  test('for every read right after a long absence', async () => {
    const { send, asked, connection } = setUp(() => never);
    connection.openResumeWindow(8000);
    send('meta', { priority: 'essential' });
    await pass(4500);
    expect(asked).toHaveLength(3);
    await pass(3500);
    send('meta');
    await pass(5000);
    expect(asked).toHaveLength(4);
  });
});
