import { expect, test } from './fixtures';
import { signIn } from './signIn';

test('older screens stand at their addresses in the tab that asks for them', async ({
  page,
  openApp,
}) => {
  const older: string[] = [];
  page.on('response', (response) => {
    if (/\/olderFamily-\w+\.js$/.test(response.url())) older.push(response.url());
  });
  await openApp('/');
  await signIn(page);
  await page.goto('/portfolio');
  await expect(page).toHaveURL(/\/qhome$/);
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
  expect(older).toEqual([]);

  await page.goto('/portfolio?older=on');
  await expect(page.getByRole('heading', { name: 'Portfolio' })).toBeVisible();
  expect(older).toHaveLength(1);
  await page.goto('/copies');
  await expect(page.getByRole('heading', { name: 'Copies' })).toBeVisible();

  await page.goto('/?older=off');
  await expect(page).toHaveURL(/\/qhome$/);
});
