import { expect, test } from './desk';
import { asTimePasses } from './fixtures';

test('the tab opens where it was left, and only on markets that exist', async ({
  desk,
  page,
  world,
}) => {
  await expect(desk.heading('BTCUSDC')).toBeVisible();
  await expect(desk.button('Market')).toBeVisible();
  await expect(page.getByText(/^0[01]:\d\d:\d\d$/)).toBeVisible();
  world.move('90050');
  await expect(desk.button(/^900\d\d$/).first()).toBeVisible();

  await page.goto('/qfutures?symbol=ETH');
  await expect(desk.heading('ETHUSDC')).toBeVisible();
  await page.goto('/');
  await expect(page.locator('[role=heading]', { hasText: 'ETHUSDC' })).toBeAttached();
  await desk.tab('Trade').click();
  await expect(desk.heading('ETHUSDC')).toBeVisible();

  await page.goto('/qfutures?symbol=NOPE');
  await desk.hears("NOPEUSDC isn't available in the app right now.");
});

test('a market order with stops becomes a position that moves with the price', async ({
  desk,
  page,
  world,
}) => {
  await desk.box('Amount').fill('100');
  await desk.check('TP/SL').click();
  await desk.box('TP Trigger').fill(world.away(10));
  await desk.box('SL Trigger').fill(world.away(-10));
  await desk.button('Buy/Long').click();
  await desk.hears(/^Filled Buy [\d.]+ BTC @ /);
  await expect(desk.button('Positions (1)')).toBeVisible();
  await expect(page.getByText('Cross 20X')).toBeVisible();
  world.move(world.away(5));
  await expect(page.getByText(/^\+\$[45]\.\d\d$/)).toBeVisible();
  world.move(world.away(-9));
  await expect(page.getByText(/^−\$[45]\.\d\d$/)).toBeVisible();

  await desk.button('Open Orders (2)').click();
  await desk.button('Conditional (2)').click();
  await expect(page.getByText('Take Profit Market /')).toBeVisible();
  await expect(page.getByText('Stop Market /')).toBeVisible();
});

test('a stop that the venue would refuse holds its order back', async ({ desk, world }) => {
  await desk.box('Amount').fill('100');
  await desk.check('TP/SL').click();
  await desk.box('SL Trigger').fill('90');
  await desk.button('Buy/Long').click();
  await desk.hears(/closer to the mark/);
  expect(world.posts('order')).toEqual([]);
});

test('a price tapped in the book is the limit, and the order rests until it is met', async ({
  desk,
  world,
}) => {
  await desk
    .button(/^\d{5}$/)
    .last()
    .click();
  await expect(desk.box('Price (USDC)')).toHaveValue(/^\d{5}$/);
  await desk.box('Price (USDC)').fill(world.away(-5));
  await desk.box('Amount').fill('50');
  await desk.button('Buy/Long').click();
  await desk.hears(/^Resting Buy /);
  await desk.button('Open Orders (1)').click();
  await expect(desk.button('Basic (1)')).toBeVisible();
  await expect(desk.button('Positions (0)')).toBeVisible();
  world.move(world.away(-6));
  await expect(desk.button('Open Orders (0)')).toBeVisible();
  await expect(desk.button('Positions (1)')).toBeVisible();
});

test('a limit beyond the market asks what is meant', async ({ desk, world }) => {
  // When the price has just moved, the first post-only order is refused and placed once more.
  const taken = () => world.orders().filter(({ status }) => status !== 'badAloPxRejected');
  // A tap while the page still moves, or right after an answer, does nothing.
  const buyUntilAsked = () => desk.follow(desk.button('Buy/Long'), desk.inDialog('Cancel'));
  await desk.chooseType('Market', 'Limit');
  await desk.box('Price (USDC)').fill(world.away(2));
  await desk.box('Amount').fill('50');
  await buyUntilAsked();
  await desk.inDialog('Cancel').click();
  await expect(desk.button('Buy/Long')).toBeEnabled();
  expect(world.orders()).toEqual([]);

  await buyUntilAsked();
  await desk.inDialog(/^Rest at \d+$/).click();
  await desk.hears(/^Resting Buy /);
  expect(taken()).toMatchObject([{ tif: 'Alo' }]);

  await desk.box('Amount').fill('50');
  await buyUntilAsked();
  await desk.inDialog('Execute now').click();
  await desk.hears(/^Filled Buy /);
  expect(taken()).toMatchObject([{ tif: 'Ioc', status: 'filled' }, { tif: 'Alo' }]);
});

test('a conditional order waits for the mark price', async ({ desk, page, world }) => {
  await desk.chooseType('Market', 'Conditional');
  await desk.choose('Execution Limit', 'Market');
  await desk.box('Stop (USDC)').fill(world.away(3));
  await desk.box('Amount').fill('50');
  await desk.button('Buy/Long').click();
  await desk.hears(/^Conditional armed: Buy /);
  await desk.button('Open Orders (1)').click();
  await desk.button('Conditional (1)').click();
  await expect(page.getByText(/^Price above \d+$/)).toBeVisible();
  world.move(world.away(4));
  await expect(desk.button('Positions (1)')).toBeVisible();
  await expect(desk.button('Open Orders (0)')).toBeVisible();
});

test.describe('with positions and orders in three markets', () => {
  test.use({ email: 'trader@example.org' });

  test('orders are cancelled: one, those of the market on screen, all', async ({ desk, world }) => {
    const open = () => world.orders('open').map(({ coin }) => coin);
    await desk.button('Open Orders (3)').click();
    await desk.ofEach('Cancel').first().click();
    await expect(desk.button('Basic (2)')).toBeVisible();
    expect(open()).toHaveLength(2);

    await desk.check('Hide Other Symbols').click();
    await desk.button('Cancel All').click();
    await desk.inDialog('Cancel All').click();
    await expect(desk.button('Basic (0)')).toBeVisible();
    expect(open()).toEqual([expect.not.stringMatching('BTC')]);

    await desk.check('Hide Other Symbols').click();
    await desk.button('Cancel All').click();
    await desk.inDialog('Cancel All').click();
    await expect(desk.button('Open Orders (0)')).toBeVisible();
    expect(open()).toEqual([]);
  });

  test('positions are closed: one, those of the market on screen, all', async ({ desk }) => {
    await desk.ofEach('Close').first().click();
    await desk.inDialog('Confirm').click();
    await desk.hears('Position closed');
    await expect(desk.button('Positions (2)')).toBeVisible();

    // From far below, the ticket and the name of its new market come back into view. A card that has
    // just moved takes no tap.
    await expect(async () => {
      await desk.button('SOLUSDC').click();
      await expect(desk.heading('SOLUSDC')).toBeInViewport({ ratio: 1, timeout: 1000 });
    }).toPass();
    await desk.check('Hide Other Symbols').click();
    await expect(desk.button('Positions (1)')).toBeVisible();
    await desk.button('Close All').click();
    await desk.inDialog('Close All').click();
    await expect(desk.button('Positions (0)')).toBeVisible();
    await desk.check('Hide Other Symbols').click();
    await expect(desk.button('Positions (1)')).toBeVisible();
    await desk.button('Close All').click();
    await desk.inDialog('Close All').click();
    await expect(desk.button('Positions (0)')).toBeVisible();
  });

  test('a dex that does not answer hides nothing of the others', async ({ desk, page, world }) => {
    const reply = { status: 500 };
    world.fail({ match: { dex: 'xyz' }, execute: false, reply, times: 0 });
    await page.reload();
    await desk.tab('Trade').click();
    await expect(desk.button('Positions (—)')).toBeVisible();
    await desk.ofEach('Close').first().click();
    await desk.inDialog('Confirm').click();
    await expect(desk.ofEach('Close')).toHaveCount(2);
    await desk.button('Close All').click();
    await desk.hears('Updating your positions. Try again in a moment.');

    await desk.button(/^Open Orders/).click();
    await desk.ofEach('Cancel').first().click();
    await expect(desk.ofEach('Cancel')).toHaveCount(2);
    await desk.button('Cancel All').click();
    await desk.hears('Updating your orders. Try again in a moment.');
  });

  test('without the backend the venue shows what is open, and how to get out', async ({
    desk,
    world,
  }) => {
    await expect(desk.button('Positions (3)')).toBeVisible();
    await expect.poll(world.keys).toHaveLength(1);
    world.fail({ on: 'backend', execute: false, reply: { status: 503 }, times: 0 });
    await desk.ofEach('Close').first().click();
    await desk.inDialog('Confirm').click();
    await expect(desk.button('Positions (2)')).toBeVisible();
    await desk.button(/^Open Orders/).click();
    await desk.ofEach('Cancel').first().click();
    await expect(desk.ofEach('Cancel')).toHaveCount(2);
  });
});

test('a lost change of leverage holds its market for ten seconds', async ({
  desk,
  page,
  world,
}) => {
  const chip = (leverage: string) => desk.button(`Leverage ${leverage}`);
  await desk.box('Amount').fill('100');
  await desk.button('Buy/Long').click();
  await desk.hears(/^Filled/);
  await expect(page.getByText('Cross 20X')).toBeVisible();

  await chip('20x').click();
  await desk.button('−').click();
  await desk.button('Confirm').click();
  await expect(chip('19x')).toBeVisible();
  await expect(page.getByText('Cross 19X')).toBeVisible();

  world.fail({ match: 'updateLeverage', execute: false, reply: { status: 502 } });
  await chip('19x').click();
  await desk.button('+').click();
  await desk.button('Confirm').click();
  await expect(page.getByText(/New orders on this pair are paused/)).toBeVisible();
  await desk.inDialog('OK').click();
  await expect(page.getByText('One moment…')).toBeVisible();
  await expect(desk.button('Buy/Long')).toBeDisabled();

  await page.clock.install();
  await page.reload();
  await expect(page.getByText('One moment…')).toBeVisible();
  await expect(desk.button('Buy/Long')).toBeDisabled();
  await page.clock.fastForward(10_000);
  await expect(desk.button('Buy/Long')).toBeEnabled();
  await expect(chip('19x')).toBeVisible();
});

test('an order whose answer is lost is never placed twice', async ({ desk, world }) => {
  const lose = () => world.fail({ match: 'order', reply: { status: 502 } });
  await desk.box('Amount').fill('50');
  lose();
  await desk.button('Buy/Long').click();
  await desk.hears(/^Filled Buy /);
  expect(world.orders()).toHaveLength(1);

  const status = { match: 'orderStatus', execute: false, reply: { status: 503 } };
  const silence = world.fail({ ...status, times: 0 });
  await desk.box('Amount').fill('60');
  lose();
  await desk.button('Buy/Long').click();
  await desk.hears(/^This order may have gone through/);
  const check = desk.button('Checking your order… Check');
  await expect(check).toBeVisible();
  await expect(desk.box('Amount')).toHaveValue('60');
  world.end(silence);
  await check.click();
  await desk.hears('Your earlier order was filled.');
  await expect(desk.box('Amount')).toHaveValue('');
  expect(world.orders()).toHaveLength(2);
});

test('margin that an order on a stock market did not take is soon back behind the others', async ({
  desk,
  page,
  world,
}) => {
  await page.clock.install();
  world.setAccount({ perp: { '': '3000' } });
  world.hold('BTC', '0.1', { leverage: 20 });
  world.hold('xyz:TSLA', '0.1');
  world.setMarket('xyz:TSLA', { depth: 0.001 });
  await page.goto('/qfutures?symbol=xyz:TSLA');
  await desk.box('Amount').fill('15000');
  await desk.button('Buy/Long').click();
  await desk.hears(/^Partly filled/);
  const moved = () =>
    world.posts('sendAsset').map(({ action }) => ('amount' in action ? Number(action.amount) : 0));
  expect(moved()).toEqual([expect.closeTo(1530, -2)]);
  await asTimePasses(page, async () => expect(moved()).toHaveLength(2));
  expect(moved()[1]).toBeGreaterThan(moved()[0]! - 50);
});
