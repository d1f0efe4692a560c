import { Desk, expect, test } from './desk';
import { signIn, signOut } from './signIn';

test('a tap on the pair opens all markets, and the next one shows another', async ({
  desk,
  page,
  world,
}) => {
  await desk.openMarkets();
  await expect(desk.market('BTC')).toHaveAttribute('aria-selected', 'true');
  const price = await desk.market('BTC').innerText();
  await expect.poll(() => desk.market('BTC').innerText()).not.toBe(price);
  await page.getByRole('searchbox').fill('tsla'); // on another tab than the one that is open
  await expect(desk.market('TSLA')).toBeVisible();
  await page.getByRole('searchbox').fill('');
  await desk.market('SOL').click();
  await expect(desk.heading('SOLUSDC')).toBeVisible();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(desk.button(/^1\d\d\.\d\d$/).first()).toBeVisible();

  await page.goto('/qfutures?symbol=xyz:TSLA');
  await expect(desk.heading('TSLAUSDC')).toBeVisible();
  await desk.openMarkets();
  await expect(desk.button('Stocks')).toHaveAttribute('aria-selected', 'true');
  await expect(desk.market('TSLA')).toHaveAttribute('aria-selected', 'true');
  await desk.star('TSLA').click();
  await expect.poll(world.stars).toEqual(['xyz:TSLA']);
  await desk.button('Commodities').click();
  await expect(desk.market('GOLD')).toHaveCount(1);
  await expect(desk.market('GOLD')).toContainText('abc');

  await page.goto('/qfutures?picker=1'); // over the market shown last, if that is known in time
  await expect(page.getByRole('dialog').getByRole('searchbox')).toBeVisible();

  await page.goto('/qelmarket/BTC');
  await desk.openMarkets();
  await desk.market('ETH').click();
  await expect(desk.heading('ETHUSDC')).toBeVisible();
  await expect(page).toHaveURL(/qelmarket\/ETH/);
});

test('a star follows its owner, and one taken off without the backend stays off', async ({
  desk,
  page,
  world,
  email,
  browser,
  sandbox,
}) => {
  const noFavorites = page.getByText('No favorites yet — tap ☆ on a pair.');
  await desk.openMarkets();
  await desk.star('ETH').click();
  await desk.button('Favorites').click();
  await expect(desk.market('ETH')).toBeVisible();
  await expect.poll(world.stars).toEqual(['ETH']);

  const secondPage = await browser.newPage();
  await secondPage.goto(`/?sandbox=${sandbox.port}`);
  await signIn(secondPage, email);
  const second = new Desk(secondPage);
  await second.tab('Trade').click();
  await second.openMarkets();
  await second.button('Favorites').click();
  await expect(second.market('ETH')).toBeVisible();
  await secondPage.close();

  await page.reload();
  await desk.openMarkets();
  await desk.button('Favorites').click();
  const outage = world.fail({ on: 'backend', reply: 'close', times: 0 });
  await desk.star('ETH').click();
  await expect(noFavorites).toBeVisible();
  world.end(outage);
  await desk.inDialog(/^All$/).click();
  await desk.star('SOL').click();
  await expect.poll(world.stars).toEqual(['SOL']);

  await signOut(page);
  await signIn(page, 'other@example.org');
  await desk.tab('Trade').click();
  await desk.openMarkets();
  await desk.button('Favorites').click();
  await expect(noFavorites).toBeVisible();
  expect(world.stars()).toEqual(['SOL']);
});
