import type { Page } from '@playwright/test';
import { expect, test } from './fixtures';
import { enterEmail, signIn, tapSignOut } from './signIn';

/** Traders of the older family: who does well, and copying them where that can be tried. */

const rows = (page: Page) => page.getByRole('switch', { name: /^Follow/ });
const followed = (page: Page) => page.getByRole('switch', { name: 'Following' });
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const sheet = (page: Page, name: string) => page.getByRole('dialog', { name, exact: true });
const shut = (page: Page) =>
  page
    .getByRole('button', { name: 'Close sheet' })
    .last()
    .click({ position: { x: 9, y: 9 } });

/** Opens the ranking, and answers the wallet of the first trader in it. */
async function openRanking(page: Page) {
  const ranking = page.waitForResponse(/\/v1\/leaderboard/);
  await page.goto('/traders?older=on');
  const { entries } = (await (await ranking).json()) as { entries: { address: string }[] };
  await expect(rows(page)).toHaveCount(5);
  return entries[0]!.address;
}

/** Taps until it counts: a row that has just come to its place takes no tap. */
const followFirst = (page: Page) =>
  expect(async () => {
    const first = rows(page).first();
    if (!(await first.isChecked())) await first.click({ timeout: 1_000 });
    await expect(first).toBeChecked({ timeout: 1_000 });
  }).toPass();

/** As a link does: a reload would forget everything by itself. */
const visit = (page: Page, path: string) =>
  page.evaluate((to) => {
    history.pushState(null, '', to);
    dispatchEvent(new PopStateEvent('popstate'));
  }, path);

test('traders are ranked and followed, and their positions stand in their profiles', async ({
  openApp,
  page,
  world,
}) => {
  await openApp('/');
  await signIn(page);
  const leader = await openRanking(page);
  for (const metric of ['PnL', 'Volume', 'ROI']) {
    await button(page, metric).click();
    await expect(page.getByText(`Ranked by ${metric}`)).toBeVisible();
    await expect(rows(page)).toHaveCount(5);
  }

  await followFirst(page);
  await expect.poll(() => world.as('trader@x.test').user.follows.size).toBe(1);
  await page.reload();
  await expect(followed(page)).toHaveCount(1);
  await button(page, 'Following').click();
  await expect(rows(page)).toHaveCount(1);
  await button(page, 'Following').click();

  const position = { coin: 'BTC', szi: '-0.1', entryPx: String(world.price()), leverage: 5 };
  world.setAccountOf(leader, { perp: { '': '50000' }, position });
  await page.getByRole('button').filter({ hasText: '%' }).first().click();
  const profile = sheet(page, 'Trader profile');
  await expect(profile.getByText('SHORT 5x')).toBeVisible();
  await expect(profile.getByRole('button', { name: 'Copy' })).toBeDisabled();
  await expect(profile.getByText('Copying launches with the copy engine.')).toBeVisible();
});

test('in a preview build a leader can be copied, until somebody else signs in', async ({
  openApp,
  page,
}) => {
  await openApp('/?older=preview');
  await enterEmail(page, 'ann@example.org');
  await page.getByLabel('Verification code').fill('123456');
  await expect(page).not.toHaveURL(/welcome/);
  await page.goto('/traders');
  await expect(rows(page)).toHaveCount(7);

  const profile = sheet(page, 'Trader profile');
  await button(page, 'copperleaf').click();
  await profile.getByRole('button', { name: /^90d return/ }).click();
  await expect(sheet(page, 'Receipts').getByText(/^Receipts verify on-chain/)).toBeVisible();
  await shut(page);
  await expect(sheet(page, 'Receipts')).toBeHidden();

  await profile.getByRole('button', { name: 'Copy' }).first().click();
  const allocation = page.getByRole('textbox', { name: 'Allocation (USDC)' });
  await allocation.fill('49.99');
  await expect(page.getByText('Minimum allocation is $50.00.')).toBeVisible();
  await expect(button(page, 'Copy copperleaf')).toBeDisabled();
  await allocation.fill('50');
  await button(page, '5×').click();
  await button(page, 'Copy copperleaf').click();

  await button(page, 'copperleaf').click();
  await expect(profile.getByText(/^You're copying this trader/)).toBeVisible();
  await profile.getByRole('button', { name: 'Adjust copy' }).click();
  await expect(allocation).toHaveValue('50');
  await expect(button(page, '5×')).toHaveAttribute('aria-selected', 'true');

  await visit(page, '/account');
  await tapSignOut(page);
  await enterEmail(page, 'bob@example.org');
  await page.getByLabel('Verification code').fill('123456');
  await expect(page).not.toHaveURL(/welcome/);
  await visit(page, '/traders');
  await button(page, 'copperleaf').click();
  await expect(profile.getByText(/^Allocate capital/)).toBeVisible();
});

test('a follow that is refused goes back, and the next user finds none of the last one', async ({
  openApp,
  page,
  world,
}) => {
  await openApp('/');
  await signIn(page, 'ann@example.org');
  const leader = await openRanking(page);
  const refusal = world.fail({
    on: 'backend',
    match: `/v1/follows/${leader}`,
    execute: false,
    reply: { status: 503 },
    delayMs: 10_000,
  });
  await followFirst(page);
  world.end(refusal);
  await expect(followed(page)).toHaveCount(0);
  await followFirst(page);
  await expect.poll(() => world.user.follows.size).toBe(1);
  await expect(followed(page)).toHaveCount(1);

  await visit(page, '/account');
  await tapSignOut(page);
  await enterEmail(page, 'bob@example.org');
  await page.getByLabel('Verification code').fill('123456');
  await expect(page).not.toHaveURL(/welcome/);
  await visit(page, '/traders');
  await expect(rows(page)).toHaveCount(5);
  await expect(followed(page)).toHaveCount(0);
  await followFirst(page);
  await expect.poll(() => world.as('bob@example.org').user.follows.size).toBe(1);
  expect(world.user.follows.size).toBe(1);
});
