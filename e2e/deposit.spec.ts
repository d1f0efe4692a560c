import type { Page } from '@playwright/test';
import { expect, test, type Desk } from './desk';
import { asTimePasses } from './fixtures';

test.use({ email: 'new@example.org' });

const state = (page: Page, text: string) => page.getByText(text, { exact: true });

/** Again where it came too soon: a page opens only some time after the last one. */
const chooseArbitrum = ({ button, page }: Desk) =>
  expect(async () => {
    // On a busy machine the page may open only after this has given up.
    if (await button('Arbitrum One').isVisible()) {
      await button('Arbitrum One').click({ timeout: 1_000 });
    }
    await page.waitForURL('**/qdeposit', { timeout: 1_000 });
  }).toPass();

async function openHistory({ page }: Desk) {
  await page.goto('/qdeposit-history');
  await expect(state(page, 'No records')).toBeVisible();
}

test('five touches bring the address into the clipboard, and the reminder comes once', async ({
  context,
  desk,
  page,
  world,
}) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  await desk.button('Add Funds').first().click();
  await chooseArbitrum(desk);
  await desk.slide();
  await desk.button('Copy address').click();
  await expect(desk.button('Copy address')).toHaveAttribute('aria-selected', 'true');
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe(world.address);

  await desk.button('Back').click();
  await page.waitForURL('**/qdeposit-network?*');
  await chooseArbitrum(desk);
  await expect(desk.button('Copy address')).toBeVisible();
  await page.reload();
  await expect(desk.button('Copy address')).toBeVisible();
  await expect(page.getByText('Deposit Reminder')).toBeHidden();
});

test('whoever cannot pay an order is led out from under it', async ({ desk, page }) => {
  await page.goto('/qelmarket/ETH');
  await desk.button('Long').click();
  await desk.inDialog('Add Funds').click();
  await page.waitForURL('**/qdeposit-network?next=deposit');
  await chooseArbitrum(desk);
  await expect(page.getByText('Deposit Reminder')).toBeVisible();
  await expect(page.getByRole('dialog')).toHaveCount(1);
});

test('money that arrives can be traded without a tap', async ({ desk, page, world }) => {
  await page.clock.install();
  await page.reload();
  await expect(page.getByText('Available funds: 0.00 USDC')).toBeVisible();
  world.arrive('100');
  await page.clock.fastForward(60_000);
  await expect(page.getByText('Available funds: 100.00 USDC')).toBeVisible();
  await desk.box('Amount').fill('50');
  await desk.button('Buy/Long').click();
  await desk.hears(/^Filled Buy /);
});

test.describe('a permit for somebody else', () => {
  test.use({ complaint: /^\[deposit\] refused to sign a sweep permit: / });

  test('never reaches the wallet', async ({ desk, page, world }) => {
    await openHistory(desk);
    const patch = { typedData: { message: { spender: `0x${'66'.repeat(20)}` } } };
    world.fail({ on: 'backend', match: '/v1/deposit/pending', reply: { patch }, times: 0 });
    world.arrive('100');
    await expect(state(page, "Delayed — we're on it")).toBeVisible();
    const asked = world.requests('/login/wallet').map(({ body }) => JSON.stringify(body));
    expect(asked.filter((request) => request.includes('Permit'))).toEqual([]);
  });
});

test.describe('in a clock that runs ahead', () => {
  // What has been connecting for seconds of that clock is given up.
  test.use({ complaint: /^WebSocket connection to / });

  test('the address is shown while it is watched, and the page in front alone asks', async ({
    desk,
    page,
    sandbox: { world: backend },
    world,
  }) => {
    const asked = () => world.requests('/v1/deposit/rail-status').length;
    const address = page.getByText(world.address);
    await page.evaluate(() => localStorage.setItem('vorlo.depositReminderSeen.v1', '1'));
    await page.clock.install();
    expect(asked()).toBe(0);
    await desk.button('Add Funds').first().click();
    await chooseArbitrum(desk);
    await expect(address).toBeVisible();
    await page.clock.runFor(1_000);
    await desk.button('Deposit history').click();
    await expect.poll(asked).toBe(3); // each page once
    for (const reads of [4, 5]) {
      await page.clock.runFor(25_500);
      await expect.poll(asked).toBe(reads);
    }
    await desk.button('Back').click();
    await expect.poll(asked).toBe(6);

    await desk.button('Save and Share Address').click();
    backend.flags.caughtUp = false;
    await page.clock.runFor(30_000);
    // The picture that is being passed on stays whole.
    await expect(address).toHaveCount(1);
    await page.keyboard.press('Escape');
    await expect(address).toBeHidden();
    backend.flags.caughtUp = true;
    await page.clock.runFor(5_000);
    await expect(address).toBeVisible();
  });

  test('small sums wait for each other', async ({ desk, page, world }) => {
    await page.clock.install();
    await openHistory(desk);
    world.arrive('2');
    await asTimePasses(page, () =>
      expect(state(page, 'Awaiting minimum — sends accumulate')).toBeVisible({ timeout: 1_000 }),
    );
    world.arrive('3.50');
    await asTimePasses(page, () =>
      expect(state(page, 'Credited')).toHaveCount(2, { timeout: 1_000 }),
    );
  });

  test('a wallet that stays silent can be asked again', async ({ desk, page, world }) => {
    await page.clock.install();
    await openHistory(desk);
    const silence = world.fail({
      on: 'login',
      match: { method: 'eth_signTypedData_v4' },
      reply: 'hang',
      times: 0,
    });
    world.arrive('100');
    await page.clock.runFor(5_000);
    await expect(state(page, 'Arriving…')).toBeVisible();
    await page.clock.runFor(90_000);
    await expect(desk.button('Tap to reload')).toBeVisible();
    world.end(silence);
    await desk.button('Tap to reload').click();
    await expect(state(page, 'Credited')).toBeVisible();
  });
});

test('where deposits are not available, nothing leads to an address', async ({
  desk,
  page,
  world,
}) => {
  world.user.regionRestricted = true;
  await page.reload();
  const notice = page.getByText("Deposits aren't available in your region.");
  await expect(page.getByText('Not available in your region.')).toBeVisible();
  await desk.button('Add Funds').first().click();
  await expect(notice).toBeVisible();
  for (const path of ['/qdeposit-network', '/qdeposit', '/qcexguide']) {
    await page.goto(path);
    await expect(notice).toBeVisible();
    await expect(page.getByText(world.address)).toBeHidden();
  }
});
