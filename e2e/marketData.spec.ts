import { expect, test } from './desk';

test('the data of a market: its charts, and a choice for each of them', async ({
  desk,
  page,
  sandbox,
}) => {
  const card = (name: string | RegExp) => page.getByRole('group', { name });
  const clock = (name: string) => card(name).getByText(/^\d\d:\d\d$/);
  const date = (name: string | RegExp) => card(name).getByText(/^\d\d-\d\d$/);
  const choose = async (chip: string, name: string) => {
    await desk.button(chip).click();
    await page.getByRole('radio', { name, exact: true }).click();
    await expect(page.getByRole('radio')).toHaveCount(0);
  };

  await page.goto('/qelmarket/BTC?tab=data');
  await expect(clock('Open Interest')).toHaveCount(5);
  await expect(clock('Basis')).toHaveCount(5);
  await expect(date(/^Funding Rate \(1h\): −?\d\.\d{4}%$/)).toHaveCount(5);
  await expect(card('Taker')).toHaveCount(0);

  sandbox.world.flags = { ...sandbox.world.flags, takerVolumeEnabled: true };
  await page.reload();
  await expect(clock('Taker Buy/Sell Volume')).toHaveCount(5);
  await expect(card(/./)).toHaveCount(4);
  await expect(card(/./).nth(1)).toContainText('Taker Buy/Sell Volume');

  for (const name of ['Open Interest', 'Taker Buy/Sell Volume', 'Basis']) {
    await card(name).getByRole('button', { name: 'Info' }).click();
    await expect(page.getByRole('dialog')).toContainText(name);
    await desk.inDialog('OK').click();
    await expect(page.getByRole('dialog')).toHaveCount(0);
  }
  const picture = page.waitForEvent('download');
  await card('Basis').getByRole('button', { name: 'Share' }).click();
  expect((await picture).suggestedFilename()).toMatch(/\.png$/);

  await choose('Basis: 5m', '1h');
  await choose('Open Interest: 5m', '4h');
  await expect(date('Open Interest')).toHaveCount(5);
  await expect(clock('Basis')).toHaveCount(5);
  await expect(desk.button('Taker Buy/Sell Volume: 5m')).toBeVisible();

  const texts = () => card('Open Interest').innerText();
  const single = await texts();
  await choose('Open Interest: Single', 'Double');
  await expect.poll(texts).not.toBe(single);

  await desk.openMarkets();
  await desk.market('ETH').click();
  await expect(desk.heading('ETHUSDC')).toBeVisible();
  await expect(desk.button('Basis: 1h')).toBeVisible();
  await page.reload();
  await expect(desk.button('Basis: 5m')).toBeVisible();
});
