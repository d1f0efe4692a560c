import { expect, test, type Desk } from './desk';
import { asTimePasses } from './fixtures';
import type { TestWorld } from './world';

const FRIEND = '0x1f9840a85d5aF5bf1D1762F925BDADdC4201F984';

test.use({ email: 'trader-withdraws@example.org' });

async function chooseNetwork({ follow, button, box }: Desk, from: string, name: string) {
  await follow(button(from), button(name));
  await follow(button(name), box('Address'));
}

/** How often the venue was asked for this. */
const asked = (world: TestWorld, type: string) =>
  world.requests('/info').filter(({ body }) => (body as { type: string }).type === type).length;

/** How often its account was read. The sweep looks at those on stock markets in its own time. */
const accountReads = (world: TestWorld) =>
  world.requests('/info').filter(({ body }) => {
    const { type, dex } = body as { type: string; dex?: string };
    return type === 'clearinghouseState' && !dex;
  }).length;

/** Again where it came too soon: a page opens only some time after the last one. */
const open = ({ button, page }: Desk, name: string | RegExp, address: string) =>
  expect(async () => {
    if (await button(name).isVisible()) await button(name).click({ timeout: 1_000 });
    await page.waitForURL(address, { timeout: 1_000 });
  }).toPass();

test('from the address to its arrival', async ({ desk, openApp, world }) => {
  const { page } = desk;
  await page.clock.install();
  await openApp('/qwithdraw');
  await desk.box('Address').pressSequentially(FRIEND);
  await expect(page.getByText('Please select a network.')).toBeVisible();
  await expect(desk.button('Next')).toBeDisabled();
  await chooseNetwork(desk, 'Select Network', 'Arbitrum One');
  await desk.button('Next').click();
  await desk.button('Max').click();
  const most = Number(await desk.box('Amount').inputValue());
  const place = await desk.button('Max').boundingBox();
  await desk.box('Amount').fill('5');
  expect(await desk.button('Max').boundingBox(), 'it stays under the thumb').toEqual(place);
  await desk.box('Amount').fill('40,5');
  expect(most).toBeGreaterThan(40.5);
  await expect(page.getByText('39.50 USDC')).toBeVisible();
  const reads = accountReads(world);
  await open(desk, 'Withdraw', `**/qwithdraw-confirm?dest=${FRIEND}&amount=40.5&network=arbitrum`);
  await expect(desk.heading('Receive 39.50 USDC')).toBeVisible();
  expect(accountReads(world), 'both pages share one account').toBe(reads);

  await desk.slide();
  await desk.inDialog('Continue').click();
  await desk.inDialog('Unlock').click();
  await expect(page.getByRole('status')).toContainText('Processing');
  await expect
    .poll(() => world.withdrawals().booked.at(-1))
    .toMatchObject({ amountUsdc: '40.5', state: 'submitted' });
  world.landWithdrawals();
  await page.clock.fastForward(15_000);
  await expect(page.getByRole('status')).toContainText('Completed');
  await desk.button('Back').click();
  await page.waitForURL('**/qwithdraw-history');
});

test('a withdrawal never changes its network by itself', async ({
  desk,
  openApp,
  sandbox,
  world,
}) => {
  const { page } = desk;
  await page.clock.install();
  await openApp('/qwithdraw');
  await chooseNetwork(desk, 'Select Network', 'Hyperliquid');
  await desk.box('Address').pressSequentially(FRIEND);
  await desk.button('Next').click();
  await desk.box('Amount').fill('25');
  await expect(desk.button('Withdraw')).toBeEnabled();
  expect(asked(world, 'preTransferCheck')).toBe(1);

  // Another withdraw page comes and goes with another destination.
  await open(desk, 'History', '**/qwithdraw-history');
  await open(desk, /Delayed/, '**/qwithdraw-detail?id=*');
  await expect(page.getByRole('status')).toContainText('Delayed');
  await open(desk, 'Withdraw Again', '**/qwithdraw');
  await expect(desk.button('Arbitrum One')).toBeVisible();
  await expect(desk.box('Address')).not.toHaveValue('');
  sandbox.world.flags = { hlTransfersEnabled: false };
  for (let pages = 3; pages > 0; pages--) await desk.button('Back').click();

  await expect(desk.box('Amount')).toHaveValue('25');
  await expect(page.getByText('Select a network first.')).toBeVisible();
  await expect(desk.button('Withdraw')).toBeDisabled();
  await desk.button('Back').click();
  await expect(desk.box('Address')).toHaveValue(FRIEND);
  await expect(desk.button('Hyperliquid')).toBeVisible();
  await expect(desk.button('Next')).toBeDisabled();

  sandbox.world.flags = {};
  await page.clock.fastForward(25_000);
  await expect(desk.button('Next')).toBeEnabled();
  await desk.button('Next').click();
  await open(desk, 'Withdraw', '**/qwithdraw-confirm?*network=hyperliquid');
});

test('what lies on a stock market comes home once nothing needs it there', async ({
  desk,
  world,
}) => {
  const { page } = desk;
  await page.clock.install();
  await page.goto('/qfutures?symbol=xyz:TSLA');
  await expect(desk.heading('TSLAUSDC')).toBeVisible();
  world.setAccount({ perp: { xyz: '150' } });
  world.hold('xyz:TSLA', '0.1');
  await desk.tab('Assets').click();
  await open(desk, 'Withdraw', '**/qwithdraw');
  await chooseNetwork(desk, 'Select Network', 'Arbitrum One');
  await desk.box('Address').fill(FRIEND);
  await desk.button('Next').click();
  const note = page.getByText('Funds on stock markets return to your USDC balance automatically');
  await expect(note).toBeVisible();
  expect(world.posts('sendAsset')).toEqual([]);

  world.hold('xyz:TSLA', '0');
  await asTimePasses(page, () => expect(note).toBeHidden({ timeout: 1_000 }));
  expect(world.posts('sendAsset')).toMatchObject([{ action: { sourceDex: 'xyz' } }]);
});
