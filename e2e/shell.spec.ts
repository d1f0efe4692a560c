import { expect, test } from './fixtures';
import { signIn, signOut } from './signIn';

const TABS = ['/qhome', '/qmarkets', '/qfutures', '/qassets'];

test('a signed-out person signs in, and finds the tabs', async ({ page, openApp }) => {
  await openApp('/');
  await expect(page).toHaveURL(/\/welcome$/);
  await signIn(page);
  const reloaded = page.waitForEvent('load').then(() => 'reloaded');
  for (const [index, tab] of ['Home', 'Markets', 'Trade', 'Assets'].entries()) {
    await page.getByRole('tab', { name: tab }).click();
    await expect(page).toHaveURL(new RegExp(`${TABS[index]}$`));
  }
  expect(await Promise.race([reloaded, 'the same page'])).toBe('the same page');
  // Back through the tabs, and out: the way in is no place to return to.
  await page.getByRole('button', { name: 'Transfer' }).first().click();
  await expect(page.getByRole('dialog')).toBeVisible();
  await page.goBack();
  await expect(page).toHaveURL(/\/qhome$/);
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await page.goBack();
  expect(page.url()).toBe('about:blank');
});

test('a page survives a reload, and its way back leads home', async ({ page, openApp }) => {
  await openApp('/');
  await signIn(page);
  await page.goto('/qelmarket/ETH');
  await page.reload();
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page).toHaveURL(/\/qhome$/);
});

test('signed out, the tabs lead to the sign-in', async ({ page, openApp }) => {
  await openApp('/');
  await signIn(page);
  await signOut(page);
  for (const tab of TABS) {
    await page.goto(tab);
    await expect(page).toHaveURL(/\/welcome$/);
  }
});

test('a page that breaks costs one tap', async ({ page, sandbox }) => {
  await page.goto(`/?sandbox=${sandbox.port}`);
  await signIn(page, 'new@example.org');
  await page.goto('/qexport-wallet?crash');
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(page.getByText('Export wallet')).toBeVisible();
  await expect(page).toHaveURL(/\/qexport-wallet\b/);

  await page.goto('/qexport-wallet?crash');
  await page.getByRole('button', { name: 'Restart app' }).click();
  await expect(page).toHaveURL(/\/qhome$/);
});

test('a page whose code was lost on the way is asked for again', async ({ page, sandbox }) => {
  await page.goto(`/?sandbox=${sandbox.port}`);
  await signIn(page, 'new@example.org');
  await page.route(/qsearch.*\.js/, (route) => route.abort(), { times: 1 });
  await page.goto('/qsearch');
  await page.getByRole('button', { name: 'Tap to reload' }).click();
  await expect(page.getByRole('searchbox')).toBeVisible();
  await expect(page).toHaveURL(/\/qsearch\b/);
});

test('a tab whose code does not come leaves the others', async ({ page, sandbox }) => {
  await page.goto(`/?sandbox=${sandbox.port}`);
  await signIn(page, 'new@example.org');
  await page.route(/qmarkets.*\.js/, (route) => route.abort());
  await page.getByRole('tab', { name: 'Markets' }).click();
  const reload = page.getByRole('button', { name: 'Tap to reload' });
  await reload.click();
  await page.getByRole('tab', { name: 'Home' }).click();
  await expect(page.getByRole('button', { name: 'Add Funds' })).toBeVisible();
  await page.unroute(/qmarkets.*\.js/);
  await page.getByRole('tab', { name: 'Markets' }).click();
  await reload.click();
  await expect(page.getByText('BTC', { exact: true }).first()).toBeVisible();
  await expect(page).toHaveURL(/\/qmarkets\b/);
});

test('a page brings its own code, and no other', async ({ page, openApp }) => {
  const scripts: string[] = [];
  page.on('response', (response) => {
    const script = /\/(q\w+)-\w+\.js$/.exec(response.url());
    if (script) scripts.push(script[1]!);
  });
  await openApp('/welcome');
  await expect(page.getByRole('button', { name: 'Continue with email' })).toBeVisible();
  expect(scripts).toEqual([]);
  await page.goto('/qsearch');
  await expect(page.getByRole('searchbox')).toBeVisible();
  expect(scripts).toEqual(['qsearch']);
});
