import type { Doc } from '@contract/notation';
import type { ExchangeRequest } from '@contract/venue';
import { beforeEach, describe, expect, test, vi } from 'vitest';
import type { OrderRoad } from '@/execution/posting/orderRoad';
import type { OrderSession } from '@/execution/session/agentSession';
import type { SignedOrderParams } from '@/signing/actions/orderParams';
import type { VenueSignature } from '@/signing/keys/signature';
import { openExitDesk, type ExitDesk } from './exitDesk';

let desk: ExitDesk;
let road: OrderRoad;
let app: Awaited<ReturnType<typeof loadMargin>>;
let user: Awaited<ReturnType<ExitDesk['signIn']>>;
let session: OrderSession;
const signTypedData = vi.fn<OrderSession['signTypedData']>();
const now = vi.fn<() => number>();

const loadMargin = async () => ({
  ...(await import('@/auth/session/boundaryReset')),
  ...(await import('@/auth/wallet/walletKind')),
  ...(await import('@/execution/leverage/updateLeverage')),
  ...(await import('@/execution/margin/activeMarginDex')),
  ...(await import('@/execution/margin/bringMargin')),
  ...(await import('@/execution/margin/ensureMarginFor')),
  ...(await import('@/execution/margin/marginLock')),
  ...(await import('@/i18n/userError')),
  ...(await import('@/execution/margin/marginSweep')),
  ...(await import('@/execution/margin/returnMargin')),
  ...(await import('@/execution/marginAdjust/pendingMarginAdjusts')),
  ...(await import('@/execution/marginAdjust/updateIsolatedMargin')),
  ...(await import('@/execution/order/resolveTicketIntent')),
  ...(await import('@/execution/order/submitSignedOrder')),
  ...(await import('@/execution/stops/setStops')),
  ...(await import('@/execution/stops/venueStops')),
  ...(await import('@/execution/posting/venueErrors')),
  ...(await import('@/execution/start')),
  ...(await import('@/platform/clock')),
});

beforeEach(async () => {
  desk = await openExitDesk();
  app = await loadMargin();
  vi.spyOn(desk.app.orderRoad, 'wait').mockResolvedValue();
  vi.spyOn(app.clock, 'now').mockImplementation(now);
  now.mockImplementation(Date.now);
  road = { ...desk.road, nextNonce };
  user = await desk.signIn();
  app.publishWalletKind('embedded');
  signTypedData.mockReset().mockImplementation(sign);
  session = { ...user.session, signTypedData };
});

const sign = (document: object) =>
  user.trader.signDocument(document as Doc) as Promise<VenueSignature>;

let lastNonce = 0;
/** By the venue's clock, however far the phone's has run ahead. */
const nextNonce = () => (lastNonce = Math.max(Date.now(), lastNonce + 1));

/** Lets the phone's clock run ahead; the venue takes nonces of up to a day ahead. */
const pass = (ms: number) => now.mockImplementation(() => Date.now() + ms);

const order = (symbol: string, terms: Partial<SignedOrderParams> = {}): SignedOrderParams => ({
  symbol,
  side: 'long',
  price: symbol === 'BTC' ? '98000' : '345',
  size: symbol === 'BTC' ? '0.001' : '1',
  reduceOnly: false,
  collateral: '100.00',
  leverage: '10',
  reviewedEntryPrice: '0',
  quoteAgeMs: 0,
  ...terms,
});
const submit = (terms: SignedOrderParams) => app.submitSignedOrder(terms, session, road);

/** The types of the posted actions in their order, with the amount of those that move money. */
const posts = () =>
  desk
    .posts()
    .map(({ action }) => ('amount' in action ? `${action.type} ${action.amount}` : action.type));
const withdrawable = async (dex: string) =>
  (await desk.app.fetchDexAccount(user.trader.address, dex)).withdrawable;

/** An order comes as soon as this has been signed, while it is looked at once more. */
function orderDuringLastLook() {
  signTypedData.mockImplementationOnce(async (document) => {
    const signature = await sign(document);
    const { fetch } = globalThis;
    vi.spyOn(globalThis, 'fetch').mockImplementationOnce((...request) => {
      void app.withMarginLockSoon(session.owner, async () => {});
      return fetch(...request);
    });
    return signature;
  });
}

const LOST_AFTER = { reply: 'close' } as const;
const LOST_BEFORE = { reply: 'close', execute: false } as const;
const FILLED = { status: 'filled' };

describe('idle margin', () => {
  const sweep = () => app.runMarginSweep(session, ['xyz']);

  test('goes home once its lane is quiet and nobody looks at it', async () => {
    await submit(order('xyz:TSLA'));
    pass(30_000);
    expect(await sweep()).toBe(0);
    const closing = { side: 'short', price: '330', reduceOnly: true } as const;
    await submit(order('xyz:TSLA', closing));
    expect(await sweep()).toBe(0);
    pass(60_000);
    app.setActiveMarginDex('xyz');
    expect(await sweep()).toBe(0);
    app.setActiveMarginDex(null);
    expect(await sweep()).toBe(1);
    expect(await withdrawable('xyz')).toBeLessThan(0.01);
    expect(await withdrawable('')).toBeGreaterThan(990);
  });

  test('comes home too from a dex that is listed no more', async () => {
    await submit(order('xyz:TSLA'));
    await submit(order('xyz:TSLA', { side: 'short', price: '330', reduceOnly: true }));
    pass(60_000);
    await app.sweepAllMargin(session, []);
    expect(await withdrawable('xyz')).toBeLessThan(0.01);
  });

  test('stays for an order that may still arrive at the venue', async () => {
    desk.spoil({ match: 'order', ...LOST_BEFORE, times: 0 });
    await submit(order('xyz:TSLA')).catch(() => {});
    pass(40_000);
    expect(await sweep()).toBe(0);
    pass(180_000);
    expect(await sweep()).toBe(1);
  });

  test('stays for the order that came while the wallet was signing', async () => {
    pass(90_000);
    user.setAccount({ perp: { xyz: '200' } });
    signTypedData.mockImplementationOnce(async (document) => {
      await submit(order('xyz:TSLA')); // waits for nobody
      return sign(document);
    });
    expect(await sweep()).toBe(0);
    expect(posts()).toEqual(['order']);
  });

  test('stays for the order that waits for its turn', async () => {
    pass(90_000);
    user.setAccount({ perp: { xyz: '200' } });
    orderDuringLastLook();
    expect(await sweep()).toBe(0);
    expect(posts()).toEqual([]);
  });
});

describe('an opening order', () => {
  test('brings its margin to the lane of its market first', async () => {
    expect(await submit(order('BTC'))).toMatchObject(FILLED);
    expect(posts()).toEqual(['order']);
    expect(await submit(order('xyz:TSLA'))).toMatchObject(FILLED);
    expect(posts()).toEqual(['order', 'sendAsset 102.5', 'order']);
  });

  test('on a covered lane sends nothing but itself', async () => {
    const { fetchDexAccount, resolveAccountMode } = desk.app;
    await Promise.all([
      fetchDexAccount(user.trader.address, ''),
      resolveAccountMode(user.trader.address),
    ]);
    const before = desk.world.log.since(0).length;
    await app.ensureMarginFor({ ...session, ...order('BTC') });
    expect(desk.world.log.since(0)).toHaveLength(before);
  });

  test('does not count on margin that an earlier one uses', async () => {
    const big = order('xyz:TSLA', { size: '2.9' });
    expect(await submit(big)).toMatchObject(FILLED);
    expect(await submit(big)).toMatchObject(FILLED);
    expect(posts()).toHaveLength(4);
  });

  test('for the main dex takes home what builder dexes hold', async () => {
    user.setAccount({ perp: { '': '40', xyz: '200' } });
    expect(await submit(order('BTC'))).toMatchObject(FILLED);
    expect(posts()).toEqual(['sendAsset 62.5', 'order']);
  });

  test.each([
    ['xyz:TSLA', { size: '3' }, { '': '60', xyz: '30' }],
    ['BTC', { size: '0.02' }, { '': '30', xyz: '60' }],
  ])(
    'for more %s than can be paid takes nothing from other positions',
    async (symbol, terms, perp) => {
      user.setAccount({ perp });
      await expect(submit(order(symbol, terms))).rejects.toThrow(/margin/);
      expect(posts()).toEqual(['order']);
    },
  );

  test('of a ladder has what there is: those that it pays for can fill', async () => {
    user.setAccount({ perp: { '': '60' } });
    await app.ensureMarginFor({ ...session, ...order('xyz:TSLA'), isLadder: true });
    expect(posts()).toEqual(['sendAsset 60']);
  });

  test('that gets out of a position takes nothing from behind the others', async () => {
    const position = { coin: 'xyz:TSLA', szi: '1', entryPx: '340', leverage: 10 };
    user.setAccount({ perp: { '': '100', xyz: '40' }, position });
    const sale = order('xyz:TSLA', { side: 'short', price: '335', collateral: '34.00' });
    // Far above the market its value is more than that of the position.
    const ladder = { ...sale, price: '700', collateral: '70.00', isLadder: true } as const;
    await app.ensureMarginFor({ ...session, ...ladder });
    expect(await submit(sale)).toMatchObject(FILLED);
    expect(posts()).toEqual(['order']);
  });

  test('that turns a position brings what the position does not set free', async () => {
    const position = { coin: 'xyz:TSLA', szi: '2', entryPx: '340', leverage: 10 };
    user.setAccount({ perp: { '': '80', xyz: '70' }, position });
    const turn = { side: 'short', price: '330', size: '6', collateral: '204.00' } as const;
    expect(await submit(order('xyz:TSLA', turn))).toMatchObject(FILLED);
    expect(posts()).toEqual([expect.stringMatching(/^sendAsset/), 'order']);
  });

  test.each([
    ['xyz:TSLA', { szi: '30', entryPx: '340', leverage: 10 }, { '': '500', xyz: '830' }],
    ['BTC', { szi: '0.1', entryPx: '97000', leverage: 20 }, { '': '300', xyz: '500' }],
  ])('for %s brings also what a loss has left missing there', async (coin, held, perp) => {
    user.setAccount({ perp, position: { coin, ...held } });
    expect(await submit(order(coin))).toMatchObject(FILLED);
    expect(posts()).toEqual([expect.stringMatching(/^sendAsset/), 'order']);
  });

  test('uses margin that only a withdrawal has to leave', async () => {
    const position = { coin: 'BTC', szi: '0.1', entryPx: '97000', leverage: 20 };
    user.setAccount({ perp: { '': '900', xyz: '200' }, position });
    expect(await withdrawable('')).toBe(0);
    expect(await submit(order('BTC'))).toMatchObject(FILLED);
    expect(posts()).toEqual(['order']);
  });

  test('goes through when the answer to the transfer is lost', async () => {
    desk.spoil({ match: 'sendAsset', ...LOST_AFTER });
    expect(await submit(order('xyz:TSLA'))).toMatchObject(FILLED);
    expect(posts()).toEqual(['sendAsset 102.5', 'order']);
  });

  test('is not sent when nobody knows whether the margin moved, nor is a second transfer', async () => {
    desk.spoil({ match: 'sendAsset', ...LOST_BEFORE });
    await expect(submit(order('xyz:TSLA'))).rejects.toThrow(
      "The transfer of 102.50 USDC to this market's account wasn't confirmed and may still go through",
    );
    await expect(submit(order('xyz:TSLA'))).rejects.toThrow(
      'from a moment ago is still unconfirmed',
    );
    expect(posts()).toEqual(['sendAsset 102.5']);

    // Another order that needs no transfer tells nothing of the lost one.
    user.setAccount({ perp: { xyz: '20' } });
    expect(await submit(order('xyz:TSLA', { size: '0.1', collateral: '4.00' }))).toMatchObject(
      FILLED,
    );
    await expect(submit(order('xyz:TSLA'))).rejects.toThrow(
      'from a moment ago is still unconfirmed',
    );
    pass(60_000);
    expect(await submit(order('xyz:TSLA'))).toMatchObject(FILLED);
  });

  test('is accepted when the market falls while its margin arrives', async () => {
    user.setAccount({
      perp: { xyz: '500' },
      position: { coin: 'xyz:TSLA', szi: '10', entryPx: '340', leverage: 10 },
    });
    signTypedData.mockImplementationOnce((document) => {
      desk.setMarket('xyz:TSLA', { mid: '335' });
      return sign(document);
    });
    expect(await submit(order('xyz:TSLA', { collateral: '300.00' }))).toMatchObject(FILLED);
  });

  test.each([
    ['userAbstraction', 'account type'],
    ['clearinghouseState', 'account balance'],
  ])('is not sent without an answer to %s', async (match, what) => {
    desk.spoil({ match, execute: false, reply: { status: 500 }, times: 0 });
    await expect(submit(order('xyz:TSLA'))).rejects.toThrow(
      `Couldn't read your ${what} from the venue just now — nothing was sent.`,
    );
    expect(posts()).toEqual([]);
  });

  test('moves nothing on a device that could not write it down', async () => {
    vi.mocked(desk.app.keyValueStore.set).mockRejectedValue(new Error('disk full'));
    await expect(submit(order('xyz:TSLA'))).rejects.toThrow("Couldn't secure this request");
    expect(posts()).toEqual([]);
  });

  test('is not sent when its transfer cannot be prepared', async () => {
    desk.spoil({ on: 'backend', match: '/v1/hyperliquid/dex-transfer/prepare', ...LOST_BEFORE });
    await expect(submit(order('xyz:TSLA'))).rejects.toThrow(
      "Couldn't prepare the margin transfer just now — nothing was sent.",
    );
    expect(posts()).toEqual([]);
  });

  test('does not wait for ever for a wallet, and neither do the orders behind it', async () => {
    signTypedData.mockImplementationOnce(() => {
      vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
      return new Promise(() => {});
    });
    const waiting = expect(submit(order('xyz:TSLA'))).rejects.toThrow('did not return in time');
    await expect.poll(() => vi.isFakeTimers()).toBe(true);
    await vi.advanceTimersByTimeAsync(90_000);
    vi.useRealTimers();
    await waiting;
    expect(await submit(order('BTC'))).toMatchObject(FILLED);
    expect(posts()).toEqual(['order']);
  });

  test('has nothing signed for whoever signs in on the way', async () => {
    signTypedData.mockImplementationOnce((document) => {
      user.signOut();
      return sign(document);
    });
    await expect(submit(order('xyz:TSLA'))).rejects.toMatchObject({
      name: 'IntentSessionChangedError',
    });
    expect(posts()).toEqual([]);
  });

  test('of an external wallet is refused only where its margin is missing', async () => {
    app.publishWalletKind('external');
    await expect(submit(order('xyz:TSLA'))).rejects.toMatchObject({ code: 'moveMarginFirst' });
    user.setAccount({ perp: { '': '100', xyz: '100' } });
    expect(await submit(order('xyz:TSLA'))).toMatchObject(FILLED);
    expect(await submit(order('BTC'))).toMatchObject(FILLED);
    expect(posts()).toEqual(['order', 'order']);

    // Nothing is missing for a sale of what it holds.
    const position = { coin: 'xyz:TSLA', szi: '1', entryPx: '340', leverage: 10 };
    user.setAccount({ perp: { '': '100', xyz: '40' }, position });
    const sale = order('xyz:TSLA', { side: 'short', price: '335', collateral: '34.00' });
    expect(await submit(sale)).toMatchObject(FILLED);
  });
});

describe('margin that an order has brought', () => {
  const CLOID = `0x${'1'.repeat(32)}`;
  const big = (terms: Partial<SignedOrderParams> = {}) =>
    order('xyz:TSLA', { size: '20', collateral: '690.00', clientOrderId: CLOID, ...terms });
  const resting = big({ price: '300', collateral: '600.00', tif: 'Gtc' });
  let passed = 0;
  const returnLater = async (ms = 31_000) => {
    pass((passed += ms));
    await app.returnMargin(session);
  };
  const cancel = (oid: number) =>
    desk.app.cancelOrder({ symbol: 'xyz:TSLA', venueOrderId: String(oid) }, session, road);

  beforeEach(() => {
    passed = 0;
    const position = { coin: 'xyz:TSLA', szi: '0.1', entryPx: '340', leverage: 10 };
    user.setAccount({ perp: { '': '1000', xyz: '10' }, position });
  });

  test.each([
    ['was refused', () => submit(big({ tif: 'Alo' })).catch(() => {})],
    [
      'was cancelled',
      async () => {
        const { venueOrderId } = await submit(resting);
        await returnLater();
        expect(posts()).toHaveLength(2); // it may fill
        await cancel(venueOrderId);
      },
    ],
    [
      'was cancelled on another phone',
      async () => {
        await submit(resting);
        await returnLater();
        user.cancelElsewhere('xyz:TSLA', user.openOrders()[0]!);
        await returnLater();
        expect(posts()).toHaveLength(2); // nobody asks all the time
        passed += 300_000;
      },
    ],
  ])('goes back when the order %s', async (_, run) => {
    await run();
    await app.returnMargin(session);
    const before = posts().length;
    await returnLater();
    expect(posts().slice(before)).toEqual([posts()[0]]);
    expect(await withdrawable('')).toBeGreaterThan(999);
    await returnLater(600_000);
    expect(posts()).toHaveLength(before + 1);
  });

  test('goes back but for what was bought', async () => {
    desk.setMarket('xyz:TSLA', { depth: 0.001 });
    await submit(big()).catch(() => {});
    const { 'xyz:TSLA': held } = await user.positions();
    expect(held).toBeGreaterThan(0.1);
    expect(held).toBeLessThan(10);
    await returnLater();
    expect(await withdrawable('')).toBeGreaterThan(1000 - held! * 40);
  });

  test('stays where the order took it', async () => {
    await submit(big());
    desk.setMarket('xyz:TSLA', { mid: '360' }); // the profit is no rest of it
    await returnLater();
    expect(posts()).toEqual(['sendAsset 697.71', 'order']);
    expect([...desk.device.keys()].filter((key) => /brought/.test(key))).toEqual([]);
  });

  test('leaves what another open order needs', async () => {
    await submit({ ...resting, size: '5', collateral: '150.00' });
    await submit(big({ tif: 'Alo', clientOrderId: `0x${'2'.repeat(32)}` })).catch(() => {});
    await returnLater();
    const left = 1000 - (await withdrawable(''));
    expect(left).toBeGreaterThan(150);
    expect(left).toBeLessThan(160);
  });

  test('stays until nobody has to wait for its order any more', async () => {
    desk.spoil({ match: 'order', ...LOST_BEFORE, times: 0 });
    await submit(big()).catch(() => {});
    const before = posts().length;
    await returnLater();
    expect(posts()).toHaveLength(before);
    await returnLater(120_000);
    expect(posts().slice(before)).toEqual([expect.stringMatching('sendAsset')]);
  });

  test('stays for the order that waits for its turn', async () => {
    await submit(big({ tif: 'Alo' })).catch(() => {});
    const before = posts().length;
    orderDuringLastLook();
    await returnLater();
    expect(posts()).toHaveLength(before);
    await returnLater();
    expect(posts()).toHaveLength(before + 1);
  });

  test('is not sent back all the time while the venue refuses to take it', async () => {
    await submit(big({ tif: 'Alo' })).catch(() => {});
    const before = posts().length;
    const refusal = { status: 'err', response: 'Not now.' };
    const fault = desk.spoil({
      match: 'sendAsset',
      execute: false,
      reply: { body: refusal },
      times: 0,
    });
    await returnLater();
    for (let turns = 0; turns < 5; turns++) await returnLater(15_000);
    expect(posts()).toHaveLength(before + 1);
    desk.world.faults.end(fault);
    await returnLater(300_000);
    expect(await withdrawable('')).toBeGreaterThan(999);
  });

  test('goes back once, also when its request arrives long after its time', async () => {
    user.setAccount({ perp: { xyz: '800' } });
    await submit(big({ size: '40', collateral: '1380.00', tif: 'Alo' })).catch(() => {});
    desk.spoil({ match: 'sendAsset', ...LOST_BEFORE });
    await returnLater();
    const { action, nonce, signature } = desk.posts().at(-1)!;
    await returnLater(15_000);
    desk.world.venue.exchange({ action, nonce, signature }, Date.now());
    await returnLater(300_000);
    expect(await withdrawable('')).toBeCloseTo(1000);
  });

  test('goes back at once for whoever signs in next', async () => {
    app.startExecution();
    await submit(resting);
    await returnLater();
    user.cancelElsewhere('xyz:TSLA', user.openOrders()[0]!);
    app.purgePrivateStateSync();
    user = await desk.signIn();
    session = { ...user.session, signTypedData };
    await returnLater(0);
    expect(await withdrawable('')).toBeGreaterThan(999);
  });

  test('goes back also beside that on a dex of which the venue knows nothing', async () => {
    await submit(big({ tif: 'Alo' })).catch(() => {});
    const [[key = '', text = ''] = []] = [...desk.device].filter(([name]) => /brought/.test(name));
    const [brought] = JSON.parse(text) as object[];
    desk.device.set(key, JSON.stringify([{ ...brought, dex: 'gone' }, brought]));
    desk.spoil({ match: { dex: 'gone' }, reply: { status: 500 }, times: 0 });
    await returnLater();
    expect(await withdrawable('')).toBeGreaterThan(999);
  });

  test('goes back to a builder dex whose open order needs it', async () => {
    const position = { coin: 'xyz:TSLA', szi: '0', entryPx: '340', leverage: 10 };
    user.setAccount({ perp: { '': '10', xyz: '500' }, position });
    await submit({ ...resting, size: '10', collateral: '300.00' });
    const terms = { price: '90000', size: '0.05', collateral: '450.00', tif: 'Gtc' } as const;
    const { venueOrderId } = await submit(order('BTC', { ...terms, clientOrderId: CLOID }));
    expect(await withdrawable('xyz')).toBeLessThan(100);
    await desk.app.cancelOrder(
      { symbol: 'BTC', venueOrderId: String(venueOrderId) },
      session,
      road,
    );
    await returnLater();
    expect(await withdrawable('xyz')).toBeGreaterThan(300);
  });

  test('goes back to a builder dex with positions as well', async () => {
    user.setAccount({ perp: { '': '10', xyz: '500' } });
    await submit(order('BTC', { tif: 'Alo', clientOrderId: CLOID })).catch(() => {});
    expect(await withdrawable('')).toBeGreaterThan(100);
    const release = app.releaseActiveMargin();
    await returnLater();
    expect(await withdrawable('')).toBeGreaterThan(100); // its owner is about to withdraw it
    release();
    await returnLater();
    expect(await withdrawable('')).toBeLessThan(11);
  });
});

describe('the leverage of a cross position on a builder dex', () => {
  const change = { symbol: 'xyz:TSLA', leverage: 2, isCross: true };
  const position = { coin: 'xyz:TSLA', szi: '3', entryPx: '340', leverage: 10 };
  const update = (terms: object = {}) => app.updateLeverage({ ...change, ...terms }, session, road);
  const leverage = async () =>
    (await desk.app.fetchAssetLeverage(user.trader.address, 'xyz:TSLA')).value;
  const moved = expect.stringMatching(/^sendAsset [\d.]+$/);

  beforeEach(() => user.setAccount({ perp: { xyz: '105' }, position }));

  test('is lowered once the margin for it is there', async () => {
    await update({ leverage: 9.6 });
    await update({ leverage: 20 }).catch(() => {}); // more than the market allows
    expect(posts()).toEqual(['updateLeverage', 'updateLeverage']);
    await update();
    expect(posts().slice(2)).toEqual([moved, 'updateLeverage']);
    expect(await leverage()).toBe(2);
  });

  test.each([
    [
      'lets no order out long after its tap',
      () => [submit(order('BTC')), app.bringMargin(session, order('BTC'))], // of a ladder
    ],
    ['lets nobody give up an order for another', () => [app.assertTicketFree(session.owner)]],
  ])('%s while it waits for the wallet', async (_, tap) => {
    let refuse = (_: Error) => {};
    signTypedData.mockImplementationOnce(() => new Promise((_, reject) => (refuse = reject)));
    const change = expect(update()).rejects.toThrow('refused');
    await expect.poll(() => signTypedData.mock.calls).toHaveLength(1);
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
    const told = vi.fn();
    const tell = (error: Error) => told(error.message);
    const taps = tap();
    taps.forEach((tapped: Promise<unknown>) => void tapped.catch(tell));
    const asTimePasses = async () => {
      await vi.advanceTimersByTimeAsync(1000);
      return told.mock.calls;
    };
    await expect
      .poll(asTimePasses, { timeout: 5000 })
      .toEqual(taps.map(() => [expect.stringContaining('still being submitted')]));
    vi.useRealTimers();
    refuse(new Error('refused'));
    await change;
    expect(posts()).toEqual([]);
  });

  test('stays when the money for it is not there', async () => {
    user.setAccount({ perp: { '': '50' } });
    await expect(update()).rejects.toThrow(
      /^Lowering TSLA to 2x needs \d+\.\d\d more USDC on this market's account, and your USDC balance has 50.00 available — nothing was changed.$/,
    );
    expect(posts()).toEqual([]);
  });

  test('stays when the venue refuses: the moved margin is told', async () => {
    const refusal = { status: 'err', response: 'Not now.' };
    desk.spoil({ match: 'updateLeverage', execute: false, reply: { body: refusal } });
    const error = await update().catch((failure: unknown) => failure);
    const usdc = app.marginMovedOf(error)!;
    expect(error).toMatchObject({ message: 'Not now.' });
    expect(app.signedNonceOf(error)).toBeGreaterThan(0);
    expect(usdc).toBeGreaterThan(400);
  });

  test('is in doubt after a lost answer, and was written down before', async () => {
    const arm = vi.fn<(nonce: number) => void>();
    desk.spoil({ match: 'updateLeverage', ...LOST_AFTER });
    const error = await update({ leverage: 5, arm }).catch((failure: unknown) => failure);
    expect(app.isVenueResponseLoss(error)).toBe(true);
    expect(arm).toHaveBeenCalledExactlyOnceWith(app.signedNonceOf(error));
    expect(posts().filter((post) => post === 'updateLeverage')).toHaveLength(1);
  });

  test('stays when the doubt cannot be written down', async () => {
    const arm = () => Promise.reject(new Error('disk full'));
    await expect(update({ leverage: 10, arm })).rejects.toThrow('disk full');
    await expect(update({ leverage: 0.4 })).rejects.toThrow('Leverage must be at least 1x.');
    expect(posts()).toEqual([]);
  });

  test('stays while an order could open a position under it', async () => {
    const resting = { price: '300', tif: 'Gtc', clientOrderId: `0x${'1'.repeat(32)}` } as const;
    await submit(order('xyz:TSLA', resting));
    await expect(update()).rejects.toThrow('A resting order on this market could fill');
  });
});

describe('the margin of an isolated position', () => {
  const change = (amountUsd: number, symbol = 'BTC') =>
    app.updateIsolatedMargin({ symbol, amountUsd }, session, road);
  const margin = async (symbol = 'BTC') =>
    (await desk.app.fetchIsolatedMargin(user.trader.address, symbol))!.marginUsed;
  const records = () => [...desk.device.keys()].filter((key) => /pendingMargin/.test(key));
  const position = (coin: string, szi: string, entryPx: string) => ({
    position: { coin, szi, entryPx, leverage: 5, isolated: true },
  });

  beforeEach(() => user.setAccount({ perp: { '': '9000' }, ...position('BTC', '0.01', '97000') }));

  test('follows what is added and taken back', async () => {
    const before = await margin();
    await change(50);
    expect(await margin()).toBeCloseTo(before + 50);
    await change(-20);
    expect(await margin()).toBeCloseTo(before + 30);
    await change(5000); // has more than 32 bits on the wire
    expect(await margin()).toBeCloseTo(before + 5030);
    expect(records()).toEqual([]);
  });

  test('on a builder dex gets what its lane lacks from the main one', async () => {
    user.setAccount({ perp: { xyz: '80' }, ...position('xyz:TSLA', '1', '340') });
    const before = await margin('xyz:TSLA');
    await change(50, 'xyz:TSLA');
    expect(posts()).toEqual([expect.stringMatching('sendAsset'), 'updateIsolatedMargin']);
    expect(await margin('xyz:TSLA')).toBeCloseTo(before + 50);
  });

  test('is not changed again before a lost change is dead', async () => {
    desk.spoil({ match: 'updateIsolatedMargin', ...LOST_BEFORE });
    await expect(change(50)).rejects.toThrow("The venue didn't confirm this margin change");
    await expect(change(50)).rejects.toMatchObject({ name: 'MarginAdjustUnverified' });
    await expect(submit(order('BTC'))).rejects.toThrow('An earlier margin adjustment');
    app.clearAllPendingMarginAdjusts(); // a new start of the app
    await expect(change(50)).rejects.toMatchObject({ name: 'MarginAdjustUnverified' });
    desk.world.clockOffsetMs = 120_000;
    await expect(change(50)).rejects.toMatchObject({ name: 'MarginAdjustExpired' });
    expect(posts()).toEqual(['updateIsolatedMargin']);
    await change(50);
    expect(posts()).toHaveLength(2);
  });

  test('is not changed again when its user was out of sight as the answer was lost', async () => {
    let comeBack = () => {};
    const post: OrderRoad['post'] = async (...request) => {
      await road.post(...request);
      comeBack = user.loseSight();
      throw new app.VenueTimeoutError();
    };
    const lost = app.updateIsolatedMargin({ symbol: 'BTC', amountUsd: 50 }, session, {
      ...road,
      post,
    });
    await expect(lost).rejects.toThrow("The venue didn't confirm this margin change");
    comeBack();
    await expect(change(50)).rejects.toMatchObject({ name: 'MarginAdjustUnverified' });
    expect(posts()).toHaveLength(1);
  });

  test('is changed also when the venue has forgotten the trading key', async () => {
    await change(10); // the device has a key now
    const before = await margin();
    user.setAccount({ dropAgents: true });
    await change(50);
    expect(await margin()).toBeCloseTo(before + 50);
    expect(records()).toEqual([]);
  });

  test('is not changed when the device cannot write it down', async () => {
    vi.mocked(desk.app.keyValueStore.set).mockRejectedValue(new Error('disk full'));
    await expect(change(50)).rejects.toThrow("Couldn't secure this margin change");
    expect(posts()).toEqual([]);
  });

  test('is locked by a damaged record, as are the opening orders of this market alone', async () => {
    vi.spyOn(console, 'error').mockImplementationOnce(() => {});
    const key = `vorlo.pendingMarginAdjust.v1.${user.trader.address.toLowerCase()}.margin:BTC`;
    desk.device.set(key, '{');
    await expect(change(50)).rejects.toMatchObject({ name: 'CorruptIntentRecordError' });
    await expect(submit(order('BTC'))).rejects.toThrow('An earlier margin adjustment');
    expect(await submit(order('ETH', { price: '3700', size: '0.01' }))).toMatchObject(FILLED);
    const closing = { side: 'short', price: '95000', reduceOnly: true } as const;
    expect(await submit(order('BTC', closing))).toMatchObject(FILLED);
  });

  test('keeps its record for a user who signs out before the answer', async () => {
    const post: OrderRoad['post'] = (...request) => {
      user.signOut();
      return road.post(...request);
    };
    const change = { symbol: 'BTC', amountUsd: 50 };
    await app.updateIsolatedMargin(change, session, { ...road, post });
    expect(records()).toEqual([expect.stringContaining('margin:BTC')]);
  });
});

describe('stops', () => {
  const set = (legs: { tpsl: 'tp' | 'sl'; triggerPx: string }[], terms: object = {}) =>
    app.setStops(
      { positionId: 'venue:BTC', symbol: 'BTC', side: 'long', size: '0', legs, ...terms },
      session,
      road,
    );
  const listed = async () =>
    (await app.readVenueCoinTriggers(user.trader.address, 'BTC')).map(({ triggerPx }) =>
      Number(triggerPx),
    );
  const SL = { tpsl: 'sl', triggerPx: '93000' } as const;
  const TP = { tpsl: 'tp', triggerPx: '105000' } as const;
  const relay = '/v1/positions/{id}/stops-signed';

  beforeEach(() =>
    user.setAccount({ position: { coin: 'BTC', szi: '0.1', entryPx: '97000', leverage: 20 } }),
  );

  const clear = async () => {
    const [row] = await app.readVenueCoinTriggers(user.trader.address, 'BTC');
    const oids = [{ symbol: 'BTC', venueOrderId: String(row?.oid) }];
    await desk.app.cancelAll({ oids, arms: ['sl'] }, session, { road });
  };

  test('take the place of old ones though the venue fails now and then', async () => {
    await set([SL]);
    await clear();
    desk.spoil({ match: 'frontendOpenOrders', execute: false, reply: { status: 502 }, times: 2 });
    await set([{ ...SL, triggerPx: '94000' }]);
    expect(await listed()).toEqual([94_000]);
  });

  test('of a long are armed, and close it when the price jumps through', async () => {
    expect(await set([SL, TP])).toMatchObject({ status: 'armed' });
    expect((await listed()).sort()).toEqual([105_000, 93_000]);
    await expect(set([{ ...TP, triggerPx: '106000' }])).rejects.toThrow(
      'stops changed at the venue',
    );
    desk.setMarket('BTC', { mid: '92500' });
    expect(await user.positions()).toEqual({});
    expect(await listed()).toEqual([]);
  });

  test('beyond the liquidation price have to be confirmed', async () => {
    const deep = [{ ...SL, triggerPx: '60000' }];
    expect(await set(deep)).toMatchObject({ status: 'confirm_required' });
    expect(await listed()).toEqual([]);
    expect(await set(deep, { confirmBeyondLiq: true })).toMatchObject({ status: 'armed' });
  });

  test.each([
    ['a dropped connection', 'close' as const],
    ['a gateway that gave up', { status: 504, body: { status: 504, message: 'timeout' } }],
    ['an answer of no known kind', { body: {} }],
  ])('are looked for at the venue after %s', async (_, reply) => {
    desk.spoil({ on: 'backend', match: relay, reply });
    expect(await set([SL, TP])).toEqual({
      status: 'armed',
      stopLossOrderId: expect.any(Number),
      takeProfitOrderId: expect.any(Number),
    });
    desk.spoil({ on: 'backend', match: relay, reply, execute: false });
    await expect(set([SL, TP], { symbol: 'ETH' })).rejects.toMatchObject({
      name: 'RelayTimeoutError',
    });
  });

  test('are armed once, however often they are asked for', async () => {
    const [first, second] = await Promise.allSettled([set([SL, TP]), set([SL, TP])]);
    expect(first).toMatchObject({ value: { status: 'armed' } });
    expect(second).toMatchObject({ reason: { name: 'IntentSurfaceBusyError' } });
    expect(await listed()).toHaveLength(2);
  });

  test.each(['before the next try', 'after it'])(
    'stand once when a lost request arrives %s',
    async (when) => {
      desk.spoil({ on: 'backend', match: relay, reply: 'close', execute: false });
      await expect(set([SL, TP])).rejects.toMatchObject({ name: 'RelayTimeoutError' });
      const [lost] = desk.requestsTo('/v1/positions/venue%3ABTC/stops-signed');
      const { action, nonce, signature } = lost!.body as ExchangeRequest;
      const arrive = () => desk.world.venue.exchange({ action, nonce, signature }, Date.now());
      // The list of the venue may lag behind what has just arrived.
      const lagging = desk.spoil({ match: 'frontendOpenOrders', reply: { body: [] }, times: 0 });
      const next = async () => set([SL, { ...TP, triggerPx: '106000' }]).catch(() => {});
      if (when === 'after it') await next();
      arrive();
      if (when !== 'after it') await next();
      desk.world.faults.end(lagging);
      expect(await listed()).toHaveLength(2);
    },
  );

  test('are armed at the first try after a refusal, also when a request was lost before it', async () => {
    desk.spoil({ on: 'backend', match: relay, reply: 'close', execute: false });
    await expect(set([SL])).rejects.toMatchObject({ name: 'RelayTimeoutError' });
    await expect(set([{ ...SL, triggerPx: '99000' }])).rejects.toThrow('Invalid TP/SL price');
    expect(await set([SL])).toMatchObject({ status: 'armed' });
    expect(await listed()).toEqual([93_000]);
  });

  test.each(['beside one', 'in place of one'])(
    'are armed %s of which nobody knew whether it had arrived',
    async (where) => {
      // The phone was without a network also when the venue was asked what had become of it.
      desk.spoil({ on: 'backend', match: relay, reply: 'close', execute: false });
      await expect(set([SL])).rejects.toMatchObject({ name: 'RelayTimeoutError' });
      const [lost] = desk.requestsTo('/v1/positions/venue%3ABTC/stops-signed');
      const { action, nonce, signature } = lost!.body as ExchangeRequest;
      desk.world.venue.exchange({ action, nonce, signature }, Date.now());
      if (where === 'beside one') {
        expect(await set([TP])).toMatchObject({ status: 'armed' });
        expect((await listed()).sort()).toEqual([105_000, 93_000]);
        return;
      }
      const oids = user.openOrders().map((oid) => ({ symbol: 'BTC', venueOrderId: String(oid) }));
      await desk.app.cancelAll({ oids }, session, { road });
      expect(await set([{ ...SL, triggerPx: '94000' }])).toMatchObject({ status: 'armed' });
      expect(await listed()).toEqual([94_000]);
    },
  );

  test('are armed after the fee was taken back', async () => {
    const { builder: orderBuilder } = desk.world.options;
    const known = { status: 'approved', orderBuilder };
    desk.app.queryClient.setQueryData(desk.app.queryKeys.builderFee, known);
    user.setAccount({ dropBuilderFees: true });
    expect(await set([SL, TP])).toMatchObject({ status: 'armed' });
    expect(await listed()).toHaveLength(2);
  });

  test('of a position that is gone say so', async () => {
    user.setAccount({ position: { coin: 'BTC', szi: '0', entryPx: '97000', leverage: 20 } });
    await expect(set([SL])).rejects.toThrow('This position is already closed.');
  });

  test('for a part that is too small are refused: the venue would cover the whole position', async () => {
    await expect(set([SL], { size: '0.000001' })).rejects.toThrow(/^Order has zero size/);
    expect(desk.requestsTo('/v1/positions/venue%3ABTC/stops-signed')).toEqual([]);
  });
});
