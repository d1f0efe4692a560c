import type { Page } from '@playwright/test';
import { expect, test, type Desk } from './desk';
import type { TestWorld } from './world';

/** By the address, as from a link: the app starts anew. */
const openMarket = async (page: Page, coin: string) => {
  const url = new URL(page.url());
  await page.goto(`/qelmarket/${coin}${url.search}`);
};

test("an order from a market's page opens a position, and the sheet keeps the type", async ({
  desk,
  page,
  world,
}) => {
  await openMarket(page, 'ETH');
  await desk.button('Long').click();
  await desk.box('Amount (USDC)').fill('100');
  await desk.button('Buy/Long').dblclick();
  await desk.hears(/^Filled Buy 0\.0\d+ ETH/);
  await expect(desk.button('Buy/Long')).toBeHidden();
  expect(world.orders()).toHaveLength(1);

  await desk.button('Long').click();
  await page.getByRole('switch', { name: 'Market' }).click();
  await page.getByRole('button', { name: 'Close' }).click({ position: { x: 100, y: 50 } });
  await expect(desk.button('Buy/Long')).toBeHidden();
  await desk.button('Short').click();
  await expect(desk.box('Price (USDC)')).not.toHaveValue('');
  const price = world.away(-5, 'ETH');
  await desk.box('Price (USDC)').fill(price);
  await desk.box('Amount (USDC)').fill('50');
  await desk.button('Sell/Short').click();
  await desk.inDialog('Cancel').click();
  await expect(desk.box('Price (USDC)')).toHaveValue(price);
  expect(world.orders()).toHaveLength(1);

  await desk.button('Trading page').click();
  await expect(desk.tab('Trade')).toBeVisible();
  await expect(desk.box('Price (USDC)')).toHaveValue(price);
  await expect(desk.box('Amount')).toHaveValue('50');
  await expect(page.getByText('Positions (1)')).toBeVisible();
});

const heldNote = (page: Page) => page.getByRole('dialog').getByText('One moment…');
const leverageChip = (desk: Desk) => desk.button(/^Adjust Leverage \d+x$/);

/** In the open sheet for the leverage. */
async function loseChange(desk: Desk, world: TestWorld) {
  await desk.button('−').click();
  world.fail({ match: 'updateLeverage', execute: false, reply: { status: 502 } });
  await desk.button('Confirm').click();
}

test('a change of leverage that is lost holds its market also after a restart', async ({
  desk,
  page,
  world,
}) => {
  const held = heldNote(page);
  const chip = leverageChip(desk);
  await desk.button('Leverage 20x').click();
  await loseChange(desk, world);
  await desk.inDialog('OK').click();

  await page.clock.install();
  await openMarket(page, 'ETH');
  await desk.button('Long').click();
  await expect(chip).toHaveText(/20x/);
  await expect(held).toBeHidden();
  await openMarket(page, 'BTC');
  await desk.button('Long').click();
  await expect(held).toBeVisible();
  await page.getByRole('button', { name: 'Close' }).click({ position: { x: 100, y: 50 } });
  await expect(chip).toBeHidden();
  await desk.button('Long').click();
  await expect(held).toBeVisible();
  await page.clock.fastForward(10_000);
  await expect(held).toBeHidden();
  await expect(chip).toHaveText(/20x/);
  await desk.box('Amount (USDC)').fill('100');
  await desk.button('Buy/Long').click();
  await desk.hears(/^Filled Buy/);
});

// Apart from the last: the app's own limit of reads would soon hold up a third start in one minute.
test("one that is lost on a market's page holds the market on the Trade tab", async ({
  desk,
  page,
  world,
}) => {
  await page.clock.install();
  await openMarket(page, 'BTC');
  await desk.button('Long').click();
  await leverageChip(desk).click();
  await loseChange(desk, world);
  await expect(heldNote(page)).toBeVisible();
  await desk.button('Trading page').click();
  await expect(page.getByText('One moment…')).toBeVisible();
  await expect(desk.button('Buy/Long')).toBeDisabled();
  await page.clock.fastForward(10_000);
  await expect(desk.button('Buy/Long')).toBeEnabled();
  await expect(desk.button('Leverage 20x')).toBeVisible();
});
