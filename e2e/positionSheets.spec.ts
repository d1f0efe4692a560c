import type { Page } from '@playwright/test';
import { expect, test } from './desk';
import { readCodes } from './readCodes';

test.use({ email: 'trader@example.org' });

test('take profit and stop loss are set, and one of them is taken away', async ({
  desk,
  world,
}) => {
  const open = () => desk.onCard('BTCUSDC', 'TP/SL').click();
  const profit = desk.box('TP Trigger');
  const loss = desk.box('SL Trigger');
  await open();
  await profit.fill('110000');
  await loss.fill('90000');
  await desk.inDialog('Confirm').click();
  await expect.poll(() => world.triggers('BTC').map(({ px }) => px)).toEqual([110000, 90000]);
  const [, kept] = world.triggers('BTC');

  // From the order itself, too.
  await desk.button(/^Open Orders/).click();
  await desk.button('Conditional (2)').click();
  await desk.button(/^Price above 110,?000/).click();
  await expect(profit).toHaveValue('110000');
  await expect(loss).toHaveValue('90000');
  await profit.fill('');
  await expect(desk.page.getByText(/^Take Profit cleared/)).toBeVisible();
  await desk.inDialog('Confirm').click();
  await expect.poll(() => world.triggers('BTC')).toEqual([kept]);
});

test('a stop that is moved goes on covering what it did', async ({ desk, world }) => {
  world.hold('BTC', '0.5');
  const trigger = { isMarket: true, triggerPx: '90000', tpsl: 'sl' } as const;
  world.rest('BTC', '-0.00103', '85500', { r: true, t: { trigger } });
  const loss = desk.box('SL Trigger');
  await desk.follow(desk.onCard('BTCUSDC', 'TP/SL'), loss);
  await expect(loss).toHaveValue('90000');
  await loss.fill('89000');
  await desk.inDialog('Confirm').click();
  await desk.hears('TP/SL updated');
  const stops = world.orders('open').filter(({ triggerPx }) => triggerPx);
  expect(stops).toMatchObject([{ triggerPx: '89000', origSz: '0.00103' }]);
});

test('a stop beyond liquidation is asked about before the old one goes', async ({
  desk,
  world,
}) => {
  const prices = () => world.triggers('SOL').map(({ px }) => px);
  const set = async (px: string) => {
    await desk.box('SL Trigger').fill(px);
    await desk.inDialog('Confirm').last().click();
  };
  await desk.onCard('SOLUSDC', 'TP/SL').click();
  await set('180');
  await expect.poll(prices).toEqual([180]);
  await desk.onCard('SOLUSDC', 'TP/SL').click();
  await set('150');
  await desk.inDialog('Cancel').click();
  expect(prices()).toEqual([180]);
  await set('150');
  await desk.inDialog('Arm anyway').click();
  await expect.poll(prices).toEqual([150]);
});

for (const [tab, button, action] of [
  ['Trade', 'Close', 'order'],
  ['Assets', 'Close', 'order'],
  ['Assets', 'Leverage', 'updateLeverage'],
] as const) {
  test(`"${button}" on the ${tab} tab goes on while the backend lists no position`, async ({
    desk,
    page,
    world,
  }) => {
    // They would keep the leverage as it is.
    for (const { coin, oid } of world.orders('open')) world.cancel(coin, oid);
    // What the backend never listed would stand there by the venue's word alone.
    await expect(async () => {
      const answer = page.waitForResponse(/\/v1\/positions$/, { timeout: 5_000 });
      world.trade('ETH', '0.1'); // has the lists read again
      expect(await (await answer).json()).not.toEqual([]);
    }).toPass();
    await desk.tab(tab).click();
    await desk.follow(desk.onCard('BTCUSDC', button), desk.inDialog('Confirm'));
    if (button === 'Leverage') await desk.inDialog('+').click();
    const none = { '/v1/positions': [], '/v1/portfolio': { withdrawable: '0', positions: [] } };
    for (const [match, body] of Object.entries(none)) {
      world.fail({ on: 'backend', match, reply: { status: 200, body }, times: 0 });
    }
    // The tab that is out of sight may keep its own.
    const card = page
      .getByRole('group', { name: 'BTCUSDC', includeHidden: true })
      .filter({ visible: true });
    world.trade('ETH', '0.1');
    await expect(card).toHaveCount(0);
    await desk.inDialog('Confirm').click();
    await expect.poll(() => world.posts(action)).toHaveLength(1);
  });
}

test('a part is closed, at market or at a price, and a rest is never called closed', async ({
  desk,
  world,
}) => {
  world.hold('BTC', '0.05');
  await expect(desk.onCard('BTCUSDC', 'Close')).toBeEnabled();
  const dialog = desk.page.getByRole('dialog');
  const open = () => desk.onCard('BTCUSDC', 'Close').click();
  await open();
  await expect(dialog.getByText('0.05 BTC')).toBeVisible();
  await dialog.getByRole('textbox', { name: 'Amount' }).fill('0.02');
  await desk.inDialog('Confirm').click();
  await desk.hears('Position reduced by 40%');

  const closeAt = async (answer: RegExp) => {
    await open();
    await dialog.getByRole('radio', { name: 'Limit' }).click();
    await dialog.getByRole('textbox', { name: 'Price' }).fill(world.away(-2));
    await dialog.getByRole('textbox', { name: 'Amount' }).fill('0.01');
    await desk.inDialog('Confirm').click();
    await desk.inDialog(answer).click();
  };
  await closeAt(/^Rest at/);
  await desk.hears('Reduce-only limit order placed');
  await closeAt(/^Execute now/);
  await desk.hears(/^Position reduced by (33|50)%/);

  // What rests of it would go on closing the next one.
  for (const { coin, oid } of world.orders('open')) if (coin === 'BTC') world.cancel(coin, oid);
  world.hold('BTC', '1');
  world.setMarket('BTC', { depth: 0.01 });
  await open();
  await expect(dialog.getByText('1 BTC', { exact: true })).toBeVisible();
  await desk.inDialog('Confirm').click();
  await expect.poll(() => desk.told.filter((text) => text.includes('reduced')).length).toBe(3);
  expect(desk.told).not.toContain('Position closed');
});

test('the profit of a position adds up to its trades', async ({ desk, page, world }) => {
  world.move(world.away(5));
  await desk.onCard('BTCUSDC', 'Close').click();
  const dialog = page.getByRole('dialog');
  await dialog.getByRole('textbox', { name: 'Amount' }).fill('0.01');
  await desk.inDialog('Confirm').click();
  await desk.hears(/^Position reduced by/);
  await desk.button('PNL details BTCUSDC').click();

  // Those before belong to positions that are gone.
  const all = world.trades('BTC');
  const opening = all.findLastIndex(({ startPosition }) => Number(startPosition) === 0);
  const trades = all.slice(opening);
  const total = (figure: (trade: (typeof trades)[number]) => string | undefined) =>
    trades.reduce((sum, trade) => sum + Number(figure(trade) ?? 0), 0);
  const realized = total(({ closedPnl }) => closedPnl);
  expect(realized).toBeGreaterThan(1);
  await expect(dialog.getByText(`+$${realized.toFixed(2)}`)).toBeVisible();
  const builder = total(({ builderFee }) => builderFee);
  await expect(dialog.getByText(`−$${builder.toFixed(2)}`)).toBeVisible();
  const rest = total(({ fee }) => fee) - builder;
  await expect(dialog.getByText(`−$${rest.toFixed(2)}`)).toBeVisible();
});

test('margin is added once, also when the answer is lost', async ({ desk, world }) => {
  // By their nonces: a browser itself repeats a request whose connection broke.
  const posts = () => new Set(world.posts('updateIsolatedMargin').map(({ nonce }) => nonce)).size;
  const add = async () => {
    await desk.page.getByRole('dialog').getByRole('textbox', { name: 'Amount' }).fill('50');
    await desk.inDialog('Confirm').click();
  };
  const liquidation = async () => {
    const card = await desk.page.getByRole('group', { name: 'SOLUSDC' }).innerText();
    return Number(/Liq\. Price \(USDC\)\s+([\d.]+)/.exec(card)?.[1]);
  };
  const before = await liquidation();
  await desk.onCard('SOLUSDC', 'Adjust Margin').click();
  await add();
  await desk.hears('Margin added');
  await expect.poll(liquidation).toBeLessThan(before - 1);
  expect(posts()).toBe(1);

  world.fail({ match: 'updateIsolatedMargin', reply: 'close' });
  await desk.onCard('SOLUSDC', 'Adjust Margin').click();
  await add();
  await expect(desk.page.getByText(/may or may not have applied/)).toBeVisible();
  await add();
  await expect(desk.page.getByText(/still being verified|expired at the venue/)).toBeVisible();
  expect(posts()).toBe(2);
});

test('the card that is saved leads to the link of its user', async ({ desk, page }) => {
  await desk.onCard('BTCUSDC', 'Share PNL card').click();
  await expect(page.getByText(/^Referral Code/).first()).toBeVisible();
  await page.getByRole('radio', { name: 'PNL & ROI' }).click();
  const download = page.waitForEvent('download');
  await desk.inDialog('Save').click();
  expect(await readCodes(await download)).toEqual([expect.stringMatching(/^http.*\/\w+/)]);
});

test('a stop that was lost with the end of the app is told at the next start', async ({
  desk,
  page,
  world,
}) => {
  const set = async (px: string) => {
    await desk.onCard('BTCUSDC', 'TP/SL').click();
    await desk.box('SL Trigger').fill(px);
    await desk.inDialog('Confirm').click();
  };
  await set('90000');
  await expect.poll(() => world.triggers('BTC')).toHaveLength(1);
  world.fail({ on: 'backend', match: { symbol: 'BTC' }, execute: false, reply: 'hang', times: 0 });
  await set('91000');
  await expect.poll(() => world.triggers('BTC')).toEqual([]);

  await openAgain(page);
  await expect(
    page.getByText(/^Your BTC position is without its Stop Loss at 90000/),
  ).toBeVisible();
  await desk.inDialog('OK').click();
});

test('a stop that was refused beside its order is told again at the next start, until it is read', async ({
  desk,
  page,
  world,
}) => {
  await page.route('**/exchange', async (route) => {
    const response = await route.fetch();
    const answer = await response.json();
    const statuses = answer.response.data?.statuses;
    if (statuses) statuses[1] = { error: 'Too many stops.' };
    await route.fulfill({ response, json: answer });
  });
  await desk.box('Amount').fill('100');
  await desk.check('TP/SL').click();
  await desk.box('SL Trigger').fill('90000');
  await desk.button('Buy/Long').click();
  await expect(page.getByText('Order placed — TP/SL failed')).toBeVisible();
  world.cancel('BTC', world.triggers('BTC')[0]!.oid);

  await openAgain(page);
  await expect(page.getByText(/^Your BTC position is without its Stop Loss/)).toBeVisible();
  await desk.inDialog('OK').click();
  const kept = () => page.evaluate(() => Object.keys(localStorage).join());
  await expect.poll(kept).not.toContain('replacedStop');
});

/** The app was closed for a minute. */
async function openAgain(page: Page) {
  await page.evaluate(() => {
    for (const key of Object.keys(localStorage).filter((name) => name.includes('replacedStop'))) {
      const stop = JSON.parse(localStorage.getItem(key)!) as { at: number };
      localStorage.setItem(key, JSON.stringify({ ...stop, at: stop.at - 60_000 }));
    }
  });
  await page.reload();
}
