import { expect, test, type Desk } from './desk';
import { asTimePasses } from './fixtures';
import type { TestWorld } from './world';

/** A buy limit that rests, with both stops, and its edit sheet. */
async function restAndEdit(desk: Desk, world: TestWorld) {
  const price = world.away(-5);
  await desk.chooseType('Market', 'Limit');
  await desk.box('Price (USDC)').fill(price);
  await desk.box('Amount').fill('500');
  await desk.check('TP/SL').click();
  await desk.box('TP Trigger').fill(world.away(10));
  await desk.box('SL Trigger').fill(world.away(-10));
  await desk.button('Buy/Long').click();
  await desk.hears(/^Resting Buy /);
  await desk.button(/^Open Orders \(\d\)$/).click();
  await desk.ofEach('Edit').click();
  await expect(desk.box('Limit price')).toHaveValue(price);
  return price;
}

const resting = (world: TestWorld) => world.orders('open').filter(({ triggerPx }) => !triggerPx);
const restingOne = (world: TestWorld) => resting(world)[0]!;

test('an edited order rests once, with its stops', async ({ desk, page, world }) => {
  await restAndEdit(desk, world);
  const price = world.away(-4);
  await desk.box('Limit price').fill(price);
  await desk.box('Order size').fill('0.01');
  await desk.button('Confirm').dblclick();
  await desk.hears('Order updated');
  expect(resting(world)).toMatchObject([{ origSz: '0.01', limitPx: price }]);
  await desk.button('Conditional (2)').click();
  await expect(page.getByText(/^Take Profit/)).toBeVisible();
  await expect(page.getByText(/^Stop/)).toBeVisible();
});

test('an order of which a part has filled meanwhile is not bought again', async ({
  desk,
  page,
  world,
}) => {
  const price = await restAndEdit(desk, world);
  const { origSz, oid } = restingOne(world);
  world.setMarket('BTC', { depth: 0.001, mid: String(Number(price) - 1) });
  await expect.poll(() => resting(world)[0]?.sz).not.toBe(origSz);
  world.move(world.away(5));
  const { sz } = restingOne(world);
  await desk.box('Limit price').fill(String(Number(price) - 10));
  await desk.button('Confirm').click();
  await expect(page.getByText('Updating your orders. Try again in a moment.')).toBeVisible();
  await expect(desk.box('Order size')).toHaveValue(sz);
  expect(resting(world)).toMatchObject([{ oid, sz }]);

  await desk.button('Confirm').click();
  await expect(page.getByText(/of the cancelled order had filled/)).toBeVisible();
  expect(resting(world)).toMatchObject([{ origSz: sz }]);
});

test('a cancel whose answer is lost tells of the stops that went with the order', async ({
  desk,
  page,
  world,
}) => {
  const price = await restAndEdit(desk, world);
  await page.keyboard.press('Escape');
  const { origSz } = restingOne(world);
  world.setMarket('BTC', { depth: 0.001, mid: String(Number(price) - 1) });
  await expect.poll(() => resting(world)[0]?.sz).not.toBe(origSz);
  world.move(world.away(5));
  const filled = Number(origSz) - Number(restingOne(world).sz);
  await expect(page.getByText(String(Number(filled.toFixed(5))), { exact: true })).toBeVisible();
  world.fail({ match: 'cancel', reply: 'close' });
  await desk.ofEach('Cancel').click();
  await expect(page.getByText(/of the cancelled order had filled/)).toBeVisible();
});

test('the venue cancels the rest of an order: its user hears of the stops that went with it', async ({
  desk,
  page,
  world,
}) => {
  const price = await restAndEdit(desk, world);
  await page.keyboard.press('Escape');
  await page.clock.install();
  const { origSz } = restingOne(world);
  world.setMarket('BTC', { depth: 0.001, mid: String(Number(price) - 1) });
  await expect.poll(() => resting(world)[0]?.sz).not.toBe(origSz);
  world.setAccount({ perp: { '': '10' } });
  world.move(String(Number(price) - 2));
  expect(resting(world)).toEqual([]);
  const told = page.getByRole('dialog');
  await asTimePasses(page, () =>
    expect(told).toContainText(/without its Stop Loss/, { timeout: 500 }),
  );
  await expect(told).toContainText(/without its Take Profit/);
});

test('an order whose answer is lost is not asked for again', async ({ desk, page, world }) => {
  const price = await restAndEdit(desk, world);
  const status = { match: 'orderStatus', execute: false, reply: { status: 503 } };
  const silence = world.fail({ ...status, times: 0 });
  world.fail({ match: 'order', reply: { status: 502 } });
  await desk.box('Limit price').fill(String(Number(price) - 10));
  await desk.button('Confirm').click();
  const told = page.getByRole('alertdialog').or(page.getByRole('dialog'));
  await expect(told.getByText(/^This order may have gone through/)).toBeVisible();
  await expect(page.getByText(/Place it again/)).toBeHidden();
  await desk.inDialog('OK').click();
  await expect(desk.button('Checking your order… Check')).toBeVisible();
  expect(resting(world)).toHaveLength(1);
  world.end(silence);
});

test('an order that is gone when the app ends, with no other in its place, is told once', async ({
  desk,
  page,
  world,
}) => {
  const price = world.away(-5);
  world.rest('BTC', '0.01', price);
  await desk.button('Open Orders (1)').click();
  await desk.ofEach('Edit').click();
  world.fail({ match: 'cancel', reply: 'hang' });
  await desk.box('Limit price').fill(String(Number(price) - 10));
  await desk.button('Confirm').click();
  await expect.poll(() => resting(world)).toEqual([]);
  await page.reload();
  await expect(page.getByText(`at ${price} was cancelled to be changed`)).toBeVisible();
  await desk.inDialog('OK').click();
  const kept = () => page.evaluate(() => Object.keys(localStorage).join());
  await expect.poll(kept).not.toContain('replacedOrder');
});

test('what cannot be placed costs nothing', async ({ desk, page, world }) => {
  const price = await restAndEdit(desk, world);
  const { oid } = restingOne(world);
  const stillRests = () => expect(resting(world)).toMatchObject([{ oid }]);
  await desk.box('Order size').fill('0.00001');
  await desk.button('Confirm').click();
  await expect(page.getByText(/at least 10|minimum/i)).toBeVisible();
  stillRests();

  await desk.box('Order size').fill('0.005');
  await expect(page.getByText(/at least 10|minimum/i)).toBeHidden();
  await desk.box('Limit price').fill(world.away(2));
  await desk.button('Confirm').click();
  await desk.inDialog('Cancel').click();
  await expect(desk.box('Order size')).toHaveValue('0.005');
  stillRests();

  await desk.box('Limit price').fill(price);
  world.fail({ match: 'cancel', execute: false, reply: { status: 502 } });
  await desk.button('Confirm').click();
  await expect(page.getByText(/^This may have gone through/)).toBeVisible();
  stillRests();
  await desk.button('Confirm').click();
  await desk.hears('Order updated');
  expect(resting(world)).toMatchObject([{ origSz: '0.005' }]);
});
