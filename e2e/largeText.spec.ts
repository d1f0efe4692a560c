import type { Page } from '@playwright/test';
import { expect, test } from './desk';

/** The amounts on the page whose end is missing, behind "…" or without a sign. */
const cutAmounts = (page: Page) =>
  page.evaluate(() => {
    const texts = document.querySelectorAll<HTMLElement>('[dir="auto"], input');
    return Array.from(texts)
      .filter((text) => text.checkVisibility() && text.scrollWidth > text.clientWidth + 1)
      .map((text) => (text instanceof HTMLInputElement ? text.value : text.innerText))
      .filter((text) => /^[^a-z]*\d/i.test(text));
  });

test('on a small phone with large texts no amount is cut', async ({
  desk,
  openApp,
  page,
  world,
}) => {
  await page.setViewportSize({ width: 360, height: 568 });
  world.setAccount({ perp: { '': '1234567.89' } });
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
