import type { Locator } from '@playwright/test';
import { expect, test as base } from './desk';

const HYPE = '@107';

/** At the spot terminal, with 1,000 USDC to spend. */
const test = base.extend<{ holding: Locator }>({
  holding: [
    async ({ desk, page, world }, provide) => {
      world.setAccount({ spot: { USDC: '1000' } });
      await desk.button('Spot').click();
      await expect(desk.heading('HYPE/USDC')).toBeVisible();
      await expect(page.getByText('1000.00 USDC')).toBeVisible();
      await provide(page.getByRole('button', { name: 'Open HYPE' }).locator('../..'));
    },
    { auto: true },
  ],
});

test('a coin is bought, held and sold to the last lot', async ({ desk, page, world, holding }) => {
  await desk.box('Total (USDC)').fill('100');
  await desk.button('Buy HYPE').click();
  await desk.hears(/^Filled 3\.\d+ HYPE at 2\d\.\d+\.$/);
  await expect(desk.box('Total (USDC)')).toHaveValue('');
  await desk.button(/^Holdings/).click();
  await expect(holding).toContainText(/Unrealized PNL.*Cost price2\d\./);
  await expect(page.getByText(/^90\d\.\d\d USDC$/)).toBeVisible();

  await page.getByRole('radio', { name: 'Sell' }).click();
  const slider = page.getByRole('slider');
  const { width = 0, height = 0 } = (await slider.boundingBox()) ?? {};
  await slider.click({ position: { x: width - 1, y: height / 2 } });
  await slider.press('ArrowRight');
  await expect(slider).toHaveAttribute('aria-valuenow', '100');
  await desk.button('Sell HYPE').click();
  await expect.poll(() => world.orders('filled')).toHaveLength(2);
  await desk.hears(/^Filled 3\.\d+ HYPE/);
  await expect(holding).toHaveCount(0);
});

test('an order at a tapped price rests until the market comes to it', async ({
  desk,
  world,
  holding,
}) => {
  const price = (world.price(HYPE) * 0.95).toFixed(3);
  await desk
    .button(/^2\d\.\d\d\d$/)
    .last()
    .click();
  await expect(desk.button('Limit')).toBeVisible();
  await desk.box('Price (USDC)').fill(price);
  await desk.box('Amount (HYPE)').fill('2');
  await desk.button('Buy HYPE').click();
  await desk.hears('Order placed — resting on the book.');
  await expect(desk.button('Open Orders (1)')).toBeVisible();
  world.move((Number(price) * 0.99).toFixed(3), HYPE);
  await expect(desk.button('Open Orders (0)')).toBeVisible({ timeout: 3000 });
  await desk.button(/^Holdings/).click();
  await expect(holding).toContainText('Balances1.99');
});

for (const feed of ['live', 'dead'] as const) {
  test(`a limit that would execute at once is asked about, by a ${feed} book`, async ({
    desk,
    page,
    world,
  }) => {
    if (feed === 'dead') {
      world.fail({ on: 'stream', match: { type: 'bbo' }, reply: 'hang', times: 0 });
      await page.reload();
      await desk.button('Spot').click();
    }
    const accepted = () => world.orders().filter(({ status }) => !status.endsWith('ejected'));
    const high = (world.price(HYPE) * 1.01).toFixed(3);
    const tap = async (choice: string | RegExp) => {
      await desk.button('Buy HYPE').click();
      await expect(page.getByRole('dialog')).toContainText(`Fill now at ${Number(high)} or better`);
      await desk.inDialog(choice).click();
    };
    await desk.chooseType('Market', 'Limit');
    await desk.box('Price (USDC)').fill(high);
    await desk.box('Amount (HYPE)').fill('1');
    await tap('Cancel');
    await expect(desk.box('Amount (HYPE)')).toHaveValue('1');
    expect(accepted()).toEqual([]);
    await tap(/^Rest at 2\d\./);
    await expect(async () => {
      // Where the market has moved on meanwhile, it is asked anew.
      if (await page.getByRole('dialog').isVisible()) await desk.inDialog(/^Rest at/).click();
      expect(desk.told).toContain('Order placed — resting on the book.');
    }).toPass();
    expect(accepted()).toMatchObject([{ tif: 'Alo', origSz: '1' }]);
    await desk.box('Amount (HYPE)').fill('1');
    await tap('Execute now');
    await desk.hears(/^Filled 1 HYPE/);
  });
}

test('an order whose answer is lost is never placed twice', async ({ desk, page, world }) => {
  const status = { match: 'orderStatus', execute: false, reply: { status: 503 } };
  const silence = world.fail({ ...status, times: 0 });
  world.fail({ match: 'order', reply: { status: 502 } });
  await desk.box('Total (USDC)').fill('50');
  await desk.button('Buy HYPE').click();
  await desk.hears(/^This order may have gone through/);
  const check = desk.button('Checking your order… Check');
  await expect(check).toBeVisible();
  await expect(desk.box('Total (USDC)')).toHaveValue('50');
  await page.reload();
  await desk.button('Spot').click();
  await expect(check).toBeVisible();
  world.end(silence);
  await desk.box('Total (USDC)').fill('50');
  await check.click();
  await desk.hears('Your earlier order was filled.');
  await expect(desk.box('Total (USDC)')).toHaveValue('');
  expect(world.orders()).toHaveLength(1);
});

test('all spot orders are cancelled, also those out of sight', async ({ desk, page, world }) => {
  world.rest('@142', '0.001', '30000');
  world.rest('PURR/USDC', '100', '0.15');
  await page.goto('/qfutures?cls=spot&index=107');
  await expect(desk.button('Open Orders (2)')).toBeVisible();
  await desk.check('Hide other pairs').click();
  await expect(desk.button('Open Orders (0)')).toBeVisible();
  await desk.button('Cancel All').click();
  await expect(page.getByRole('dialog')).toContainText('Cancel all 2 open Spot orders?');
  await desk.inDialog('Cancel All').click();
  await expect(desk.button('Open Orders (0)')).toBeVisible();
  expect(world.orders('open')).toEqual([]);
});

test('a link opens a pair, and tells when there is none', async ({ desk, page }) => {
  await page.goto('/qfutures?cls=spot&index=142');
  await expect(desk.heading('BTC/USDC')).toBeVisible();
  await page.goto('/qfutures?cls=spot&index=9');
  await expect(desk.heading('HYPE/USDC')).toBeVisible();
  await desk.hears("#9 isn't available in the app right now.");
});

test('a price that came with a link is put into the ticket once', async ({ desk, page }) => {
  await page.goto('/qfutures?symbol=ETH&px=1234');
  await expect(desk.button('Limit')).toBeVisible();
  await desk.button('Spot').click();
  await expect(desk.heading('HYPE/USDC')).toBeVisible();
  await desk.button('Perps').click();
  await expect(desk.heading('ETHUSDC')).toBeVisible();
  await expect(desk.button('Market')).toBeVisible();
});

test('an account with two balances gets one at its next start', async ({
  desk,
  page,
  sandbox,
  world,
}) => {
  world.setAccount({ mode: 'disabled', perp: { '': '250' } });
  sandbox.world.flags.unifiedExistingPrompt = true;
  await page.reload();
  await expect.poll(() => world.posts('userSetAbstraction')).toHaveLength(1);
  await desk.button('Spot').click();
  await expect(page.getByText('1250.00 USDC')).toBeVisible();
});

test('a pair that has become another token is not traded', async ({ desk, page, world }) => {
  await desk.box('Total (USDC)').fill('50');
  world.fail({
    on: 'venue',
    match: 'spotMetaAndAssetCtxs',
    reply: { patch: { '0': { universe: { '1': { tokens: [1, 0] } } } } } as never,
    times: 0,
  });
  await desk.tab('Markets').click();
  await page.clock.install();
  await page.clock.fastForward(40_000);
  await desk.tab('Trade').click();
  await expect(page.getByText("Spot trading isn't available right now.")).toBeVisible();
  expect(world.posts('order')).toEqual([]);
});

test('without spot trading there is nothing to choose', async ({ desk, page, sandbox }) => {
  sandbox.world.flags.spotEnabled = false;
  await page.reload();
  await expect(desk.heading('BTCUSDC')).toBeVisible();
  await expect(desk.button('Spot')).toHaveCount(0);
});

test('without the backend an order goes out, and is cancelled', async ({ desk, world }) => {
  await expect.poll(() => world.keys()).toHaveLength(1);
  world.fail({ on: 'backend', execute: false, reply: { status: 503 }, times: 0 });
  await desk.chooseType('Market', 'Limit');
  await desk.box('Price (USDC)').fill('20');
  await desk.box('Amount (HYPE)').fill('1');
  await desk.button('Buy HYPE').click();
  await expect(desk.button('Open Orders (1)')).toBeVisible();
  await desk.ofEach('Cancel').click();
  await expect(desk.button('Open Orders (0)')).toBeVisible();
  expect(world.orders('open')).toEqual([]);
});

test('an account of a kind that is newer than the app can sell its coins', async ({
  desk,
  page,
  world,
}) => {
  world.setAccount({ spot: { HYPE: '5' } });
  const reply = { status: 200, body: '"dexAbstraction"' };
  world.fail({ match: 'userAbstraction', reply, times: 0 });
  await page.reload();
  await desk.button('Spot').click();
  await page.getByRole('radio', { name: 'Sell' }).click();
  await desk.box('Total (USDC)').fill('50');
  await desk.button('Sell HYPE').click();
  await desk.hears(/^Filled [\d.]+ HYPE/);
});
