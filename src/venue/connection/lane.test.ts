import { describe, expect, test, vi } from 'vitest';
import { pass, stopClock } from '../testing/fakeTime';
import { createFakeVenue } from '../testing/fakeVenue';
import { L2_NEW_SOCKET, L2_UNREADABLE } from './lane';

stopClock();

const bbo = (coin: string) => ({ type: 'bbo' as const, coin });

describe('a subscription', () => {
  test('is sent once for all its listeners, and taken back with the last', async () => {
    const venue = createFakeVenue();
    const { subscribe } = venue.connection;
    const heard: unknown[] = [];
    const ends = [1, 2].map((one) => subscribe(bbo('BTC'), () => heard.push(one)));
    await pass(0);
    venue.say('bbo', { coin: 'BTC' });
    venue.say('bbo', { coin: 'ETH' });
    expect(heard).toEqual([1, 2]);
    ends.forEach((end) => end());
    expect(venue.socket().sent).toEqual([
      { method: 'subscribe', subscription: { type: 'bbo', coin: 'BTC' } },
      { method: 'unsubscribe', subscription: { type: 'bbo', coin: 'BTC' } },
    ]);
  });

  test('of the next user ends that of the last one, whose screens may still stand', async () => {
    const venue = createFakeVenue();
    const { subscribe } = venue.connection;
    const heard: string[] = [];
    const endLast = subscribe({ type: 'spotState', user: '0xA' }, () => heard.push('last'));
    await pass(0);
    subscribe({ type: 'spotState', user: '0xB' }, () => heard.push('next'));
    endLast();
    venue.say('spotState', { user: '0xa' });
    venue.say('spotState', { user: '0xb' });
    expect(heard).toEqual(['next']);
    expect(venue.socket().sent.map(({ method }) => method)).toEqual([
      'subscribe',
      'unsubscribe',
      'subscribe',
    ]);
  });
});

describe('a connection', () => {
  test('is not opened by a build that has no address for it', async () => {
    const venue = createFakeVenue({ accountInfoUrl: '' });
    venue.connection.subscribe({ type: 'userFills', user: '0xA' }, () => {});
    await pass(60_000);
    expect(venue.sockets).toEqual([]);
  });

  test('that falls silent is replaced also after the phone’s clock was set back', async () => {
    const venue = createFakeVenue();
    venue.connection.subscribe(bbo('BTC'), () => {});
    await pass(1000);
    venue.answersPings = false;
    vi.setSystemTime(Date.now() - 600_000);
    await pass(27_000);
    expect(venue.sockets).toHaveLength(2);
  });

  test('that falls silent is replaced at once, and its late end changes nothing', async () => {
    const venue = createFakeVenue();
    venue.answersPings = false;
    venue.connection.subscribe(bbo('BTC'), () => {});
    await pass(22_000);
    expect(venue.sockets).toHaveLength(2);
    const [dead, fresh] = venue.sockets;
    expect(dead!.isClosed).toBe(true);

    dead!.events.closed();
    await pass(22_000);
    expect(fresh!.isClosed).toBe(true);
    expect(fresh!.sent.filter(({ method }) => method === 'ping')).toHaveLength(2);
    expect(venue.sockets).toHaveLength(3);
  });

  test.each([
    ['userFills', { fills: [] }],
    ['userTwapSliceFills', { twapSliceFills: [] }],
  ] as const)(
    'over which the first %s take long is given up once, not for ever',
    async (type, none) => {
      const venue = createFakeVenue();
      venue.answersPings = false; // the answers wait behind that message
      venue.connection.subscribe({ type, user: '0xA' }, () => {});
      await pass(22_000 + 20_000);
      venue.connection.wakeLanes(false);
      await pass(20_000);
      expect(venue.sockets).toHaveLength(2);

      venue.say(type, { user: '0xA', isSnapshot: true, ...none });
      await pass(22_000);
      expect(venue.sockets).toHaveLength(3);
    },
  );

  test('that died in a tunnel, before its first fills, gives the later ones no longer silences', async () => {
    const venue = createFakeVenue();
    venue.answersPings = false;
    venue.connection.subscribe({ type: 'userFills', user: '0xA' }, () => {});
    await pass(22_000);
    expect(venue.sockets).toHaveLength(2);
    venue.say('userFills', { user: '0xA', isSnapshot: true, fills: [] });
    await pass(22_000); // the next one dies before its first fills, too
    expect(venue.sockets).toHaveLength(3);
    await pass(22_000);
    expect(venue.sockets).toHaveLength(4);

    await pass(67_000); // this one got more time, and it was no use
    expect(venue.sockets).toHaveLength(5);
    await pass(22_000);
    expect(venue.sockets).toHaveLength(6);
  });

  test('is tried rarely while no read is answered either, and at once when one is', async () => {
    const venue = createFakeVenue({ answer: () => new Response(null, { status }) });
    let status = 502;
    vi.stubGlobal('fetch', venue.fetch);
    const read = (dex: string) =>
      venue.connection.postInfoBounded('http://venue/info', { type: 'allMids', dex });
    venue.connection.subscribe(bbo('BTC'), () => {});
    await Promise.all(['a', 'b', 'c'].map(read));
    venue.socket().events.closed();
    await pass(59_000);
    expect(venue.sockets).toHaveLength(1);
    status = 200;
    await read('a');
    await pass(0);
    expect(venue.sockets).toHaveLength(2);
  });

  test('that breaks in the background stays closed until the app is back in front', async () => {
    const venue = createFakeVenue();
    venue.connection.subscribe(bbo('BTC'), () => {});
    await pass(0);
    venue.socket().events.closed();
    venue.isAppActive = false;
    await pass(60_000);
    expect(venue.sockets).toHaveLength(1);
    venue.isAppActive = true;
    venue.connection.wakeLanes(true);
    expect(venue.sockets).toHaveLength(2);
  });

  test('that breaks is back after two seconds with every subscription', async () => {
    const venue = createFakeVenue();
    venue.connection.subscribe(bbo('BTC'), () => {});
    venue.connection.subscribe(bbo('ETH'), () => {})();
    await pass(0);
    venue.socket().events.closed();
    await pass(1999);
    expect(venue.sockets).toHaveLength(1);
    await pass(1);
    expect(venue.socket().sent).toEqual([
      { method: 'subscribe', subscription: { type: 'bbo', coin: 'BTC' } },
    ]);
  });

  test('that does not come about is tried again, with more patience each time', async () => {
    const venue = createFakeVenue({ opens: false });
    venue.connection.subscribe(bbo('BTC'), () => {});
    const triedAt: number[] = [];
    for (let second = 1; second <= 90; second += 1) {
      const before = venue.sockets.length;
      await pass(1000);
      if (venue.sockets.length > before) triedAt.push(second);
    }
    expect(triedAt).toEqual([8, 24, 54, 84]);
  });

  test('is tested when the app comes back, or replaced after a long absence', async () => {
    const venue = createFakeVenue();
    venue.connection.subscribe(bbo('BTC'), () => {});
    await pass(1000);
    venue.connection.wakeLanes(false);
    await pass(5000);
    expect(venue.sockets).toHaveLength(1);

    venue.answersPings = false;
    venue.connection.wakeLanes(false);
    await pass(3000 + 2000);
    expect(venue.sockets).toHaveLength(2);
    venue.connection.wakeLanes(true);
    expect(venue.sockets).toHaveLength(3);
  });
});

test('listeners of a book learn what their stream has lost', async () => {
  const venue = createFakeVenue();
  const heard: unknown[] = [];
  venue.connection.subscribe({ type: 'l2', coin: 'BTC' }, (event) => heard.push(event));
  await pass(0);
  venue.say('l2', { c: 'not packed' });
  venue.say('l2', { u: { c: 'BTC', t: 1, l: [[], []], r: [[], []] } });
  venue.say('l2', { u: { c: 'ETH', t: 1, l: [[], []], r: [[], []] } });
  expect(heard).toMatchObject([L2_NEW_SOCKET, L2_UNREADABLE, { kind: 'diff', coin: 'BTC' }]);
  expect(venue.socket().sent).toEqual([
    { method: 'subscribe', subscription: { type: 'l2', c: 'BTC' } },
  ]);
});

test('a message reaches its listeners, however the venue writes the key', async () => {
  const venue = createFakeVenue();
  const { subscribe } = venue.connection;
  const heard: string[] = [];
  const hear = (name: string) => () => heard.push(name);
  subscribe({ type: 'allMids' }, hear('mids'));
  subscribe({ type: 'allMids', dex: 'xyz' }, hear('mids of xyz'));
  subscribe({ type: 'activeAssetCtx', coin: '@107' }, hear('context'));
  subscribe({ type: 'candle', coin: 'BTC', interval: '1m' }, hear('candle'));
  subscribe({ type: 'trades', coin: 'BTC' }, hear('trades'));
  await pass(0);
  venue.say('allMids', { mids: { BTC: '1' } });
  venue.say('allMids', { mids: { 'xyz:TSLA': '1' } });
  venue.say('activeSpotAssetCtx', { coin: '@107' });
  venue.say('candle', { s: 'BTC', i: '1m' });
  venue.say('candle', { s: 'BTC', i: '5m' });
  venue.say('trades', [{ coin: 'BTC' }]);
  venue.say('trades', []);
  venue.socket().events.message('{');
  expect(heard).toEqual(['mids', 'mids of xyz', 'context', 'candle', 'trades']);
});
