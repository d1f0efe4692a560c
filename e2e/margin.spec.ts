import { expect, test, type Desk } from './bindings/fixtures';

/** What was posted to the venue, with the amount of those actions that move money. */
const posts = ({ sandbox }: Desk) =>
  sandbox.world.log
    .since(0)
    .filter(({ path }) => path === '/exchange')
    .map(({ body }) => {
      const { type, amount } = (body as { action: { type: string; amount?: string } }).action;
      return amount === undefined ? type : `${type} ${amount}`;
    });

const hold = ({ sandbox, trader }: Desk, coin: string, szi: string, isolated = false) =>
  sandbox.world.venue.setAccount(
    trader.address,
    { position: { coin, szi, entryPx: coin === 'BTC' ? '97000' : '340', leverage: 10, isolated } },
    Date.now(),
  );

test('margin goes to a builder dex before it is needed, and comes home idle', async ({ desk }) => {
  const { page } = desk;
  await page.clock.install();
  await desk.restart();
  await page.evaluate(() => window.bindings!.startSweeping());
  const ladder = await page.evaluate(() => window.bindings!.ensureMargin('xyz:TSLA', '100.00'));
  expect(ladder).toEqual({});
  expect(posts(desk)).toEqual(['sendAsset 102.5']);

  hold(desk, 'xyz:TSLA', '1');
  const change = { symbol: 'xyz:TSLA', leverage: 2, isCross: true };
  const changed = await page.evaluate((wanted) => window.bindings!.setLeverage(wanted), change);
  expect(changed).toMatchObject({ outcome: { nonce: expect.any(Number) } });
  expect(posts(desk).slice(1)).toEqual([expect.stringMatching('sendAsset'), 'updateLeverage']);

  hold(desk, 'xyz:TSLA', '0');
  await page.clock.fastForward(60_000);
  await expect.poll(() => posts(desk).slice(3)).toEqual([expect.stringMatching('sendAsset')]);
});

test('an isolated position gets more margin, and stops that close it', async ({ desk }) => {
  const { page, sandbox, trader } = desk;
  const { venue } = sandbox.world;
  hold(desk, 'BTC', '0.01', true);
  const added = await page.evaluate(() =>
    window.bindings!.changeMargin({ symbol: 'BTC', amountUsd: 50 }),
  );
  expect(added).toEqual({});
  const armed = await page.evaluate(() =>
    window.bindings!.setStops({
      positionId: 'venue:BTC',
      symbol: 'BTC',
      side: 'long',
      size: '0',
      legs: [{ tpsl: 'sl', triggerPx: '93000' }],
    }),
  );
  expect(armed).toMatchObject({ outcome: { status: 'armed' } });
  venue.setMarket('BTC', { mid: '92900' }, Date.now());
  expect(venue.orders(trader.address)).toMatchObject([{ triggerPx: '93000', status: 'filled' }]);
});
