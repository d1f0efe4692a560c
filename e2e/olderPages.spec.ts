import type { Page } from '@playwright/test';
import { Desk } from './desk';
import { expect, follow, test } from './fixtures';
import { enterEmail, signInForLists } from './signIn';

/** The older family: its home, its table of markets, and all that belongs to the user. */

test.use({ email: 'trader@example.org' });

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true });
const heading = (page: Page, name: string) => page.getByRole('heading', { name, exact: true });

test.describe('signed in', () => {
  test.beforeEach(async ({ page, openApp, email, world }) => {
    await openApp('/');
    await signInForLists(page, email, world);
  });

  test('the home shows the total, and first the position nearest to its liquidation', async ({
    page,
    world,
  }) => {
    await page.goto('/?older=on');
    // To the hundred: prices move.
    const total = `$${Math.floor(world.worth()).toLocaleString('en').slice(0, -2)}`;
    await expect(button(page, 'Hide balance')).toContainText(total);
    await expect(page.getByText('· Today')).toBeVisible();
    const positions = page.getByRole('button').filter({ hasText: 'Liq. price' });
    await expect(positions).toHaveText([/^SOL/, /^ETH/, /^BTC/]);
    await positions.first().click();
    await expect(button(page, 'Edit position')).toBeVisible();
  });

  test('the table of markets is sorted both ways, and a search leads to a market', async ({
    page,
  }) => {
    await page.goto('/trade?older=on');
    const first = page.getByRole('button').filter({ hasText: '%' }).first();
    const sortByFunding = async (arrow: string) => {
      await button(page, 'Sort by Funding').click();
      await expect(button(page, 'Sort by Funding')).toHaveText(`Funding ${arrow}`);
      const [, rate] = /([+−][\d.]+)%/.exec(await first.innerText())!;
      return Number(rate!.replace('−', '-'));
    };
    const highest = await sortByFunding('↓');
    expect(await sortByFunding('↑')).toBeLessThan(highest);

    await page.getByRole('searchbox').fill('gold');
    await button(page, /:GOLD$/).click();
    await expect(page).toHaveURL(/\/market\/\w+(:|%3A)GOLD$/);
  });

  test('the portfolio leads to copies, earnings and points, and back', async ({ page, world }) => {
    const copy = { leaderAddress: `0x${'1f'.repeat(20)}`, status: 'active', createdAt: LONG_AGO };
    world.fail({
      on: 'backend',
      match: '/v1/me/copies',
      times: 0,
      reply: { patch: { relationships: [copy] } },
    });
    await page.goto('/portfolio?older=on');
    for (const name of ['Points', 'Earnings', 'My Copies']) {
      await follow(button(page, name), heading(page, name));
      if (name === 'My Copies') {
        // Nothing here reaches the backend, and the user's money follows on.
        for (const action of ['Adjust', 'Pause', 'Stop']) {
          await expect(button(page, action)).toBeDisabled();
        }
        await expect(page.getByText('This copy goes on.')).toBeVisible();
      }
      await button(page, 'Back').click();
      await expect(heading(page, name)).toBeHidden();
    }
  });
});

const LONG_AGO = '2026-01-01T00:00:00Z';

test('in a preview build a copy is paused, resumed, adjusted and stopped', async ({
  page,
  openApp,
}) => {
  const desk = new Desk(page);
  await desk.listen();
  await openApp('/?older=preview');
  await enterEmail(page, 'ann@example.org');
  await page.getByLabel('Verification code').fill('123456');
  await expect(page).not.toHaveURL(/welcome/);
  await page.goto('/copies');
  await expect(page.getByText('2 copies · $3,000.00 allocated')).toBeVisible();

  await button(page, 'Pause').click();
  await desk.hears('Paused copying north_ridge');
  await expect(button(page, 'Resume')).toHaveCount(2);
  await button(page, 'Resume').last().click();
  await desk.hears('Resumed copying north_ridge');

  await button(page, 'Adjust').last().click();
  await page.getByRole('textbox', { name: 'Allocation (USDC)' }).fill('500');
  await button(page, 'Update copy').click();
  await expect(page.getByText('2 copies · $1,500.00 allocated')).toBeVisible();

  const inDialog = (name: string) => page.getByRole('dialog').getByRole('button', { name });
  await button(page, 'Stop').last().click();
  await inDialog('Cancel').click();
  await expect(page.getByText('ACTIVE COPIES · 2')).toBeVisible();
  await button(page, 'Stop').last().click();
  await inDialog('Stop').click();
  await expect(page.getByText('ACTIVE COPIES · 1')).toBeVisible();
});
