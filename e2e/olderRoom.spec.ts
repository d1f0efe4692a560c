import type { Page } from '@playwright/test';
import { fingersOn } from './fingersOn';
import { expect, test } from './fixtures';
import { signInForLists } from './signIn';

/** The older page of a market: what it shows, and the user's orders there. */

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true });

test.beforeEach(async ({ page, openApp, email, world }) => {
  await openApp('/');
  await signInForLists(page, email, world);
});

test('the price moves, and the chart tells a finger that rests from one that scrolls', async ({
  page,
  world,
}) => {
  await page.goto('/market/BTC?older=on');
  await expect(button(page, 'Chart')).toBeVisible();
  world.move('91250');
  await expect(page.getByText(/^\$91,2\d\d\.00$/).first()).toBeVisible();

  const top = async () => (await button(page, 'Chart').boundingBox())!.y;
  const before = await top();
  const fingers = await fingersOn(page, 'chart-touches');
  const figures = page.getByText(/^O \$\d/);
  // The chart is a page of its own, which loads after this one.
  await expect(async () => {
    await fingers.down([100, 100]);
    const isTold = await figures.waitFor({ timeout: 2_000 }).then(
      () => true,
      () => false,
    );
    if (!isTold) await fingers.up();
    expect(isTold).toBe(true);
  }).toPass();
  await fingers.move([100, 40]);
  await expect(figures).toBeVisible();
  expect(await top()).toBe(before);
  await fingers.up();
  await expect(figures).toBeHidden();
  // On a slow machine a drag may begin so late that it counts as a finger that rests.
  await expect(async () => {
    await fingers.drag([100, 150], [0, -120]);
    expect(await top()).toBeLessThan(before - 50);
  }).toPass();

  await button(page, 'Book').click();
  await expect(page.getByText(/^spread \$\d/)).toBeVisible();
  await button(page, 'Trades').click();
  await expect(page.getByText(/^\d\d:\d\d:\d\d$/).nth(5)).toBeVisible();
  await button(page, 'Chart').click();
  await expect(button(page, '15m')).toBeVisible();
});

test('an order that the venue keeps says why, and one that goes is gone everywhere', async ({
  page,
  world,
}) => {
  const [low, lower] = [world.away(-5), world.away(-10)];
  world.rest('BTC', '0.001', low);
  world.rest('BTC', '0.001', lower);
  await page.goto('/market/BTC?older=on');
  await button(page, 'Orders').click();
  await expect(button(page, /^Cancel (BUY|SELL) /)).toHaveCount(2);

  const refusal = { type: 'cancel', data: { statuses: [{ error: 'Too many cancels.' }] } };
  world.fail({
    match: 'cancel',
    execute: false,
    reply: { body: { status: 'ok', response: refusal } },
  });
  const reason = page.getByRole('alert').filter({ hasText: /./ });
  // Taps until it counts: a row that has just come to its place takes none.
  await expect(async () => {
    await button(page, /^Cancel (BUY|SELL) /)
      .first()
      .click();
    await expect(reason).toHaveCount(1, { timeout: 2_000 });
  }).toPass();
  expect(world.orders('open')).toHaveLength(2);

  await button(page, /^Cancel (BUY|SELL) /)
    .first()
    .click();
  await expect(button(page, /^Cancel (BUY|SELL) /)).toHaveCount(1);
  await expect(reason).toHaveCount(0);
  await expect.poll(() => world.orders('open')).toHaveLength(1);
  await page.goto('/qfutures');
  await expect(button(page, 'Open Orders (1)')).toBeVisible();
});
