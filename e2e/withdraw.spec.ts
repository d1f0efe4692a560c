import type { Page } from '@playwright/test';
import { expect, test } from './desk';
import { signIn, signOutInApp } from './signIn';
import type { TestWorld } from './world';

const FRIEND = '0x1f9840a85d5aF5bf1D1762F925BDADdC4201F984';
const DAY_MS = 86_400_000;

const page40 = (network = 'arbitrum') =>
  `/qwithdraw-confirm?dest=${FRIEND}&amount=40&network=${network}`;

interface Hands {
  page: Page;
  slide(): Promise<void>;
  inDialog(name: string): ReturnType<Page['getByRole']>;
}

/** Slides, takes the address for a good one, and proves who it is. */
async function withdraw(desk: Hands) {
  await desk.slide();
  await desk.inDialog('Continue').click();
  await desk.inDialog('Unlock').click();
}

async function expectLeftOnce(world: TestWorld, left: object = { usdc: '39', fee: '1' }) {
  await expect.poll(() => world.withdrawals().booked).toHaveLength(1);
  expect(world.withdrawals()).toMatchObject({
    left: [{ delta: left }],
    booked: [{ destAddress: FRIEND, amountUsdc: '40' }],
  });
}

test('a withdrawal leaves by a slide, and its details lie over the history', async ({
  desk,
  openApp,
  world,
}) => {
  await openApp(page40());
  await expect(desk.heading('Receive 39.00 USDC')).toBeVisible();
  await desk.slide();
  await desk.inDialog('Cancel').click();
  await desk.slide();
  await desk.inDialog('Continue').click();
  await desk.inDialog('Decline').click();
  expect(world.posts('withdraw3')).toEqual([]);
  await withdraw(desk);
  await desk.page.waitForURL('**/qwithdraw-detail?*');
  await expectLeftOnce(world);
  await desk.button('Back').click();
  await desk.page.waitForURL('**/qwithdraw-history');
});

test('its details are looked for by the time of the venue, not of a phone that runs ahead', async ({
  desk,
  openApp,
}) => {
  await desk.page.addInitScript(() => {
    const { now } = Date;
    Date.now = () => now() + 3_600_000;
  });
  await openApp(page40());
  await withdraw(desk);
  await desk.page.waitForURL('**/qwithdraw-detail?*');
  const at = Number(new URL(desk.page.url()).searchParams.get('at'));
  expect(Math.abs(at - Date.now())).toBeLessThan(600_000);
});

for (const mode of ['disabled', 'unifiedAccount'] as const) {
  test(`a send to a new account of the venue costs 1 USDC on top (${mode})`, async ({
    desk,
    openApp,
    world,
  }) => {
    world.setAccount({ mode });
    await openApp(page40('hyperliquid'));
    await expect(desk.page.getByText('has never received funds')).toBeVisible();
    await expect(desk.page.getByText('1 USDC', { exact: true })).toBeVisible();
    await withdraw(desk);
    await desk.page.waitForURL('**/qwithdraw-detail?*');
    await expectLeftOnce(world, { destination: FRIEND.toLowerCase() });
  });
}

test('an answer that is lost on its way back is looked up at the venue', async ({
  desk,
  openApp,
  world,
}) => {
  await openApp(page40());
  world.fail({ match: 'withdraw3', reply: 'close' });
  await withdraw(desk);
  await desk.page.waitForURL('**/qwithdraw-detail?*');
  await expectLeftOnce(world);
  // The browser itself may have sent the request again, but nobody has signed another one.
  expect(new Set(world.posts('withdraw3').map(({ nonce }) => nonce)).size).toBe(1);
});

const MAYBE = 'This withdrawal may have gone through. Tap Check status before withdrawing again.';

test('a lost request goes out again with the same bytes', async ({ desk, openApp, world }) => {
  await openApp(page40());
  world.fail({ match: 'withdraw3', execute: false, reply: { status: 502 } });
  await withdraw(desk);
  await expect(desk.page.getByText(MAYBE)).toBeVisible({ timeout: 30_000 });
  await expect(desk.button('Confirm')).toBeHidden();
  await desk.button('Check status').click();
  await desk.page.waitForURL('**/qwithdraw-detail?*');
  await expectLeftOnce(world);
  const [first, second] = world.posts('withdraw3');
  expect(second).toEqual(first);
});

test('after a reload a lost request is only asked for, until it must be dead', async ({
  desk,
  openApp,
  world,
}) => {
  test.setTimeout(150_000);
  await openApp(page40());
  world.fail({ match: 'withdraw3', execute: false, reply: { status: 502 } });
  await withdraw(desk);
  await expect(desk.page.getByText(MAYBE)).toBeVisible({ timeout: 30_000 });
  await desk.page.reload();
  await desk.button('Check status').click();
  await expect(desk.page.getByText(MAYBE)).toBeVisible({ timeout: 30_000 });
  world.shiftDates(3 * DAY_MS + 60_000);
  await desk.button('Check status').click();
  await expect(desk.page.getByText('nothing was executed')).toBeVisible();
  await expect(desk.button('Confirm')).toBeVisible();
  expect(world.posts('withdraw3')).toHaveLength(1);
  expect(world.withdrawals().left).toEqual([]);
});

test('a withdrawal is booked though the app was closed over it', async ({
  desk,
  openApp,
  world,
}) => {
  await openApp(page40());
  world.fail({ match: 'withdraw3', reply: 'hang' });
  await withdraw(desk);
  await expect.poll(() => world.withdrawals().left).toHaveLength(1);
  await openApp('/qhome');
  await expectLeftOnce(world);
  // Until its owner has seen how it ended, it is not offered anew.
  for (let starts = 0; starts < 2; starts++) {
    await openApp(page40());
    await expect(desk.button('Check status')).toBeVisible();
    await expect(desk.button('Confirm')).toBeHidden();
  }
  await desk.button('Check status').click();
  await desk.page.waitForURL('**/qwithdraw-detail?*');
  await openApp(page40());
  await expect(desk.button('Confirm')).toBeVisible();
  expect(world.posts('withdraw3')).toHaveLength(1);
});

test('a withdrawal that ends while its user is in another app is not offered anew', async ({
  desk,
  openApp,
  world,
}) => {
  await openApp(page40());
  const answer = world.fail({ match: 'withdraw3', delayMs: 60_000 });
  await withdraw(desk);
  await expect.poll(() => world.posts('withdraw3')).toHaveLength(1);
  const show = (visibilityState: 'hidden' | 'visible') =>
    desk.page.evaluate((value) => {
      Object.defineProperty(document, 'visibilityState', { configurable: true, value });
      document.dispatchEvent(new Event('visibilitychange'));
    }, visibilityState);
  await show('hidden');
  world.end(answer);
  await expectLeftOnce(world);
  await openApp(page40()); // the phone has ended the app meanwhile
  await expect(desk.button('Check status')).toBeVisible();
  await expect(desk.button('Confirm')).toBeHidden();

  await show('hidden');
  await desk.button('Check status').click();
  await expect(desk.button('Check status')).toBeHidden();
  await show('visible');
  await desk.page.waitForURL('**/qwithdraw-detail?*');
});

test('nobody books what somebody else has withdrawn', async ({ desk, openApp, world, email }) => {
  const fault = world.fail({
    ...{ on: 'backend', match: '/v1/withdrawals', times: 0 },
    ...{ execute: false, reply: { status: 500 } },
  });
  await openApp(page40());
  await withdraw(desk);
  await desk.page.waitForURL('**/qwithdraw-detail?*');
  await expect.poll(() => world.requests('/v1/withdrawals')).not.toEqual([]);
  for (const page of ['qwithdraw-history', 'qwithdraw', 'qassets']) {
    await desk.button('Back').click();
    await desk.page.waitForURL(`**/${page}`);
  }
  await signOutInApp(desk.page);
  world.end(fault);
  const asked = world.requests('/v1/withdrawals').length;
  await signIn(desk.page, 'bob@example.org');
  await expect.poll(world.as('bob@example.org').keys).toHaveLength(1); // the background is at work
  expect(world.requests('/v1/withdrawals')).toHaveLength(asked);
  await signOutInApp(desk.page);
  await signIn(desk.page, email);
  await expectLeftOnce(world);
});

test('a hold comes before everything else', async ({ desk, openApp, world, sandbox }) => {
  await openApp('/qwithdraw');
  await desk.follow(desk.button('Select Network'), desk.button('Arbitrum One'));
  await desk.follow(desk.button('Arbitrum One'), desk.box('Address'));
  await desk.box('Address').fill(FRIEND);
  await desk.follow(desk.button('Next'), desk.box('Amount'));
  await desk.box('Amount').fill('40');
  const person = [...sandbox.world.users.all()].find(({ wallet }) => wallet === world.address)!;
  person.withdrawalHoldUntil = new Date(Date.now() + DAY_MS).toISOString();
  await desk.follow(desk.button('Withdraw'), desk.heading('Receive 39.00 USDC'));
  await desk.slide();
  await desk.inDialog('Continue').click();
  await expect(desk.heading('Withdrawals paused')).toBeVisible();
  expect(
    world.requests('/login/wallet').filter(({ body }) => /Withdraw/.test(JSON.stringify(body))),
  ).toEqual([]);
  expect(world.posts('withdraw3')).toEqual([]);
  // Told once, it is known on the page before.
  await desk.inDialog('OK').click();
  await desk.button('Back').click();
  await expect(desk.button('Withdraw')).toBeDisabled();
});

test('details are not those of an equal withdrawal before, nor of one that a link makes up', async ({
  desk,
  openApp,
  world,
}) => {
  const status = desk.page.getByRole('status');
  await openApp(`/qwithdraw-detail?dest=${FRIEND}&amount=40&network=hyperliquid&at=${Date.now()}`);
  await expect(desk.page.getByText("Couldn't find this withdrawal.")).toBeVisible();
  await openApp(page40('hyperliquid'));
  await withdraw(desk);
  await expect(status).toContainText('Processing');
  await expect.poll(() => world.withdrawals().booked).toHaveLength(1);
  world.landWithdrawals();
  await desk.page.reload();
  await expect(status).toContainText('Completed');
  // The second one is not booked yet.
  const unbooked = { match: { destAddress: FRIEND }, execute: false, reply: { status: 500 } };
  world.fail({ on: 'backend', times: 0, ...unbooked });
  await openApp(page40('hyperliquid'));
  await expect(desk.page.getByText('0 USDC', { exact: true })).toBeVisible(); // only the first costs
  await desk.slide();
  await desk.inDialog('Unlock').click();
  await expect(status).toContainText('Processing');
});

test('a link with anything in it opens a page that sends nothing', async ({ desk, openApp }) => {
  await openApp('/qwithdraw-confirm?dest=vitalik.eth&amount=1e9&amount=5&network=Arbitrum');
  await expect(desk.heading('Receive — USDC')).toBeVisible();
  await expect(desk.button('Confirm')).toBeDisabled();
});
