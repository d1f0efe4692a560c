import { expect, test } from './desk';

const TOTAL = 'account-total';

test('Home leads to the list that it shows, whatever was left open there', async ({
  desk,
  page,
}) => {
  const selected = (name: string) =>
    expect(desk.button(name)).toHaveAttribute('aria-selected', 'true');
  await desk.tab('Home').click();
  await selected('Hot');
  await expect(desk.button('BTC/USDC').first()).toBeVisible();
  await desk.swipe(-300);
  await selected('Gainers');
  const strip = page.getByRole('tabpanel', { name: 'Gainers' });
  const sorted = desk.button('Sort: 24h chg%');
  await desk.follow(strip.getByRole('button', { name: 'View More' }), sorted);
  await selected('Sort: 24h chg%');
  await selected('All');

  await page.getByRole('searchbox').fill('sol');
  await desk.button('Spot').click();
  await desk.tab('Home').click();
  await desk.follow(strip.getByRole('button', { name: 'View More' }), sorted);
  await selected('Perps');
  await selected('Sort: 24h chg%');
  await expect(page.getByRole('searchbox')).toHaveValue('');

  await desk.tab('Home').click();
  await desk.button('Spot').click();
  await desk.button('Losers').click();
  await desk.follow(desk.button('View More'), page.getByRole('searchbox'));
  await selected('Spot');
  await selected('Losers');
});

test('what the account is worth moves with the market, and can be hidden for good', async ({
  desk,
  page,
  world,
}) => {
  world.hold('BTC', '0.02');
  await desk.tab('Home').click();
  await expect(page.getByTestId(TOTAL)).toHaveText(/^1,00|^99/);
  world.move(world.away(10));
  await expect(page.getByTestId(TOTAL)).toHaveText(/^1,1|^1,2/);
  await page.getByRole('switch', { name: 'Est. Total Value (USDC)' }).click();
  await expect(page.getByTestId(TOTAL)).toHaveText('******');
  await page.reload();
  await expect(page.getByTestId(TOTAL)).toHaveText('******');
});

test.describe('in a clock that runs ahead', () => {
  // What has been connecting for seconds of that clock is given up.
  test.use({ complaint: /^WebSocket connection to / });

  test('the total is what dexes, positions and coins add up to, and money from outside joins it', async ({
    desk,
    page,
    world,
  }) => {
    world.setAccount({ perp: { xyz: '300' }, spot: { USDC: '50', HYPE: '4' } });
    world.hold('BTC', '-0.02');
    world.hold('xyz:TSLA', '1', { leverage: 5 });
    await page.clock.install();
    await page.reload();
    await desk.tab('Home').click();
    const shown = async () =>
      Number((await page.getByTestId(TOTAL).textContent())!.replaceAll(',', ''));
    // Prices move on between the two looks.
    const difference = async () => Math.abs((await shown()) - world.worth());
    await expect.poll(difference).toBeLessThan(1);
    expect(await shown()).toBeGreaterThan(1400);
    world.deposit('500');
    await page.clock.fastForward(10_000); // no event tells of it
    await expect.poll(shown).toBeGreaterThan(1900);
    await expect.poll(difference).toBeLessThan(1);
  });
});

test('money that is too little to be booked is told, with what is missing', async ({
  desk,
  page,
  world,
}) => {
  world.arrive('2');
  await desk.tab('Home').click();
  await desk.button(/2\.00 USDC received · 3\.00 more to reach the 5 USDC minimum/).click();
  await page.waitForURL('**/qdeposit-history');
});

test('with the backend gone the total is live, and one tap brings back the rest', async ({
  desk,
  page,
  world,
}) => {
  await desk.tab('Home').click();
  await expect(desk.button('Spot')).toBeVisible();
  const fault = world.fail({ on: 'backend', reply: 'close', times: 0 });
  await page.reload();
  await expect(desk.button('Tap to reload')).toHaveCount(1, { timeout: 40_000 });
  await expect(page.getByTestId(TOTAL)).toHaveText('1,000.00');
  world.end(fault);
  await desk.button('Tap to reload').click();
  await expect(desk.button('ETH/USDC').first()).toBeVisible();
  await expect(desk.button('Spot')).toBeVisible();
});
