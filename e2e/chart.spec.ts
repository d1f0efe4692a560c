import type { Page } from '@playwright/test';
import { expect, test } from './desk';
import { fingersOn } from './fingersOn';

test.use({ email: 'trader@example.org' });

const timeLabels = (page: Page) =>
  page.getByText(/^(\d{4}-)?\d\d-\d\d( \d\d:\d\d)?$/).allInnerTexts();

/** On a slow machine a drag may begin so late that it counts as a finger that rests. */
const untilDragged = (drag: () => Promise<void>) => expect(drag).toPass();

test('the chart below the ticket opens, is pulled shut, and leads to the market’s page', async ({
  desk,
  page,
}) => {
  await expect(page.getByText('BTCUSDC Perpetual Chart')).toBeVisible();
  await desk.button('Expand chart').click();
  await expect(page.getByText(/^MA\(7\): \d/)).toBeVisible();
  const fingers = await fingersOn(page);
  await untilDragged(async () => {
    await fingers.drag([100, 20], [5, 250]);
    await expect(page.getByText('BTCUSDC Perpetual Chart')).toBeVisible({ timeout: 3000 });
  });
  await expect(page.getByTestId('chart')).toHaveCount(0);

  await desk.button('Expand chart').click();
  await desk.button('Open full chart').click();
  await page.waitForURL('**/qelmarket/BTC');
});

test('a market remembers its interval and indicators, and the chart follows the fingers', async ({
  desk,
  page,
}) => {
  await page.goto('/qelmarket/BTC');
  for (const name of ['1h', 'BOLL', 'MACD']) await desk.button(name).click();
  await expect(page.getByText(/^UP: \d/)).toBeVisible();
  await page.reload();
  await expect(page.getByText(/^UP: \d/)).toBeVisible();
  await expect(page.getByText('MACD(12,26,9)')).toBeVisible();
  await expect(desk.button('1h')).toHaveAttribute('aria-selected', 'true');

  const fingers = await fingersOn(page);
  const newest = await timeLabels(page);
  await untilDragged(async () => {
    await fingers.drag([60, 100], [250, 10]);
    await expect.poll(() => timeLabels(page), { timeout: 3000 }).not.toEqual(newest);
  });
  const older = await timeLabels(page);
  await fingers.down([150, 100], [200, 100]);
  await fingers.move([140, 100], [210, 100]);
  await fingers.move([60, 100], [290, 100]);
  await fingers.up();
  await expect.poll(() => timeLabels(page)).not.toEqual(older);

  await fingers.down([100, 100]);
  await expect(page.getByText('%Chg')).toBeVisible();
  const top = () => page.getByTestId('chart').boundingBox();
  const before = await top();
  for (let y = 100; y > 20; y -= 10) await fingers.move([100, y]);
  expect(await top()).toEqual(before);
  await fingers.up();

  await page.goto('/qelmarket/ETH');
  await expect(desk.button('1d')).toHaveAttribute('aria-selected', 'true');
});

test('an interval of one’s own is added and chosen, one that exists is not', async ({
  desk,
  page,
}) => {
  await page.goto('/qelmarket/BTC');
  await desk.button('Intervals').click();
  const add = async (number: string, unit: RegExp) => {
    await desk.box('Custom intervals').fill(number);
    await desk.inDialog(unit).click();
    await desk.inDialog('Add').first().click();
  };
  await desk.inDialog('Add').click();
  await add('120', /^m$/);
  await expect(page.getByText('120m is already available as 2h.')).toBeVisible();
  await add('40', /^d$/);
  await expect(page.getByText("Intervals longer than 30d aren't supported.")).toBeVisible();
  await add('10', /^m$/);
  await desk.inDialog('10m').click();
  await expect(desk.button('10m').first()).toHaveAttribute('aria-selected', 'true');
  await expect(page.getByText(/^MA\(7\): \d/)).toBeVisible();
});

test('while another interval loads the old picture stays', async ({ desk, page, world }) => {
  await page.goto('/qelmarket/BTC');
  await expect(page.getByText(/^MA\(7\): \d/)).toBeVisible();
  const slowVenue = world.fail({ match: 'candleSnapshot', delayMs: 10_000, times: 0 });
  await desk.button('4h').click();
  await expect(page.getByText(/^MA\(7\): \d/)).toBeHidden();
  await expect(page.getByTestId('chart').locator('svg').first()).toBeVisible();
  world.end(slowVenue);
  await expect(page.getByText(/^MA\(7\): \d/)).toBeVisible();
});

test('orders, fills and the position stand on the chart for as long as there are any', async ({
  desk: { page },
  world,
}) => {
  const sees = (text: string | RegExp) =>
    expect(page.getByTestId('chart').getByText(text).first()).toBeVisible();
  await page.goto('/qelmarket/SOL');
  await sees(/^PNL [+−]\d/);
  await sees(/^B$/);
  world.rest('SOL', '7', world.away(-1, 'SOL'));
  await sees('Limit 7');
  // The order is filled, and the position grows.
  world.move(world.away(-2, 'SOL'), 'SOL');
  await expect(page.getByText('Limit 7')).toBeHidden();
  await sees(/^PNL −\d/);
});

test('a held crosshair offers an order at its price', async ({ desk, page }) => {
  await page.goto('/qelmarket/BTC');
  await expect(page.getByText(/^MA\(7\): \d/)).toBeVisible();
  const fingers = await fingersOn(page);
  await fingers.down([100, 200]);
  await expect(page.getByText('%Chg')).toBeVisible();
  await fingers.up();
  const pill = page.getByRole('button', { name: /^Order [\d,]+ [+−]/ });
  const price = (await pill.getAttribute('aria-label'))!.split(' ')[1]!.replace(',', '');
  await pill.tap();
  await expect(page.getByRole('dialog').getByRole('textbox').first()).toHaveValue(price);
  await desk.button('Close').first().tap();
});
