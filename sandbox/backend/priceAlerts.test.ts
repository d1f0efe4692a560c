/*
 * Tests price alerts and pushes against a running sandbox whose clock and market are set by hand.
 * Before each test the sandbox starts anew, BTC is put at 90000 and a trader is opened, so the
 * prices below are moves from 90000. ask makes an alert, jump moves the market and told reads back
 * the notifications that alerts have caused. The push tests use real sockets and therefore poll
 * for what arrives.
 */
import type { NewPriceAlert, PushMessage } from '@contract/backend';
import { randomUUID } from 'node:crypto';
import { once } from 'node:events';
import { afterAll, beforeEach, describe, expect, test } from 'vitest';
import { WebSocket } from 'ws';
import { openTestSandbox } from '../testSandbox';
import type { Trader } from '../trader';

const { sandbox, clock, control, openTrader, wait, startAnew } = await openTestSandbox();
let trader: Trader;

afterAll(() => sandbox.close());
beforeEach(async () => {
  await startAnew();
  await control('/control/market', { coin: 'BTC', mid: '90000' });
  trader = await openTrader('ann@example.org');
});

/**
 * The defaults are worked out at each call: by is the trader of the running test, and the key is
 * new unless a test passes its own.
 */
const ask = (changes: Partial<NewPriceAlert> = {}, by = trader) =>
  by.ask('post', '/v1/alerts/price', {
    symbol: 'BTC',
    alertType: 'price_rises_above',
    priceType: 'mark',
    value: '100000',
    frequency: 'once',
    idempotencyKey: randomUUID(),
    ...changes,
  });
const jump = (mid: string) => control('/control/market', { coin: 'BTC', mid });
const told = async (by = trader) =>
  (await by.ask('get', '/v1/notifications')).flatMap(({ type, data }) =>
    type === 'market.price_alert' ? [data] : [],
  );

describe('a price alert', () => {
  test('fires once when its price has come, with all that its text needs', async () => {
    await ask({ note: 'sell half' });
    await jump('101000');
    wait(500);
    // Falls below 100000 and crosses it again, which would bring a second notification if the
    // alert were still active.
    await jump('99000');
    await jump('101000');
    expect(await told()).toEqual([
      {
        symbol: 'BTC',
        pair: 'BTCUSDC',
        priceType: 'mark',
        alertType: 'price_rises_above',
        valueText: '100,000',
        note: 'sell half',
      },
    ]);
    const { alerts } = await trader.ask('get', '/v1/alerts/price');
    expect(alerts).toMatchObject([{ status: 'triggered' }]);
  });

  // Changes count from 90000: 99000 is 10% up and 81000 is 10% down. The first row stays silent
  // because the price already stands above 85000 and so does not rise through it.
  test.each<[Partial<NewPriceAlert>, string, object | null]>([
    [{ alertType: 'price_rises_above', value: '85000' }, '95000', null],
    [{ alertType: 'price_drops_to', value: '85000' }, '84000', { valueText: '85,000' }],
    [{ alertType: 'price_reaches', value: '85000' }, '84000', { valueText: '85,000' }],
    [{ alertType: 'change_over', value: '5' }, '99000', { priceText: '10.0%' }],
    [{ alertType: 'change_under', value: '5' }, '99000', null],
    [{ alertType: 'change_under', value: '5' }, '81000', { priceText: '10.0%' }],
    [{ alertType: 'change_24h_over', value: '50' }, '180000', { priceText: /^\+\d+\.\d%$/ }],
  ])('%o at %s', async (terms, mid, facts) => {
    await ask({ priceType: 'last', ...terms });
    await jump(mid);
    // Where a row has facts, the text of the first one is compared; null means that no
    // notification may come.
    const expected = facts && Object.entries(facts).map(([, text]) => text as string | RegExp);
    const texts = (await told()).map((data) => data?.valueText ?? data?.priceText);
    if (expected) expect(texts).toEqual([expect.stringMatching(expected[0]!)]);
    else expect(texts).toEqual([]);
  });

  test('that repeats sleeps in between', async () => {
    await ask({ frequency: 'each' });
    // Goes below 100000 first, so that the second jump is a crossing again.
    const rise = async () => {
      await jump('99000');
      await jump('101000');
    };
    await rise();
    await rise();
    expect(await told()).toHaveLength(1);
    // The second rise fell into the alert's sleep. 301 seconds later it is awake, so the pause is
    // no longer than that.
    clock.now += 301_000;
    await rise();
    expect(await told()).toHaveLength(2);
  });

  test('is made once under its key', async () => {
    // A repeat under the same key gives back the first alert. Another value under that key is a
    // conflict and adds nothing to the list.
    const idempotencyKey = randomUUID();
    const made = await ask({ idempotencyKey });
    expect(await ask({ idempotencyKey })).toEqual(made);
    await expect(ask({ idempotencyKey, value: '7' })).rejects.toThrow('CONFLICT');
    expect((await trader.ask('get', '/v1/alerts/price')).alerts).toHaveLength(1);
  });

  // Two decimals are too many for a BTC price and three for a percentage, and a percentage ends at
  // 1000. An unknown market counts as invalid input, not as not found.
  test.each<[string, Partial<NewPriceAlert>]>([
    ['PRICE_ALERT_VALUE_DECIMALS', { value: '90000.55' }],
    ['PRICE_ALERT_VALUE_DECIMALS', { alertType: 'change_over', value: '1.005' }],
    ['INVALID_INPUT', { alertType: 'change_over', value: '1001' }],
    ['INVALID_INPUT', { value: '0' }],
    ['INVALID_INPUT', { symbol: 'NOPE' }],
  ])('is refused with %s for %o', async (code, terms) => {
    await expect(ask(terms)).rejects.toThrow(code);
  });

  test('is one of ten for a market', async () => {
    // Ten equal alerts count as ten, since each call brings a new key. The one for ETH still goes
    // through, so this limit is per market.
    for (let i = 0; i < 10; i++) await ask();
    await expect(ask()).rejects.toThrow('PRICE_ALERT_LIMIT');
    await ask({ symbol: 'ETH', value: '9000' });
  });
});

describe('a push', () => {
  async function listen(token: string) {
    const messages: PushMessage[] = [];
    const socket = new WebSocket(`${sandbox.origin.replace('http', 'ws')}/push?token=${token}`);
    // Attached before the socket is open, so that a message sent right on connecting is not
    // missed.
    socket.on('message', (data) => messages.push(JSON.parse(`${data}`) as PushMessage));
    await once(socket, 'open');
    return { messages, socket };
  }
  const register = (by: Trader, token: string) =>
    by.ask('post', '/v1/notifications/device', { token, platform: 'android' });
  const notify = (by: Trader, tapped?: true) =>
    control('/control/account', {
      email: by.email,
      notification: { type: 'system.update', data: { deeplink: '/qhome' }, tapped },
    });

  test('goes to the phones of its user alone, and to the one who signed in last', async () => {
    const other = await openTrader('bob@example.org');
    const phone = await listen('phone');
    await register(trader, 'phone');
    // This user has registered no phone yet. If the push got through all the same, the phone would
    // hold two messages instead of one.
    await notify(other);
    await notify(trader);
    await expect.poll(() => phone.messages).toHaveLength(1);
    const [{ id, data }] = phone.messages as [PushMessage];
    expect(data).toEqual({ type: 'system.update', notificationId: id, deeplink: '/qhome' });

    // Registering the same token moves it to this user, so the trader's next push does not arrive
    // and the second message is the other's.
    await register(other, 'phone');
    await notify(trader);
    await notify(other);
    await expect.poll(() => phone.messages).toHaveLength(2);
    expect((await other.ask('get', '/v1/notifications')).map((row) => row.id)).toContain(
      phone.messages[1]?.id,
    );
  });

  test('is lost while nobody listens, but one that was tapped starts the app', async () => {
    await register(trader, 'phone');
    await notify(trader);
    await notify(trader, true);
    const { messages } = await listen('phone');
    // The arrays must also agree in length, which shows that the untapped push was dropped and not
    // kept for later.
    await expect.poll(() => messages).toMatchObject([{ tapped: true }]);
  });
});
