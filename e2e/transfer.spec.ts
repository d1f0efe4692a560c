import type { Request } from '@playwright/test';
import { expect, test as base } from './desk';

const SUBMIT = '/v1/hyperliquid/transfer-to-perp/submit';

/** At the transfer sheet, with 100 USDC in Spot, turned round: where coins are bought it leads to Spot. */
const test = base.extend<{ openSheet: () => Promise<void> }>({
  openSheet: [
    async ({ desk, page, world }, provide) => {
      world.setAccount({ spot: { USDC: '100' } });
      const open = async () => {
        await desk.button('Spot').click();
        await desk.button('Transfer').click();
      };
      await open();
      await desk.button('Swap transfer direction').click();
      await expect(page.getByText('100.00 USDC').last()).toBeVisible();
      await provide(open);
    },
    { auto: true },
  ],
});

test('USDC is moved to Perps, and half of it back', async ({ desk, page, world }) => {
  await desk.button('Max').click();
  await desk.button('Confirm').click();
  await expect(page.getByText('Moved 100 USDC to Perp.')).toBeVisible();
  await expect(page.getByText('0.00 USDC', { exact: true })).toHaveCount(2); // the ticket's, too
  await desk.button('Swap transfer direction').click();
  await desk.box('Amount').fill('50');
  await desk.button('Confirm').click();
  await expect(page.getByText('Moved 50 USDC to Spot.')).toBeVisible();
  await expect(page.getByText('50.00 USDC', { exact: true })).toBeVisible();

  await desk.button('Close').first().click();
  await desk.tab('Assets').click();
  await desk.button('Transfer').first().click();
  await desk.button('Max').click();
  await desk.button('Confirm').click();
  await expect(page.getByText('Moved 50 USDC to Perp.')).toBeVisible();
  expect(world.transfers()).toEqual(['100', '-50', '50']);
});

test('a transfer whose answer is lost is made once, and told', async ({
  desk,
  page,
  world,
  openSheet,
}) => {
  const late = { on: 'effect', match: 'ledger', delayMs: 3000 } as const;
  world.fail({ on: 'backend', match: SUBMIT, reply: 'close' });
  world.fail(late);
  await desk.box('Amount').fill('30');
  await desk.button('Confirm').click();
  await expect(page.getByText('Checking whether the transfer went through…')).toBeVisible();
  await expect(page.getByText('Moved 30 USDC to Perp.')).toBeVisible();

  world.fail({ on: 'backend', match: SUBMIT, reply: 'close' });
  world.fail(late);
  await desk.box('Amount').fill('20');
  await desk.button('Confirm').click();
  await expect(page.getByText('Checking whether the transfer went through…')).toBeVisible();
  await page.reload();
  await openSheet();
  await expect(page.getByText('Moved 20 USDC to Perp.')).toBeVisible();
  expect(world.transfers()).toEqual(['30', '20']);
  expect(desk.told.join()).not.toContain('Nothing moved');
});

test('a transfer that never arrived is given up after two minutes, not before', async ({
  desk,
  page,
  world,
}) => {
  await page.clock.install();
  world.fail({ on: 'backend', match: SUBMIT, execute: false, reply: { status: 502 } });
  await desk.box('Amount').fill('30');
  await desk.button('Confirm').click();
  await expect(page.getByText('Checking whether the transfer went through…')).toBeVisible();
  await page.clock.fastForward(20_000);
  const doubt = desk.button(/^Couldn't confirm whether the transfer went through/);
  await expect(doubt).toBeVisible();
  await expect(desk.button('Confirm')).toBeDisabled();
  await page.clock.fastForward(120_000);
  await doubt.click();
  await expect(page.getByText("The transfer didn't go through. Nothing moved.")).toBeVisible();
  await expect(desk.box('Amount')).toHaveValue('30');
  await desk.button('Confirm').click();
  await expect(page.getByText('Moved 30 USDC to Perp.')).toBeVisible();
  expect(world.transfers()).toEqual(['30']);
});

test('a sheet that is closed while the wallet signs moves nothing', async ({
  desk,
  page,
  world,
  openSheet,
}) => {
  const isTransfer = (request: Request) => !!request.postData()?.includes('UsdClassTransfer');
  let sign = () => {};
  const signing = new Promise<void>((resolve) => (sign = resolve));
  await page.route('**/login/wallet', async (route) => {
    if (isTransfer(route.request())) await signing;
    await route.continue();
  });
  const asking = page.waitForRequest(isTransfer);
  await desk.button('Max').click();
  await desk.button('Confirm').click();
  const asked = await asking;
  await desk.button('Close').first().click();
  sign();
  await asked.response();
  await openSheet();
  await desk.button('Swap transfer direction').click();
  await expect(desk.box('Amount')).toHaveValue('100.00');
  expect(world.requests(SUBMIT)).toEqual([]);
  await desk.button('Confirm').click();
  await expect(page.getByText('Moved 100 USDC to Perp.')).toBeVisible();
  expect(world.transfers()).toEqual(['100']);
});

base('the total stays while USDC moves between Spot and Perps', async ({ desk, page, world }) => {
  world.setAccount({ spot: { USDC: '500' } });
  await desk.tab('Assets').click();
  await expect(page.getByTestId('account-total').first()).toContainText('1,500.00');
  const totals = await page.evaluateHandle(() => {
    const seen = new Set<string>();
    new MutationObserver(() => {
      const totals = document.querySelectorAll<HTMLElement>('[data-testid=account-total]');
      totals.forEach(({ innerText }) => seen.add(innerText.replace('USDC', '').trim()));
    }).observe(document, { subtree: true, childList: true, characterData: true });
    return seen;
  });
  await desk.button('Transfer').first().click();
  await desk.button('Max').click();
  // Spot tells of it three seconds earlier.
  world.fail({ match: 'clearinghouseState', delayMs: 3000, times: 0 });
  await desk.button('Confirm').click();
  await expect(page.getByText('Moved 500 USDC to Perp.')).toBeVisible();
  await desk.button('Close').first().click();
  await expect(page.getByText('1,500.00', { exact: true }).last()).toBeVisible();
  expect(await totals.evaluate((seen) => [...seen])).toEqual(['1,500.00']);
});

base.describe('USDC that lies idle in Spot', () => {
  // Two minutes in one step leave no connection the time to open.
  base.use({ keepsSpotMoney: false, complaint: /WebSocket is closed before/ });

  base(
    'goes to Perps without a word while nobody can trade with it',
    async ({ desk, page, sandbox, world }) => {
      await expect(desk.heading('BTCUSDC')).toBeVisible();
      sandbox.world.flags.spotEnabled = false;
      world.setAccount({ spot: { USDC: '100' } });
      await page.reload();
      await expect.poll(() => world.transfers()).toEqual(['100']);
      await expect(page.getByText('Move to Perps?')).toHaveCount(0);
    },
  );

  base(
    'is not asked about on a new phone whose account gets one balance',
    async ({ desk, page, sandbox, world }) => {
      await expect.poll(() => world.keys()).toHaveLength(1);
      world.setAccount({ spot: { USDC: '700' } });
      sandbox.world.flags.unifiedExistingPrompt = true;
      await page.reload();
      await expect.poll(() => world.posts('agentSetAbstraction')).toHaveLength(1);
      await desk.button('Spot').click();
      await expect(page.getByText('1700.00 USDC')).toBeVisible();
      await expect(page.getByText('Move to Perps?')).toHaveCount(0);
    },
  );

  base(
    'is asked about once where it can buy coins, and only when it has come',
    async ({ desk, page, world }) => {
      const question = page.getByText(/^\d+\.\d+ USDC arrived in your Spot wallet\./);
      /** What the app found there in its last round, once that is over. */
      const noted = () =>
        page.evaluate(() => {
          const isNote = (key: string) => key.startsWith('vorlo.spotArrivalPrompt');
          const note = localStorage.getItem(Object.keys(localStorage).find(isNote) ?? '');
          return Number((JSON.parse(note ?? '{}') as Record<string, string>).lastPromptedTotal);
        });
      /** A round that falls together with another one is left out. */
      const nextRounds = (check: () => Promise<void>) =>
        expect(async () => {
          await page.clock.fastForward(120_000);
          await check();
        }).toPass();
      world.setAccount({ spot: { USDC: '100' } });
      await page.reload();
      await expect(question).toContainText('100.00 USDC arrived');
      await desk.inDialog('Not now').click();
      await desk.button('Spot').click();
      await desk.box('Total (USDC)').fill('30');
      await desk.button('Buy HYPE').click();
      await desk.hears(/^Filled 1\./);

      await page.clock.install();
      await nextRounds(() => expect.poll(noted, { timeout: 3_000 }).toBeLessThan(75));
      await expect(question).toHaveCount(0);
      // What the coins bring when they are sold has not arrived either.
      await page.getByRole('radio', { name: 'Sell' }).click();
      await desk.box('Total (USDC)').fill('20');
      await desk.button('Sell HYPE').click();
      await expect.poll(() => world.orders('filled')).toHaveLength(2);
      await nextRounds(() => expect.poll(noted, { timeout: 3_000 }).toBeGreaterThan(85));
      await expect(question).toHaveCount(0);
      world.setAccount({ spot: { USDC: '150' } });
      await expect(question).toContainText('150.00 USDC arrived');
      await desk.inDialog('Move to Perps').click();
      await expect.poll(() => world.transfers()).toEqual(['150']);
    },
  );
});
