import type { Page } from '@playwright/test';
import { Desk, expect, test } from './desk';
import { signIn, signOutInApp } from './signIn';

/** Orders that outlive their user's session: what the next person sees, and the same one later. */

const recordsLeft = (page: Page) =>
  page.evaluate(() =>
    Object.keys(localStorage).filter((key) => key.startsWith('vorlo.pendingIntent')),
  );

test('a refusal that comes after a sign-out leaves nothing to check', async ({
  desk,
  page,
  world,
  email,
}) => {
  await expect.poll(() => world.keys()).toHaveLength(1);
  const response = 'Insufficient margin to place order.';
  const reply = { status: 200, body: { status: 'err', response } };
  const refusal = world.fail({ match: 'order', execute: false, reply, delayMs: 8000 });
  await desk.box('Amount').fill('100');
  await desk.button('Buy/Long').click();
  await expect.poll(() => world.posts('order')).toHaveLength(1);
  await signOutInApp(page);
  world.end(refusal);
  await signIn(page, email);
  await desk.tab('Trade').click();
  await expect.poll(() => recordsLeft(page)).toEqual([]);
  await expect(page.getByText('Recheck')).toBeHidden();
  expect(world.orders()).toEqual([]);
  expect(world.posts('order')).toHaveLength(1);
});

test('whoever signs in next trades at once, and reads nothing of the last one', async ({
  desk,
  page,
  world,
}) => {
  const bob = world.as('bob@example.org');
  const lookUps: string[] = [];
  page.on('requestfinished', (request) => {
    if (request.postData()?.includes('"orderStatus"')) lookUps.push(request.url());
  });
  await expect.poll(() => world.keys()).toHaveLength(1);
  await page.clock.install();
  world.fail({ match: 'order', reply: 'hang' });
  world.fail({ match: 'orderStatus', execute: false, reply: { status: 502 }, times: 0 });
  await desk.box('Amount').fill('100');
  await desk.button('Buy/Long').click();
  await expect.poll(() => world.posts('order')).toHaveLength(1);
  await signOutInApp(page);
  await signIn(page, 'bob@example.org');
  bob.hold('BTC', '0.01');
  await desk.tab('Trade').click();
  const toldBefore = desk.told.length;
  await desk.box('Amount').fill('100');
  await desk.button('Buy/Long').click();
  await desk.hears(/^Filled Buy /);
  await desk.ofEach('Close').click();
  await desk.inDialog('Confirm').click();
  await desk.hears('Position closed');
  // The first order's answer is given up after 15 seconds, and the venue asked in its place.
  await page.clock.fastForward(15_000);
  await expect.poll(() => lookUps).not.toEqual([]);
  await page.evaluate(() => new Promise(requestAnimationFrame));
  expect(desk.told.slice(toldBefore).join()).not.toMatch(/may have gone|TP\/SL|error/i);
  await expect(page.getByRole('dialog')).toBeHidden();
});

test('nothing is bought at a price that has run away while the account was got ready', async ({
  openApp,
  page,
  world,
  email,
}) => {
  const match = '/v1/hyperliquid/approve-agent/submit';
  const approval = world.fail({ on: 'backend', match, delayMs: 60_000, times: 0 });
  const desk = new Desk(page);
  await desk.open(openApp, email);
  await desk.box('Amount').fill('100');
  await desk.button('Buy/Long').click();
  world.move(world.away(9));
  world.end(approval);
  await expect.poll(() => world.posts('order')).toHaveLength(1);
  await desk.hears(/^Nothing to fill at that price/);
  expect(world.orders('filled')).toEqual([]);
});

test('a position that was stopped out before the tap reads as closed', async ({
  desk,
  page,
  world,
}) => {
  await expect.poll(() => world.keys()).toHaveLength(1);
  world.hold('BTC', '0.01');
  await page.clock.install();
  await page.clock.fastForward(10_000); // no event tells of it
  await desk.ofEach('Close').click();
  world.hold('BTC', '0');
  await desk.inDialog('Confirm').click();
  await desk.hears('This position is already closed.');
});
