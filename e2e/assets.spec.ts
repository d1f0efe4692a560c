import type { Page } from '@playwright/test';
import { asTimePasses, expect, test } from './fixtures';
import { signIn } from './signIn';

/** The figures of the screen, all of one moment. */
const figures = (page: Page) =>
  page.evaluate(() => {
    const amounts = (element: Element | null | undefined) =>
      [...(element?.textContent ?? '').replaceAll(',', '').matchAll(/[+−]?\d+\.\d+/g)].map(
        ([text]) => Number(text.replace('−', '-')),
      );
    // The Home tab, behind this one, has the same.
    const byId = (id: string) =>
      Array.from(document.querySelectorAll(`[data-testid="${id}"]`)).at(-1);
    const cards = Array.from(document.querySelectorAll('[role="group"][aria-label="BTCUSDC"]'));
    // The Trade tab, behind this one, has a card of its own.
    const card = cards.find(({ textContent }) => textContent?.includes('Margin Ratio'));
    return {
      total: amounts(byId('account-total'))[0],
      today: amounts(byId('today-pnl'))[0],
      card: amounts(card)[0],
    };
  });

async function openAssets(page: Page, email: string) {
  await signIn(page, email);
  await page.getByRole('tab', { name: 'Assets' }).click();
}

const reloads = (page: Page) => page.getByRole('button', { name: 'Tap to reload' });

test.describe('in a clock that runs ahead', () => {
  // What has been connecting for seconds of that clock is given up.
  test.use({ complaint: /^WebSocket connection to / });

  for (const mode of ['default', 'unifiedAccount'] as const) {
    test(`total, today and card rise together, and money that comes is no profit: ${mode}`, async ({
      page,
      openApp,
      world,
      email,
    }) => {
      await page.clock.install();
      await openApp();
      await signIn(page, email);
      world.setAccount({ mode });
      world.hold('BTC', '0.02');
      await page.getByRole('tab', { name: 'Assets' }).click();
      await expect.poll(async () => (await figures(page)).card).toBeDefined();
      await expect.poll(async () => (await figures(page)).today).toBeDefined();

      const before = await figures(page);
      expect(Math.abs(before.total! - 1000)).toBeLessThan(5);
      world.move(world.away(10));
      await expect.poll(async () => (await figures(page)).card!).toBeGreaterThan(150);
      const after = await figures(page);
      // The venue is read in several parts, while prices move on.
      const rise = after.card! - before.card!;
      expect(Math.abs(after.total! - before.total! - rise)).toBeLessThan(1);
      expect(Math.abs(after.today! - before.today! - rise)).toBeLessThan(1);

      world.deposit('500');
      await page.clock.fastForward(10_000); // no event tells of money from outside
      await expect.poll(async () => (await figures(page)).total!).toBeGreaterThan(1600);
      const paid = await figures(page);
      const profit = paid.card! - before.card!;
      expect(Math.abs(paid.today! - before.today! - profit)).toBeLessThan(1);

      world.trade('BTC', '-0.02');
      // The cards follow the backend's list, which is read every fifteen seconds.
      await asTimePasses(page, async () => expect((await figures(page)).card).toBeUndefined());
      const closed = await figures(page);
      // Less the fee.
      expect(Math.abs(closed.today! - paid.today!)).toBeLessThan(5);
    });
  }
});

test('coins stay on the list while they cannot be priced', async ({ page, openApp, world }) => {
  world.fail({ match: 'spotMetaAndAssetCtxs', reply: { status: 500 }, times: 0 });
  await openApp();
  await openAssets(page, 'trader@example.org');
  await expect(page.getByText('USD value').last().locator('..')).toContainText('—');
});

test('the eye hides amounts and no price, and stays shut', async ({ page, openApp }) => {
  await openApp();
  await openAssets(page, 'trader@example.org');
  const card = page.getByRole('group', { name: 'BTCUSDC' });
  await expect(card).toContainText('Cross 20X');
  await page.getByRole('switch', { name: 'Est. Total Value (USDC)' }).click();
  await page.reload();
  await expect(page.getByTestId('account-total')).toHaveText(/^\*{6}/);
  await expect(page.getByTestId('today-pnl')).toHaveText(/ \*{6}/);
  await expect(card).toContainText(/Size \(USDC\)\*{4}/);
  await expect(card).toContainText(/Entry Price \(USDC\)9\d,\d{3}/);
  expect(await figures(page)).toMatchObject({ total: undefined, today: undefined });
});

test('with the venue gone all figures wait, and are back by themselves', async ({
  page,
  openApp,
  world,
}) => {
  await openApp();
  await openAssets(page, 'trader@example.org');
  await expect.poll(async () => (await figures(page)).today).toBeDefined();
  const faults = [
    world.fail({ reply: 'close', times: 0 }),
    world.fail({ on: 'stream', reply: 'close', times: 0 }),
  ];
  await page.reload();
  await expect(reloads(page)).toHaveCount(1, { timeout: 40_000 });
  expect(await figures(page)).toMatchObject({ total: undefined, today: undefined });
  faults.forEach(world.end);
  await expect.poll(async () => (await figures(page)).today).toBeDefined();
  expect((await figures(page)).total).toBeGreaterThan(10_000);
  await expect(reloads(page)).toHaveCount(0);
});

test('with the backend gone the account is live, and its positions are listed', async ({
  page,
  openApp,
  world,
}) => {
  await openApp();
  await openAssets(page, 'trader@example.org');
  await expect.poll(async () => (await figures(page)).card).toBeDefined();
  const fault = world.fail({ on: 'backend', reply: 'close', times: 0 });
  await page.reload();
  await expect(reloads(page)).toHaveCount(1, { timeout: 40_000 });
  const before = await figures(page);
  world.move(world.away(10));
  await expect.poll(async () => (await figures(page)).total!).toBeGreaterThan(before.total! + 200);
  expect((await figures(page)).today).toBeGreaterThan(before.today! + 200);
  const card = page.getByRole('group', { name: 'ETHUSDC' });
  await expect(card.getByRole('button', { name: 'Close' })).toBeEnabled();
  world.end(fault);
  await reloads(page).click();
  await expect(reloads(page)).toHaveCount(0);
  await expect(page.getByRole('group', { name: 'BTCUSDC' })).toBeVisible();
});

test('who was sent here to add funds gets there once, and a reload repeats nothing', async ({
  page,
  openApp,
}) => {
  await openApp();
  await openAssets(page, 'trader@example.org');
  await openApp('/qassets?action=fund');
  await page.waitForURL('**/qdeposit-network**');
  await page.goBack();
  const isPlain = ({ pathname, searchParams }: URL) =>
    pathname === '/qassets' && !searchParams.has('action');
  await page.waitForURL(isPlain);
  await page.reload();
  await expect(page.getByTestId('account-total')).toBeVisible();
  expect(isPlain(new URL(page.url()))).toBe(true);
});

test('a card leads to its market, and a position closed there is gone at once', async ({
  page,
  openApp,
}) => {
  await openApp();
  await openAssets(page, 'trader@example.org');
  const card = page.getByRole('group', { name: 'ETHUSDC' });
  await card.getByRole('button', { name: 'Open ETHUSDC trading' }).click();
  await expect(page.getByRole('heading', { name: 'ETHUSDC' })).toBeVisible();
  await page.getByRole('tab', { name: 'Assets' }).click();
  await card.getByRole('button', { name: 'Close' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Confirm' }).click();
  await expect(card).toHaveCount(0);
  await expect(page.getByRole('group', { name: 'SOLUSDC' })).toBeVisible();
});
