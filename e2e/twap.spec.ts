import { expect, test, type Desk } from './desk';

/** A browser may by itself repeat a request that was not answered at all. */
const LOST = { reply: { status: 502 } };

/** Confirms a TWAP of half an hour for the market on screen. */
async function buy(desk: Desk, usdc: string) {
  await desk.chooseType('Market', 'TWAP');
  await desk.box('Amount').fill(usdc);
  await desk.button('30m').click();
  await desk.button('Buy/Long').click();
  await desk.button('Confirm Buy').click();
}

test('a large order is bought in slices, watched and ended', async ({ desk, page, world }) => {
  world.setTwapMinute(2000);
  await desk.button('TWAP (0)').click();
  await desk.button('Create TWAP Orders').click();
  await desk.box('Amount').fill('500');
  await desk.button('30m').click();
  await desk.button('Buy/Long').click();
  await expect(page.getByText(/^50\d\.\d\d USDC$/)).toBeVisible();
  await expect(page.getByText(/^0\.00\d+ BTC$/)).toBeVisible();
  await desk.button('Confirm Buy').click();
  await desk.hears(/^TWAP started: Buy 0\.00\d+ BTC over 30 min$/);
  await expect(desk.box('Amount')).toHaveValue('');
  await expect(desk.button('TWAP (1)')).toBeVisible();
  await expect(desk.button('Positions (1)')).toBeVisible();
  await expect(page.getByText(/^[1-9]\d?%$/)).toBeVisible();

  await desk.ofEach('View').click();
  await page.reload();
  await desk.button('Trades').click();
  await expect(page.getByText(/^0\.00\d+ USDC$/).first()).toBeVisible();
  await desk.button('Back').click();
  await desk.button('TWAP (1)').click();

  world.setAccount({ dropAgents: true });
  await desk.ofEach('End').click();
  await desk.inDialog('End').click();
  await desk.hears('TWAP ended');
  await expect(desk.button('TWAP (0)')).toBeVisible();
  await expect(page.getByText('Ended', { exact: true })).toBeVisible();
  await expect(desk.button('Positions (1)')).toBeVisible();
  expect(world.twaps()).toEqual([]);
});

test('a TWAP on a builder dex has its margin before its first slice', async ({
  desk,
  page,
  world,
}) => {
  await page.goto('/qfutures?symbol=xyz:TSLA');
  await buy(desk, '400');
  await desk.hears(/^TWAP started: Buy [\d.]+ TSLA/);
  await expect(desk.button('Positions (1)')).toBeVisible();
  expect(world.twaps()).toHaveLength(1);
});

test('a TWAP whose answer was lost is found, and does not invite to a second one', async ({
  desk,
  world,
}) => {
  world.fail({ match: 'twapOrder', ...LOST });
  await buy(desk, '500');
  await desk.hears('Checking your order… The TWAP tab will show it.');
  await expect(desk.button('TWAP (1)')).toBeVisible();
  await expect(desk.box('Amount')).toHaveValue('');
  await expect(desk.button('Buy/Long')).toBeEnabled();
  expect(world.twaps()).toHaveLength(1);

  await desk.button('TWAP (1)').click();
  world.fail({ match: 'twapCancel', execute: false, ...LOST });
  await desk.ofEach('End').click();
  await desk.inDialog('End').click();
  await expect(desk.ofEach('Checking…')).toBeDisabled();
  await expect(desk.ofEach('End')).toBeEnabled();
  expect(world.posts('twapCancel')).toHaveLength(1);
});

test('a TWAP that may still arrive holds its market until it has expired', async ({
  desk,
  page,
  world,
}) => {
  await page.clock.install();
  await page.goto('/qfutures');
  world.fail({ match: 'twapOrder', execute: false, ...LOST });
  await buy(desk, '500');
  await expect(desk.button('Checking…')).toHaveCount(2);
  await expect(desk.button('Checking…').first()).toBeDisabled();
  await page.clock.fastForward(112_000);
  await expect(desk.button('Buy/Long')).toBeEnabled();
  await expect(desk.box('Amount')).toHaveValue('500');
  expect(world.posts('twapOrder')).toHaveLength(1);
});

test('a TWAP can be ended while the list of the running ones is silent', async ({
  desk,
  page,
  world,
}) => {
  await buy(desk, '500');
  await desk.hears(/^TWAP started/);
  world.fail({ on: 'stream', match: 'twapStates', reply: 'hang', times: 0 });
  await page.reload();
  await desk.button('TWAP (—)').click();
  await expect(desk.button('TWAP (1)')).toBeVisible();
  await desk.ofEach('End').click();
  await desk.inDialog('End').click();
  await desk.hears('TWAP ended');
  expect(world.twaps()).toEqual([]);
});
