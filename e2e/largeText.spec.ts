import type { Page } from '@playwright/test';
import { expect, test } from './desk';

/** The texts on the page whose end is missing, behind "…" or without a sign. */
const cutTexts = (page: Page) =>
  page.evaluate(() => {
    const texts = document.querySelectorAll<HTMLElement>('[dir="auto"], input');
    return Array.from(texts)
      .filter((text) => text.checkVisibility() && text.scrollWidth > text.clientWidth + 1)
      .map((text) => (text instanceof HTMLInputElement ? text.value : text.innerText));
  });

const cutAmounts = async (page: Page) =>
  (await cutTexts(page)).filter((text) => /^[^a-z]*\d/i.test(text));

// A small phone, between its bars.
test.use({ viewport: { width: 360, height: 568 } });
test.beforeEach(({ world }) => world.setAccount({ perp: { '': '1234567.89' } }));

test('with large texts no amount is cut', async ({ desk, openApp, page, world }) => {
  world.hold('BTC', '25.00371', { entryPx: '88163.1' });
  await openApp('/qfutures?text=1.3');

  await desk.box('Amount').fill('1234567.89');
  await desk.onCard('BTCUSDC', 'TP/SL').click();
  await desk.box('SL Trigger').fill('45123');
  await expect(desk.box('Stop Loss PnL')).toHaveValue(/^-\d{7}\.\d\d$/);
  expect(await cutAmounts(page)).toEqual([]);

  await openApp('/qassets');
  await expect(page.getByText('1,234,567.89').first()).toBeVisible();
  expect(await cutAmounts(page)).toEqual([]);
});

test('with large texts the facts of markets keep their words', async ({ desk, openApp, page }) => {
  await openApp('/qmarkets?text=1.3');
  await expect(desk.button('ETH/USDC').first()).toBeVisible();
  expect(await cutTexts(page)).not.toContain('ETH');

  for (const coin of ['BTC', 'kPEPE']) {
    await openApp(`/qelmarket/${coin}`);
    await expect(page.getByText(/% \/ 00:\d\d:\d\d$/)).toBeVisible();
    expect(await cutTexts(page)).toEqual([]);
  }
});

test('a withdrawal shows all its digits, and beside the slide why it was refused', async ({
  desk,
  openApp,
  page,
  world,
}) => {
  await openApp('/qwithdraw?text=1.3');
  await desk.follow(desk.button('Select Network'), desk.button('Arbitrum One'));
  await desk.follow(desk.button('Arbitrum One'), desk.box('Address'));
  await desk.box('Address').pressSequentially('0x1f9840a85d5aF5bf1D1762F925BDADdC4201F984');
  await desk.button('Next').click();
  await desk.box('Amount').fill('654321.98');
  expect(await cutAmounts(page)).toEqual([]);

  const body = { status: 'err', response: 'Insufficient balance for withdrawal.' };
  world.fail({ match: 'withdraw3', execute: false, reply: { status: 200, body } });
  await desk.follow(desk.button('Withdraw'), desk.button('Confirm'));
  await desk.slide();
  await desk.inDialog('Continue').click();
  await desk.inDialog('Unlock').click();
  await expect(page.getByRole('alert')).toBeInViewport({ ratio: 1 });
});
