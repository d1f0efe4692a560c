import { expect, test } from './desk';

test.describe('with a month of trades', () => {
  test.use({ email: 'trader@example.org' });

  test('what became of orders, positions and trades', async ({ desk, page, world }) => {
    await desk.button('Trade history').click();
    const orders = page.getByRole('button', { name: /USDC \d{4}-/ });
    await expect(orders).toHaveCount(20);
    await desk.button('Tap to load more').click();
    await expect(orders).toHaveCount(40);

    const stop = world.orders('filled').find(({ tpsl }) => tpsl === 'sl')!;
    const side = stop.side === 'B' ? 'Buy' : 'Sell';
    await desk.button('Conditional').click();
    for (const [filter, choice] of [
      ['Symbol', `${stop.coin}USDC`],
      ['Direction', side],
      ['Status', 'Filled'],
    ] as const) {
      await desk.button(filter).click();
      await page.getByRole('radio', { name: choice, exact: true }).click();
      await expect(page.getByRole('radio')).toHaveCount(0);
    }
    await expect(orders).toHaveCount(1);
    await expect(orders).toContainText(`Stop Market / ${side}`);
    await desk.button('Class').click();
    await page.getByRole('radio', { name: 'Perps', exact: true }).click();
    await expect(desk.button('Symbol')).toBeVisible();
    await expect(desk.button(side)).toBeVisible();

    await desk.button('Position History').click();
    await page.getByRole('button', { name: 'Share PNL card' }).first().click();
    await expect(page.getByRole('dialog')).toContainText(/(Long|Short)/);
  });

  test('one order, from the list and after a reload', async ({ desk, page }) => {
    await desk.button('Trade history').click();
    const latest = page.getByRole('button', { name: /USDC \d{4}-/ }).first();
    await desk.follow(latest, page.getByText('Filled 100%'));
    await expect(desk.button('Copy')).toBeVisible();
    await page.reload();
    await expect(page.getByText('Filled 100%')).toBeVisible();
    await expect(page.getByText('View on explorer').first()).toBeVisible();
  });

  test('what the account has paid and received', async ({ desk, page, world }) => {
    const unreadable = world.fail({
      match: 'userNonFundingLedgerUpdates',
      reply: { patch: { '0': { delta: { type: 'withdraw', fee: null } } } },
      times: 0,
    });
    await desk.tab('Assets').click();
    await desk.button('Balance history').click();
    const rows = page.getByRole('listitem');
    await expect(rows.filter({ hasText: 'Funding Fee' })).not.toHaveCount(0);
    await desk.button('Transfers').click();
    await expect(rows.filter({ hasText: 'Withdraw' }).first()).toContainText('−45.50');
    await expect(rows.filter({ hasText: 'Transfer Out (Spot)' })).toContainText('−200.00');
    await expect(rows.filter({ hasText: 'Transfer Out (Perps)' })).toHaveCount(0);
    await expect(rows.filter({ hasText: 'Transfer In (Perps)' })).toContainText('+200 USDC');

    // Of one row nobody could tell what it was.
    world.end(unreadable);
    await desk.button('Tap to reload').click();
    await expect(desk.button('Tap to reload')).toHaveCount(0);
    await expect(rows.filter({ hasText: 'Deposit' })).not.toHaveCount(0);
  });

  test('with spot switched off nothing of spot is left', async ({ desk, sandbox, openApp }) => {
    await expect(desk.button('Trade history')).toBeVisible();
    sandbox.world.flags.spotEnabled = false;
    await openApp('/qtrades?cls=spot&tab=3');
    await expect(desk.page.getByText('View on explorer').first()).toBeVisible();
    await expect(desk.button('Class')).toHaveCount(0);
    await expect(desk.page.getByText('HYPE/USDC')).toHaveCount(0);
  });
});

test('an order that has just been placed, and one that is not there', async ({
  desk,
  page,
  world,
  openApp,
}) => {
  await desk.button('Trade history').click();
  await expect(page.getByText('No records')).toBeVisible();
  const oid = world.rest('BTC', '0.01', world.away(-5));
  await desk.button('Open Orders (1)').click();
  const row = page.getByRole('button', { name: /^BTCUSDC/ });
  await desk.follow(row, page.getByText(String(oid)));
  await openApp('/qtrade-detail?oid=7');
  await expect(page.getByText('Order not found.')).toBeVisible();
});

test('lists that begin with the newest 2,000 trades say so', async ({ desk, page, world }) => {
  world.trade('ETH', '0.1');
  const [fill] = world.trades('ETH');
  // Their position was opened before them.
  const body = Array.from({ length: 2000 }, (_, tid) => ({ ...fill, startPosition: '5', tid }));
  world.fail({ match: 'userFills', reply: { body }, times: 0 });
  await desk.button('Trade history').click();
  await desk.button('Position History').click();
  await expect(page.getByText('No records')).toBeVisible();
  await expect(page.getByText(/Positions opened before them are not shown/)).toBeVisible();
  await desk.button('Trade History').click();
  await expect(page.getByText('Covers your ~2,000 most recent trades.')).toBeVisible();
});
