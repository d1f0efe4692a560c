import { expect, test as base } from './desk';

/** At the Earn page, with 1,000 USDC in Perps. */
const test = base.extend<{ openEarn: () => Promise<void> }>({
  openEarn: [
    async ({ desk, openApp, page, sandbox }, provide) => {
      sandbox.world.flags.earnEnabled = true;
      const open = async () => {
        await openApp('/qelearn');
        await expect(desk.button('USDC Flexible')).toContainText('4.85%');
      };
      await open();
      await provide(open);
      await expect(page.getByText('nothing was sent')).toHaveCount(0);
    },
    { auto: true },
  ],
});

test('USDC is lent from Perps, counts as before, and comes back there', async ({
  desk,
  page,
  world,
}) => {
  await desk.lend('100');
  await expect(page.getByTestId('earn-flow')).toContainText('100.00 USDC');
  await desk.hears('Subscribed 100.00 USDC to Flexible.');
  await desk.button('Back').click();
  await desk.button('Back').click();
  await expect(page.getByTestId('account-total')).toContainText('1,000.00');
  await expect(page.getByTestId('today-pnl')).toContainText(/\b0\.00 USDC/);
  await expect(page.getByText('100.00', { exact: true })).toBeVisible();
  await desk.tab('Trade').click();
  await desk.button('100.00 USDC in Earn').click();

  world.setAccount({ spot: { USDC: '30' } });
  await desk.takeBack('40');
  await desk.hears('Redeemed 40.00 USDC — returning to Perps.');
  await expect.poll(() => world.transfers()).toEqual(['-100', '40']);
  await desk.button('Back').click();
  await desk.takeBack('all');
  await desk.hears('Redeemed your Flexible balance — returning to Perps.');
  await expect.poll(() => world.transfers()).toHaveLength(3);
  const { spot, lent } = world.idleUsdc();
  expect([spot.toFixed(3), lent]).toEqual(['30.000', 0]);
});

test('USDC whose answer is lost is lent once, and told', async ({ desk, page, world }) => {
  world.fail({ match: 'borrowLend', reply: 'close' });
  world.fail({ on: 'effect', match: 'ledger', delayMs: 3000, times: 0 });
  await desk.lend('100');
  await expect(page.getByText('Subscribing…')).toBeVisible();
  await expect(page.getByTestId('earn-flow')).toContainText('100.00 USDC');
  await desk.hears('Subscribed 100.00 USDC to Flexible.');
  // A browser repeats a request whose connection broke; the venue takes it once.
  expect(new Set(world.posts('borrowLend').map(({ nonce }) => nonce)).size).toBe(1);
  expect(Math.round(world.idleUsdc().lent)).toBe(100);
});

test('a request that was lost holds the next one until it has expired at the venue', async ({
  desk,
  page,
  world,
  openEarn,
}) => {
  await page.clock.install();
  world.fail({ match: 'borrowLend', execute: false, reply: { status: 502 } });
  await desk.lend('100');
  await expect.poll(() => world.posts('borrowLend')).toHaveLength(1);
  await page.clock.fastForward(20_000);
  const latest = page.getByTestId('earn-progress');
  await expect(latest).toContainText("The venue didn't confirm this Earn action");
  await expect(latest).not.toContainText("Didn't go through");

  await openEarn();
  await desk.lend('100');
  await expect(latest).toContainText('Checking…');
  await page.clock.fastForward(2000);
  await expect(latest).toContainText('An earlier Earn action is still unconfirmed');
  expect(world.posts('borrowLend')).toHaveLength(1);

  world.shiftDates(180_000);
  await desk.button('Back').click();
  await desk.lend('100');
  await desk.hears('Subscribed 100.00 USDC to Flexible.');
  expect(Math.round(world.idleUsdc().lent)).toBe(100);
});

test('what is lent is still there when Earn is switched off, and comes back whole', async ({
  desk,
  openApp,
  page,
  sandbox,
  world,
}) => {
  sandbox.world.flags.earnEnabled = false;
  world.setAccount({ earn: { basis: '100', value: '100.509' } });
  const unknown = { yesterday: null, history: null };
  world.fail({ on: 'backend', match: '/v1/me/earn/summary', reply: { patch: unknown }, times: 0 });
  await openApp('/qassets');
  await expect(page.getByTestId('account-total')).toContainText('1,100.5');
  await desk.button('Earn').click();
  await desk.button('USDC Flexible').click();
  await expect(desk.inDialog('Subscribe')).toHaveCount(0);
  await desk.inDialog('Max').click();
  await expect(desk.box('Amount')).toHaveValue('100.5');
  await desk.inDialog('Redeem').last().click();
  await desk.hears('Redeemed your Flexible balance — returning to Perps.');
  await expect.poll(() => world.transfers()).toHaveLength(1);
  expect(world.idleUsdc().lent).toBe(0);
});

test('after a restart in a busy minute the total is there', async ({ openApp, page, world }) => {
  world.setAccount({ earn: { basis: '100', value: '100' }, spot: { HYPE: '1' } });
  await page.addInitScript(() => {
    const spent = JSON.stringify([{ at: Date.now(), weight: 700 }]);
    localStorage.setItem('vorlo.venueSpentWeight.v1', spent);
  });
  await openApp('/qassets');
  // 1,000 in Perps, 100 lent, and a HYPE of about 25.
  await expect(page.getByTestId('account-total')).toContainText(/^1,12\d\./);
});

test('an account of a kind that is newer than the app takes all back, and moves it to Perps', async ({
  desk,
  openApp,
  world,
}) => {
  await desk.lend('100');
  await desk.hears('Subscribed 100.00 USDC to Flexible.');
  const reply = { status: 200, body: '"dexAbstraction"' };
  world.fail({ match: 'userAbstraction', reply, times: 0 });
  await openApp('/qelearn');
  await desk.takeBack('all');
  await desk.hears('Redeemed your Flexible balance.');
  await openApp('/qassets');
  await desk.button('Transfer').first().click();
  await desk.button('Max').click();
  await desk.button('Confirm').click();
  // Some interest may have come.
  await expect.poll(() => world.transfers().map((usdc) => Math.round(+usdc))).toEqual([-100, 100]);
});
