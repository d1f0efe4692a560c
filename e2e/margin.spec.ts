import { expect, test } from './bindings/fixtures';

test('margin goes to a builder dex before it is needed, and comes home idle', async ({
  desk,
  world,
}) => {
  const { page } = desk;
  const posted = () => world.posts().map(({ action }) => action);
  await page.clock.install();
  await desk.restart();
  await page.evaluate(() => window.bindings!.startSweeping());
  const ladder = await page.evaluate(() => window.bindings!.ensureMargin('xyz:TSLA', '100.00'));
  expect(ladder).toEqual({});
  expect(posted()).toMatchObject([{ type: 'sendAsset', amount: '102.5' }]);

  world.hold('xyz:TSLA', '1');
  const change = { symbol: 'xyz:TSLA', leverage: 2, isCross: true };
  const changed = await page.evaluate((wanted) => window.bindings!.setLeverage(wanted), change);
  expect(changed).toMatchObject({ outcome: { nonce: expect.any(Number) } });
  expect(posted().slice(1)).toMatchObject([{ type: 'sendAsset' }, { type: 'updateLeverage' }]);

  world.hold('xyz:TSLA', '0');
  await page.clock.fastForward(60_000);
  await expect.poll(() => posted().slice(3)).toMatchObject([{ type: 'sendAsset' }]);
});

test('an isolated position gets more margin, and stops that close it', async ({ desk, world }) => {
  const { page } = desk;
  world.hold('BTC', '0.01', { isolated: true });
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
  world.move('92900');
  expect(world.orders()).toMatchObject([{ triggerPx: '93000', status: 'filled' }]);
});
