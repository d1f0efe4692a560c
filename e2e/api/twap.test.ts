import type { Doc } from '@contract/notation';
import { beforeEach, expect, test, vi } from 'vitest';
import type { OrderSession } from '@/execution/session/agentSession';
import type { TwapOrder } from '@/execution/twap/startTwap';
import type { VenueSignature } from '@/signing/keys/signature';
import { openExitDesk, type ExitDesk } from './exitDesk';

const loadTwap = async () => ({
  ...(await import('@/execution/margin/ensureMarginFor')),
  ...(await import('@/execution/margin/marginSweep')),
  ...(await import('@/execution/twap/endTwap')),
  ...(await import('@/execution/twap/startTwap')),
  ...(await import('@/execution/twap/twapPending')),
  ...(await import('@/platform/clock')),
});

let desk: ExitDesk;
let app: Awaited<ReturnType<typeof loadTwap>>;
let user: Awaited<ReturnType<ExitDesk['signIn']>>;
let session: OrderSession;
/** How far the phone's clock has gone ahead of the venue's. */
let aheadMs = 0;

beforeEach(async () => {
  desk = await openExitDesk();
  app = await loadTwap();
  aheadMs = 0;
  vi.spyOn(app.clock, 'now').mockImplementation(() => Date.now() + aheadMs);
  user = await desk.signIn();
  user.setAccount({ perp: { '': '5000' } });
  const signTypedData = (document: object) =>
    user.trader.signDocument(document as Doc) as Promise<VenueSignature>;
  session = { ...user.session, signTypedData };
});

const start = (terms: Partial<TwapOrder> = {}) =>
  app.startTwap(
    {
      symbol: 'BTC',
      side: 'long',
      size: '0.005',
      szDecimals: 5,
      minutes: 30,
      reduceOnly: false,
      notional: 500,
      ...terms,
    },
    session,
    desk.road,
  );
const twaps = () => desk.app.fetchTwapHistory(user.trader.address);
const running = async () => (await twaps()).filter(({ status }) => status === 'activated');
const resolve = async () =>
  app.resolveTwapPending(
    user.trader.address,
    (await running()).map(({ state }) => state),
  );

test('a lost answer holds the market until the venue shows the TWAP', async () => {
  await start(); // just the same, and known: it is not taken for the lost one
  desk.spoil({ match: 'twapOrder', reply: 'close' });
  expect(await start()).toMatchObject({ status: 'checking' });
  expect(await start({ size: '0.007' })).toMatchObject({
    status: 'checking',
    terms: { size: '0.005' },
  });
  expect(desk.posts('twapOrder')).toHaveLength(2);

  expect(await resolve()).toMatchObject([{ symbol: 'BTC', size: '0.005' }]);
  expect(await start()).toMatchObject({ status: 'started' });
  expect(await running()).toHaveLength(3);
});

test('a request that never arrived holds the market until it has expired', async () => {
  await start();
  desk.spoil({ match: 'twapOrder', execute: false, reply: 'close' });
  await start();
  user.signOut();
  const wallet = user.trader.address;
  aheadMs = 98_000;
  expect(await resolve()).toEqual([]);
  expect(app.twapPendingFor(wallet, 'BTC')).toBeDefined();
  aheadMs = 111_000;
  expect(app.twapPendingFor(wallet, 'BTC')).toBeUndefined();
});

test('one that has started unseen is found before another is sent', async () => {
  await start();
  desk.spoil({ match: 'twapOrder', reply: 'close' });
  await start();
  // The phone is offline until long after the request has expired.
  aheadMs = 111_000;
  app.resolveTwapPending(user.trader.address, []);
  expect(await start({ size: '0.007' })).toMatchObject({
    status: 'started',
    terms: { size: '0.005' },
  });
  expect(await running()).toHaveLength(2);
  expect(await start()).toMatchObject({ status: 'started' });
  expect(await running()).toHaveLength(3);
});

test('what the venue refuses is free at once, in its own words', async () => {
  await expect(start({ size: '0.0001' })).rejects.toThrow(
    'TWAP order must have minimum value of $100.',
  );
  expect(await start()).toMatchObject({ status: 'started' });
});

test('the margin of a builder dex comes first, or nothing is sent', async () => {
  const tsla = { symbol: 'xyz:TSLA', size: '3', szDecimals: 3, notional: 1000 };
  desk.spoil({
    match: 'sendAsset',
    execute: false,
    reply: { body: { status: 'err', response: 'No.' } },
  });
  await expect(start(tsla)).rejects.toThrow();
  expect(desk.posts('twapOrder')).toHaveLength(0);

  await start(tsla);
  expect(desk.posts().map(({ action }) => action.type)).toEqual([
    'sendAsset',
    'sendAsset',
    'twapOrder',
  ]);
  // Before its first slice nothing else tells that the margin is needed.
  aheadMs = 60_000;
  expect(await app.runMarginSweep(session, ['xyz'])).toBe(0);
  // Nor does an order on the main dex take it, though its own margin is short.
  user.setAccount({ perp: { '': '40' } });
  const btc = { symbol: 'BTC', side: 'long', size: '0.01', collateral: '100.00' } as const;
  await app.ensureMarginFor({ ...session, ...btc });
  expect(desk.posts('sendAsset')).toHaveLength(2);
  expect(await running()).toHaveLength(1);
});

test('a TWAP that the leverage no longer allows moves and starts nothing', async () => {
  user.hold('xyz:TSLA', '0', { leverage: 2 }); // lowered on another device
  const tsla = { symbol: 'xyz:TSLA', size: '60', szDecimals: 3, notional: 20_400 };
  await expect(start(tsla)).rejects.toThrow('Insufficient margin');
  expect(desk.posts()).toEqual([]);
});

test('a TWAP is started and ended though the venue has forgotten the key, and without the backend', async () => {
  await session.ensureAgent(() => {});
  user.setAccount({ dropAgents: true });
  await start();
  const [row] = await running();
  const { twapId } = row!.state;
  user.setAccount({ dropAgents: true });
  desk.app.queryClient.clear();
  const end = () => app.endTwap({ symbol: 'BTC', twapId }, session, desk.road);
  const ending = end();
  expect(await end()).toBe('busy');
  expect(await ending).toBe('ended');
  expect(await twaps()).toMatchObject([{ status: 'terminated' }]);
});

test('a lost end is not sent again', async () => {
  await start();
  const [row] = await running();
  desk.spoil({ match: 'twapCancel', reply: 'close' });
  const end = () => app.endTwap({ symbol: 'BTC', twapId: row!.state.twapId }, session, desk.road);
  expect(await end()).toBe('unverified');
  expect(await end()).toBe('busy');
  expect(desk.posts('twapCancel')).toHaveLength(1);
});

test('nothing is sent for whoever has gone', async () => {
  await session.ensureAgent(() => {});
  vi.spyOn(desk.road, 'signAction').mockImplementationOnce(async (...action) => {
    const signature = await desk.app.orderRoad.signAction(...action);
    user.signOut();
    return signature;
  });
  await expect(start()).rejects.toMatchObject({ name: 'IntentSessionChangedError' });
  expect(desk.posts('twapOrder')).toHaveLength(0);
});
