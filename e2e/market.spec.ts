import { expect, test } from './fixtures';
import { signIn } from './signIn';

test("a market's page shows its moving price, signed out too", async ({
  page,
  openApp,
  sandbox,
}) => {
  const sees = (text: string | RegExp) =>
    expect(page.getByText(text, { exact: true }).first()).toBeVisible();
  const move = (coin: string, mid: string) =>
    sandbox.world.venue.setMarket(coin, { mid }, Date.now());

  await openApp('/qelmarket/ETH');
  await sees('ETHUSDC');
  move('ETH', '4321');
  await sees(/^4,3[12]\d(\.\d)?$/);

  await page.goto('/welcome');
  await signIn(page);
  await page.goto('/qelmarket/xyz:TSLA');
  await sees('TSLAUSDC');
  move('xyz:TSLA', '812.3');
  await sees(/^81[12]\.\d+$/);

  await page.goto('/qelmarket/NOPE');
  await sees('NOPEUSDC');
  await sees('—');
});
