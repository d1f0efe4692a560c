import { expect, test, type Desk } from './bindings/fixtures';

const rest = ({ page }: Desk, symbol: string, price: string, size: string, digit: string) =>
  page.evaluate((order) => window.bindings!.submit(order), {
    symbol,
    side: 'long' as const,
    price,
    size,
    reduceOnly: false,
    tif: 'Gtc' as const,
    clientOrderId: `0x${digit.repeat(32)}`,
    collateral: '10.00',
    leverage: '10',
    reviewedEntryPrice: price,
    quoteAgeMs: 0,
  });

const inTheList = ({ page }: Desk) =>
  page.evaluate(() => window.bindings!.orders.map(({ symbol }) => symbol).sort());

test('cancelled orders leave the list at once and do not come back', async ({ desk }) => {
  const { page, sandbox } = desk;
  await page.clock.install();
  await desk.restart();
  await rest(desk, 'BTC', '90000', '0.001', 'a');
  await rest(desk, 'BTC', '89000', '0.001', 'b');
  await rest(desk, 'SOL', '150', '0.1', 'c');
  await expect.poll(() => inTheList(desk)).toEqual(['BTC', 'BTC', 'SOL']);

  // The backend goes on listing them.
  sandbox.world.faults.add({ on: 'backend', match: '/v1/orders/record-cancel', execute: false });
  const [first] = sandbox.world.venue
    .orders(desk.trader.address)
    .filter(({ coin }) => coin === 'BTC');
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
  await expect.poll(() => inTheList(desk)).toEqual(['SOL']);
  const polls = () => sandbox.world.log.since(0).filter(({ path }) => path === '/v1/orders').length;
  const before = polls();
  await page.clock.fastForward(10_000);
  await expect.poll(polls).toBeGreaterThan(before);
  expect(await inTheList(desk)).toEqual(['SOL']);
});

test('a position is closed by half, then with all others', async ({ desk }) => {
  const { page, sandbox, trader } = desk;
  const { venue } = sandbox.world;
  const hold = (coin: string, szi: string, entryPx: string) =>
    venue.setAccount(
      trader.address,
      { position: { coin, szi, entryPx, leverage: 10 } },
      Date.now(),
    );
  hold('BTC', '0.02', '97000');
  hold('SOL', '-5', '190');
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
