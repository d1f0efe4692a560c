import type { Locator, Page } from '@playwright/test';
import { expect, test } from './desk';

/** Taps where the element stands now, and once more at the same place, whatever stands there by then. */
async function tapTwice(element: Locator, ms: number) {
  const page = element.page();
  const { x, y, width, height } = (await element.boundingBox())!;
  await page.touchscreen.tap(x + width / 2, y + height / 2);
  await page.waitForTimeout(ms);
  await page.touchscreen.tap(x + width / 2, y + height / 2);
}

/** All that the app measures lasts ten times as long: a busy machine can't tap as quickly as a thumb. */
async function slowDown(page: Page) {
  await page.evaluate(() => {
    const now = performance.now.bind(performance);
    const start = now();
    performance.now = () => start + (now() - start) / 10;
  });
}

/** Taps in the moment in which the other has gone: from outside no test is that quick. */
async function tapOnceGone(button: Locator, other: Locator) {
  const [tapped, gone] = await Promise.all([button.elementHandle(), other.elementHandle()]);
  return {
    done: button.page().evaluate(
      ([tappedNode, goneNode]) =>
        new Promise<void>((resolve) => {
          const observer = new MutationObserver(() => {
            if (goneNode!.isConnected) return;
            observer.disconnect();
            (tappedNode as HTMLElement).click();
            resolve();
          });
          observer.observe(document, { subtree: true, childList: true });
        }),
      [tapped, gone],
    ),
  };
}

test.describe('somebody with orders in three markets', () => {
  test.use({ email: 'trader@example.org' });

  for (const viewport of [
    { width: 390, height: 844 },
    { width: 360, height: 640 },
  ]) {
    test(`taps a tab at the end of the page twice at ${viewport.width}: it stays, and nothing is ordered`, async ({
      desk,
      page,
      world,
    }) => {
      await page.setViewportSize(viewport);
      await desk.box('Amount').fill('100');
      await desk.button('Open Orders (3)').click();
      const last = desk.ofEach('Cancel').last();
      await last.scrollIntoViewIfNeeded();
      await page.mouse.move(200, 400);
      await page.mouse.wheel(0, 3_000);
      const tab = desk.button('Conditional (0)');
      // On a small phone the end of the page has it above the view.
      await tab.scrollIntoViewIfNeeded();
      // The page has come to rest.
      await page.waitForTimeout(300);
      const { y } = (await tab.boundingBox())!;
      await tapTwice(tab, 150);
      await expect(desk.ofEach('Cancel')).toHaveCount(0);
      expect(await tab.boundingBox()).toMatchObject({ y });
      expect(world.posts('order')).toEqual([]);
    });
  }

  test('taps "Cancel" twice: one order is cancelled', async ({ desk, page, world }) => {
    await desk.button('Open Orders (3)').click();
    await slowDown(page);
    await tapTwice(desk.ofEach('Cancel').first(), 400);
    await expect(desk.button('Basic (2)')).toBeVisible();
    expect(world.posts('cancel')).toHaveLength(1);
    // Another kind of action is not held back.
    await desk.button('Cancel All').tap();
    await expect(desk.inDialog('Cancel All')).toBeVisible();
  });

  for (const [tab, button] of [
    ['Trade', 'Leverage'],
    ['Assets', 'Leverage'],
    ['Assets', 'Close'],
  ] as const) {
    test(`taps "${button}" on the ${tab} tab where a card has just moved up: it was for another one`, async ({
      desk,
      page,
    }) => {
      await desk.tab(tab).click();
      const nextButton = desk.onCard('ETHUSDC', button);
      await desk.onCard('BTCUSDC', 'Close').click();
      const tap = await tapOnceGone(nextButton, page.getByRole('group', { name: 'BTCUSDC' }));
      await desk.inDialog('Confirm').click();
      await tap.done;
      await expect(page.getByRole('dialog')).toHaveCount(0);
      await desk.follow(nextButton, page.getByRole('dialog').filter({ hasText: 'ETH' }));
    });
  }
});

test('an order for more than the book holds tells how much of it was filled', async ({
  desk,
  world,
}) => {
  world.setAccount({ perp: { '': '10000000' } });
  await expect(desk.page.getByText(/^1\d{7}\.\d\d USDC$/)).toBeVisible();
  await desk.box('Amount').fill('9000000');
  await desk.button('Buy/Long').tap();
  await desk.hears(
    /^Partly filled: [\d.]+ of [\d.]+\. The rest did not fill\. Check your position\.$/,
  );
});

test('two taps on "Buy/Long" are one order, and its receipt stays', async ({
  desk,
  page,
  world,
}) => {
  await page.clock.install();
  await page.reload();
  await desk.box('Amount').fill('100');
  // A receipt stands for less time than a busy machine may need for another tap.
  await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 3_000);
  await tapTwice(desk.button('Buy/Long'), 300);
  await expect(async () => {
    await page.clock.runFor(100);
    expect(desk.told).toContainEqual(expect.stringMatching(/^Filled Buy/));
  }).toPass();
  await desk.button('Buy/Long').tap();
  await expect(page.getByText(/^Filled Buy/)).toBeVisible();
  expect(world.posts('order')).toHaveLength(1);
  expect(desk.told.join()).not.toContain('Enter an amount.');
});

test('a limit order without a network says at once that nothing was sent', async ({
  desk,
  page,
  world,
}) => {
  await desk.chooseType('Market', 'Limit');
  await desk.box('Price (USDC)').fill(world.away(-5));
  await desk.box('Amount').fill('100');
  await desk.button('Buy/Long').tap();
  await desk.hears(/^Resting Buy /);

  // The balance has been read again: an order with an old one fails sooner, over that read.
  const reads = () =>
    world
      .requests('/info')
      .filter(({ body }) => JSON.stringify(body).includes('clearinghouseState'));
  const { length } = reads();
  await expect.poll(() => reads().length).toBeGreaterThan(length);
  await desk.box('Amount').fill('100');
  await page.context().setOffline(true);
  await desk.button('Buy/Long').tap();
  await desk.hears(/Nothing was sent/);
  await page.context().setOffline(false);
  expect(world.posts('order')).toHaveLength(1);
  // No order is in doubt: the next one goes out.
  await desk.button('Buy/Long').tap();
  await expect.poll(() => world.orders('open')).toHaveLength(2);
});

test('a digit, or a pasted number, takes the place of a share', async ({ desk, page }) => {
  const amount = desk.box('Amount');
  const slider = page.getByRole('slider', { name: 'Amount percent' });
  const setShare = async () => {
    const { x, y, width, height } = (await slider.boundingBox())!;
    await page.touchscreen.tap(x + width / 3, y + height / 2);
    await expect(amount).toHaveValue(/^3\d%$/);
  };
  await setShare();
  await amount.tap();
  await page.keyboard.type('5');
  await expect(amount).toHaveValue('5');

  await setShare();
  await amount.tap();
  await page.keyboard.insertText('12500');
  await expect(amount).toHaveValue('12500');
});
