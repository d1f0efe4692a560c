import type { Page } from '@playwright/test';
import { expect, test } from './fixtures';
import { readCodes } from './readCodes';
import { signIn } from './signIn';

test.use({ email: 'trader@example.org' });

const amountIn = (text: string | null) =>
  Number(
    /[+−-]?\d[\d,]*\.\d+/
      .exec(text ?? '')?.[0]
      .replaceAll(',', '')
      .replace('−', '-'),
  );
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last();
/** The figure beside a name in the summary of the range. */
const figure = async (page: Page, name: string) =>
  amountIn(await page.getByText(name, { exact: true }).first().locator('..').textContent());

test('the page agrees with the Assets tab, follows the range, and the eye hides amounts', async ({
  page,
  openApp,
  world,
  email,
}) => {
  await openApp();
  await signIn(page, email);
  await page.getByRole('tab', { name: 'Assets' }).click();
  const onAssets = page.getByTestId('today-pnl').last();
  await expect(onAssets).toContainText('USDC (');
  await button(page, 'PnL').click();
  const today = page.getByTestId('analysis-today');
  await expect(today).toContainText('USDC');
  const difference = async () =>
    Math.abs(amountIn(await today.textContent()) - amountIn(await onAssets.textContent()));
  // Prices move on between the two looks.
  await expect.poll(difference).toBeLessThan(0.5);

  const before = amountIn(await today.textContent());
  world.move(world.away(10));
  await expect
    .poll(async () => Math.abs(amountIn(await today.textContent()) - before))
    .toBeGreaterThan(50);

  await button(page, 'Detail').click();
  const newest = page.getByRole('group', { name: /^\d{4}-\d\d-\d\d$/ }).first();
  const nets = new Set<number>();
  for (const range of ['7D', '1M', '3M']) {
    await button(page, range).click();
    const net = await figure(page, 'Net Profit/Loss');
    const profit = await figure(page, 'Total Profit');
    expect(net).toBeCloseTo(profit - (await figure(page, 'Total Loss')), 1);
    const end = newest.getByText('Cumulative PNL', { exact: true }).locator('..');
    expect(amountIn(await end.textContent())).toBe(net);
    nets.add(net);
  }
  expect(nets.size).toBe(3);

  await page.getByRole('switch', { name: "Today's PNL" }).click();
  await button(page, 'More').click();
  await expect(today).toHaveText('******');
  await expect(newest).not.toContainText('USDC');
  await expect(page.getByText('Winning Days').locator('..')).toContainText(/\d/);
});

test('the card shows what its user chooses, also while balances are hidden', async ({
  page,
  openApp,
  email,
}) => {
  await openApp();
  await signIn(page, email);
  await page.getByRole('tab', { name: 'Assets' }).click();
  await button(page, 'PnL').click();
  await expect(page.getByTestId('analysis-today')).toContainText('USDC');
  await page.getByRole('switch', { name: "Today's PNL" }).click();
  await button(page, 'Share').click();

  const card = page.getByTestId('pnl-card');
  await expect(card).toContainText(/Period: \d{4}-\d\d-\d\d – .*[+-]\d+\.\d\d%.*Win Rate\d+%/);
  await expect(card).not.toContainText('***');
  await page.getByRole('checkbox', { name: 'Cumulative PNL(USDC)' }).click();
  await page.getByRole('checkbox', { name: 'Win Rate%' }).click();
  await expect(card).not.toContainText(/USDC|Win Rate/);

  const download = page.waitForEvent('download');
  await button(page, 'Download').click();
  expect(await readCodes(await download)).toEqual([expect.stringMatching(/^http.*\/\w+/)]);
});
