import type { Page } from '@playwright/test';
import { expect, test as deskTest } from './desk';
import { test } from './fixtures';

const price = (page: Page) => page.getByTestId('market-price');
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

test("a market's page shows its moving price and its book, signed out too", async ({
  page,
  openApp,
  sandbox,
}) => {
  const move = (coin: string, mid: string) =>
    sandbox.world.venue.setMarket(coin, { mid }, Date.now());

  await openApp('/qelmarket/ETH');
  await expect(page.getByRole('heading', { name: 'ETHUSDC' })).toBeVisible();
  move('ETH', '4321');
  await expect(price(page)).toHaveText(/^4,3[12]\d\.\d$/);
  await expect(page.getByTestId('market-book')).toContainText(/4,3[12]\d\.\d/);
  await expect(page.getByTestId('price-alert-bell')).toHaveCount(0);

  // The chart takes the wheel for itself.
  await page.getByTestId('market-book').hover();
  await page.mouse.wheel(0, 2000);
  await expect(price(page)).not.toBeInViewport();
  await expect(page.getByText(/^4,3[12]\d\.\d [+−]?\d+\.\d\d%$/)).toBeInViewport();
  await button(page, 'Trades').click();
  await expect(page.getByText(/^\d\d:\d\d:\d\d$/).nth(5)).toBeInViewport();

  await button(page, 'Long').click();
  await expect(button(page, 'Continue with email')).toBeVisible();
});

test('a finger that rests on the depth is told what can be had, for as long as it is there', async ({
  page,
  openApp,
}) => {
  await openApp('/qelmarket/ETH');
  await button(page, 'Depth').click();
  const depth = page.getByTestId('depth');
  await expect(depth).toContainText(/\d/);
  await depth.scrollIntoViewIfNeeded();
  const session = await page.context().newCDPSession(page);
  const touch = async (type: 'touchStart' | 'touchMove' | 'touchEnd', share = 0) => {
    const { x, y, width } = (await depth.boundingBox())!;
    const touchPoints = type === 'touchEnd' ? [] : [{ x: x + width * share, y: y + 20 }];
    await session.send('Input.dispatchTouchEvent', { type, touchPoints });
  };

  await touch('touchStart', 0.3);
  const range = depth.getByText(/^−\d+\.\d\d%$/);
  await expect(range).toBeVisible();
  const told = await range.innerText();
  await touch('touchMove', 0.2);
  await touch('touchMove', 0.1);
  await expect(range).not.toHaveText(told);
  await touch('touchEnd');
  await expect(range).toHaveCount(0);
});

test.describe('by an address that somebody typed', () => {
  // Until the list of markets is there, the venue is asked for this one too.
  test.use({ complaint: /subscri/ });

  test('an old link arrives, and a market that does not exist leads to the others', async ({
    page,
    openApp,
  }) => {
    await openApp('/qelmarket/ETH');
    await expect(page.getByRole('heading', { name: 'ETHUSDC' })).toBeVisible();
    await page.goto('/market/xyz:TSLA');
    await expect(page.getByRole('heading', { name: 'TSLAUSDC' })).toBeVisible();
    await expect(page).toHaveURL(/qelmarket\/xyz(:|%3A)TSLA/);
    await page.goBack();
    await expect(page.getByRole('heading', { name: 'ETHUSDC' })).toBeVisible();

    await page.goto('/market/eth');
    await expect(page.getByText("This market isn't available in the app right now.")).toBeVisible();
    await button(page, 'Open Markets').click();
    await expect(page).toHaveURL(/qmarkets|welcome/);
  });
});

deskTest(
  'another market brings its own figures alone, and a position its entry line',
  async ({ desk, page, world }) => {
    world.hold('ETH', '0.5', { entryPx: '3333.3' });
    await page.goto('/qelmarket/ETH');
    const entry = page.getByTestId('chart').getByText('3,333.3', { exact: true });
    await expect(entry).toBeVisible();
    await expect(page.getByTestId('price-alert-bell')).toBeVisible();

    await expect(price(page)).toHaveText(/^\d,\d{3}\.\d$/);
    await page.evaluate(() => {
      const seen = new Set<string>();
      Object.assign(window, { seenPrices: seen });
      new MutationObserver(() => {
        const title = document.querySelector('[role=heading]')?.textContent ?? '';
        const shown = document.querySelector('[data-testid=market-price]')?.textContent;
        if (title.startsWith('TSLA') && shown) seen.add(shown);
      }).observe(document, { subtree: true, childList: true, characterData: true });
    });
    await desk.openMarkets();
    await desk.button('Stocks').click();
    await desk.market('TSLA').click();
    await expect(desk.heading('TSLAUSDC')).toBeVisible();
    await expect(price(page)).toHaveText(/^\d{3}\.\d\d$/);
    const seen = await page.evaluate(() => [
      ...(window as never as { seenPrices: string[] }).seenPrices,
    ]);
    expect(seen.filter((text) => text.includes(','))).toEqual([]);
    await expect(entry).toHaveCount(0);
    await page.reload();
    await expect(desk.heading('TSLAUSDC')).toBeVisible();

    await desk.button('Long').click();
    await expect(desk.button('Buy/Long')).toBeVisible();
  },
);

deskTest("a pair's page tells its year, and leads to its ticket", async ({ desk, page }) => {
  await page.goto('/qelspot/142');
  await expect(desk.heading('BTC/USDC')).toBeVisible();
  await expect(price(page)).toHaveText(/^\d+,\d{3}/);
  await expect(page.getByText('1 Year').locator('..')).toContainText(/[+−]?\d+\.\d\d%/);
  await expect(page.getByTestId('market-book')).toContainText(/\d,\d{3}/);
  await desk.button('Buy BTC').click();
  await expect(page).toHaveURL(/qfutures/);
  await expect(desk.heading('BTC/USDC')).toBeVisible();

  await page.goto('/qelspot/9999');
  await expect(page.getByText("This market isn't available in the app right now.")).toBeVisible();
  await desk.button('Open Markets').click();
  await expect(desk.tab('Markets')).toHaveAttribute('aria-selected', 'true');
});
