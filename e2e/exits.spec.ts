import { expect, test, type Desk } from './bindings/fixtures';

const restBtc = ({ page }: Desk, price: string, digit: string) =>
  page.evaluate((order) => window.bindings!.submit(order), {
    symbol: 'BTC',
    side: 'long' as const,
    price,
    size: '0.001',
    reduceOnly: false,
    tif: 'Gtc' as const,
    clientOrderId: `0x${digit.repeat(32)}`,
    collateral: '10.00',
    leverage: '10',
    reviewedEntryPrice: price,
    quoteAgeMs: 0,
  });

test('cancelled orders leave the list at once and do not come back', async ({ desk, world }) => {
  const { page } = desk;
  const listed = async () => (await desk.listed('symbol')).sort();
  world.rest('SOL', '0.1', '150');
  await page.clock.install();
  await desk.restart();
  await restBtc(desk, '90000', 'a');
  await restBtc(desk, '89000', 'b');
  await expect.poll(listed).toEqual(['BTC', 'BTC', 'SOL']);

  // The backend goes on listing them.
  world.fail({ on: 'backend', match: '/v1/orders/record-cancel', execute: false });
  const first = world.orders().find(({ coin }) => coin === 'BTC');
  const order = { symbol: 'BTC', venueOrderId: String(first!.oid) };
  const seen = await page.evaluate(async (ref) => {
    const { outcome } = await window.bindings!.cancel(ref);
    await new Promise(requestAnimationFrame);
    return { outcome, left: window.bindings!.orders.length };
  }, order);
  expect(seen).toMatchObject({ outcome: { status: 'cancelled' }, left: 2 });

  const scope = { kind: 'basic' as const, symbol: 'BTC' };
  const told = await page.evaluate((all) => window.bindings!.cancelAll(all), { scope });
  expect(told).toMatchObject({ outcome: { cancelled: 1, failed: 0 } });
  await expect.poll(listed).toEqual(['SOL']);
  const polls = () => world.requests('/v1/orders').length;
  const before = polls();
  await page.clock.fastForward(10_000);
  await expect.poll(polls).toBeGreaterThan(before);
  expect(await listed()).toEqual(['SOL']);
});

test('a position is closed by half, then with all others', async ({ desk, world }) => {
  const { page } = desk;
  world.hold('BTC', '0.02');
  world.hold('SOL', '-5');
  const half = { symbol: 'BTC', side: 'long' as const, closeSize: '0.01', quoteAgeMs: 0 };
  const closed = await page.evaluate((params) => window.bindings!.close(params), {
    ...half,
    reviewedExitPrice: '97000',
  });
  expect(closed).toMatchObject({ outcome: { status: 'filled', totalSz: '0.01' } });

  const owner = { wallet: 'somebody else', subject: 'somebody else', generation: 0 };
  const refused = await page.evaluate(
    (who) => window.bindings!.closeAll({ scope: {}, owner: who }),
    owner,
  );
  expect(refused).toMatchObject({ failure: 'IntentSessionChangedError' });
  const all = await page.evaluate(() => window.bindings!.closeAll({ scope: {} }));
  expect(all).toMatchObject({ outcome: { closed: 2, attempted: 2, failed: 0 } });
});
