import { beforeEach, describe, expect, test, vi } from 'vitest';
import { DAY_MS } from '@/lib/durations';
import { ANN, BOB, FRIEND, USDC, WithdrawWorld } from '../testing/withdrawWorld';
import type { WithdrawalOrder } from './withdrawDocument';

vi.mock('@/settings/posture', async (original) => ({
  ...(await original<typeof import('@/settings/posture')>()),
  assertSigningAllowed() {},
}));

const INTENT_KEY = `vorlo.pendingIntent.v1.${ANN}.withdraw`;
const TO_ARBITRUM: WithdrawalOrder = { network: 'arbitrum', destination: FRIEND, amountUsdc: '40' };
const SEND: WithdrawalOrder = {
  ...{ network: 'hyperliquid', destination: FRIEND, amountUsdc: '7' },
  feeQuotedUsdc: '0',
};
const KINDS = [TO_ARBITRUM, SEND, { ...SEND, usdcToken: USDC }];

const DONE = { ok: true };
const UNCONFIRMED = { ok: false, unconfirmed: true };
const NOTHING_SENT = { ok: false, unconfirmed: false };

let world: WithdrawWorld;
beforeEach(() => {
  vi.spyOn(console, 'error').mockReturnValue();
  vi.spyOn(console, 'warn').mockReturnValue();
  world = new WithdrawWorld();
  world.signIn(ANN);
});

const start = (order = TO_ARBITRUM, sign = world.signer(ANN)) =>
  world.phone.engine.submitWithdrawal(order, ANN, sign);
const withdraw = (order?: WithdrawalOrder) => world.over(start(order));
const check = () =>
  world.over(world.phone.engine.checkWithdrawal(world.phone.engine.getPendingWithdrawal()!));
async function restart() {
  world.restart();
  world.signIn(ANN);
  await world.over(world.phone.engine.hydratePendingWithdrawal(ANN));
}
const count = (request: string) => world.requests.filter((other) => other === request).length;

/** The money has left once, the backend knows of it, and the next withdrawal may begin. */
async function expectAllDone() {
  await world.pass(1000);
  expect(world.executed).toHaveLength(1);
  expect([...world.booked.values()]).toEqual([ANN]);
  // Until the user has seen it, it is not offered anew.
  expect(await check()).toEqual(DONE);
  world.phone.engine.noteWithdrawalSeen();
  expect(world.phone.engine.getPendingWithdrawal()).toBeNull();
  await world.pass(1000);
  expect(world.device.size).toBe(0);
}

test('between unlocking and posting a withdrawal to Arbitrum only the wallet is asked', async () => {
  expect(await withdraw()).toEqual(DONE);
  await expectAllDone();
  expect(world.requests).toEqual(['sign', 'venue post', 'backend']);
  await world.over(world.phone.engine.bookPendingWithdrawal(ANN));
  await world.over(world.phone.queue.drainPendingWithdrawalRecords(ANN));
  expect(world.requests).toHaveLength(3);
});

describe.each(KINDS)('with $network and token $usdcToken', (order) => {
  test('a lost answer is made up for by the records of the venue', async () => {
    world.troubles.lostAnswer = 1;
    expect(await withdraw(order)).toEqual(DONE);
    await expectAllDone();
    expect(count('venue post')).toBe(1);
    expect(world.balanceReads).toEqual([[ANN, 1]]);
  });

  test('a lost request goes out again with the same bytes, when the user asks for it', async () => {
    world.troubles.lostRequest = 1;
    expect(await withdraw(order)).toMatchObject(UNCONFIRMED);
    expect(await withdraw(order)).toMatchObject(UNCONFIRMED);
    await world.over(world.phone.engine.bookPendingWithdrawal(ANN));
    expect(count('venue post')).toBe(1);
    world.troubles.lostRequest = 0;
    expect(await check()).toEqual(DONE);
    await expectAllDone();
    expect(count('sign')).toBe(1);
    expect(world.posted[1]).toEqual(world.posted[0]);
  });

  test('after a restart the venue is only asked, until the request must be dead', async () => {
    world.troubles.lostRequest = 1;
    await withdraw(order);
    world.troubles.lostRequest = 0;
    await restart();
    expect(await check()).toMatchObject(UNCONFIRMED);
    await world.pass(2.9 * DAY_MS);
    expect(await check()).toMatchObject(UNCONFIRMED);
    await world.pass(0.2 * DAY_MS);
    expect(await check()).toMatchObject(NOTHING_SENT);
    expect(count('venue post')).toBe(1);
    expect(await withdraw(order)).toEqual(DONE);
    await expectAllDone();
  });

  test('an answer lost before a restart is found in the background', async () => {
    world.troubles.lostAnswer = 1;
    void start(order);
    await world.pass(2500);
    expect(world.executed).toHaveLength(1);
    await restart();
    await world.over(world.phone.engine.bookPendingWithdrawal(ANN));
    await expectAllDone();
    expect(count('venue post')).toBe(1);
  });
});

test('what has gone through is told until its owner has seen it, and not sent anew', async () => {
  await withdraw();
  await world.pass(1000);
  for (let starts = 0; starts < 3; starts++) {
    await restart();
    expect(world.phone.engine.getPendingWithdrawal()).toMatchObject({ amountUsdc: '40' });
    expect(await withdraw()).toMatchObject(UNCONFIRMED);
  }
  world.signIn(BOB);
  await world.over(world.phone.engine.hydratePendingWithdrawal(BOB));
  expect(world.phone.engine.getPendingWithdrawal()).toBeNull();
  world.phone.engine.noteWithdrawalSeen();
  world.signIn(ANN);
  await world.over(world.phone.engine.hydratePendingWithdrawal(ANN));
  await expectAllDone();
});

test('whoever looked at a withdrawal that was settled meanwhile is told so', async () => {
  world.troubles.lostAnswer = 1;
  world.troubles.read = 1;
  expect(await withdraw()).toMatchObject(UNCONFIRMED);
  const held = world.phone.engine.getPendingWithdrawal()!;
  world.troubles.read = 0;
  void world.phone.engine.bookPendingWithdrawal(ANN);
  // The tap waits for the background, and sends nothing.
  expect(await world.over(world.phone.engine.checkWithdrawal(held))).toEqual(DONE);
  expect(await world.over(world.phone.engine.checkWithdrawal(held))).toEqual(DONE);
  await expectAllDone();
  expect(count('venue post')).toBe(1);
});

test('a refusal is told in the words of the venue, and ends it', async () => {
  world.troubles.refusal = 1;
  expect(await withdraw()).toEqual({ ...NOTHING_SENT, message: 'Insufficient margin' });
  world.troubles.refusal = 0;
  expect(await withdraw()).toEqual(DONE);
  await expectAllDone();
});

test.each([
  ['while the wallet signs', 1000],
  ['while the record is written', 1504],
])('nothing leaves for somebody who signed out %s', async (_, ms) => {
  const outcome = start();
  await world.pass(ms);
  world.signIn(BOB);
  expect(await world.over(outcome)).toMatchObject(NOTHING_SENT);
  expect(count('venue post')).toBe(0);
  expect(world.device.size).toBe(0);
});

test('a phone that has lost its network sends nothing, and can withdraw once it is back', async () => {
  world.isOffline = true;
  await expect(withdraw()).rejects.toMatchObject({ code: 'terminal.venueUnreachableNothingSent' });
  expect([count('venue post'), world.device.size]).toEqual([0, 0]);
  world.isOffline = false;
  expect(await withdraw()).toEqual(DONE);
  await expectAllDone();
});

test('nothing leaves that the device could not write down', async () => {
  const device = vi.spyOn(world.device, 'set').mockImplementation(() => {
    throw new Error('disk full');
  });
  expect(await withdraw()).toMatchObject({
    ...NOTHING_SENT,
    message: expect.stringContaining('nothing was submitted'),
  });
  expect(count('venue post')).toBe(0);
  device.mockRestore();
});

test('what the device cannot queue is told to the backend at once', async () => {
  const set = world.device.set.bind(world.device);
  vi.spyOn(world.device, 'set').mockImplementation((key, text) => {
    if (key.includes('Queue')) throw new Error('disk full');
    return set(key, text);
  });
  expect(await withdraw()).toEqual(DONE);
  await expectAllDone();
});

test.each([
  ['a damaged record', '{"nonce":', 'could not be read'],
  [
    'a record without a seal',
    JSON.stringify({ owner: ANN, destination: FRIEND, amountUsdc: '40', nonce: 5, at: 5 }),
    'older app version',
  ],
])('%s keeps withdrawals locked, and stays', async (_, text, words) => {
  world.device.set(INTENT_KEY, text);
  expect(await withdraw()).toMatchObject({ ok: false, message: expect.stringContaining(words) });
  const held = world.phone.engine.getPendingWithdrawal();
  if (held) expect(await check()).toMatchObject(UNCONFIRMED);
  await world.over(world.phone.engine.bookPendingWithdrawal(ANN));
  expect(world.requests).toEqual([]);
  expect(world.device.get(INTENT_KEY)).toBe(text);
});

test.each([
  { ...SEND, destination: ANN.toUpperCase().replace('0X', '0x') },
  { ...SEND, amountUsdc: '0.999999' },
  { ...TO_ARBITRUM, amountUsdc: '9.99' },
  { ...TO_ARBITRUM, amountUsdc: '10.1234567' },
  { ...TO_ARBITRUM, destination: 'vitalik.eth' },
])('the wallet is not asked for $amountUsdc to $destination', async (order) => {
  await withdraw(order).catch(() => {});
  expect(world.requests).toEqual([]);
});

test('a withdrawal whose page has gone is not offered anew, neither on its way nor after', async () => {
  const outcome = start();
  await world.pass(1600);
  const onItsWay = world.phone.engine.getPendingWithdrawal()!;
  expect(onItsWay).toMatchObject({ amountUsdc: '40', destination: FRIEND });
  expect(await world.phone.engine.checkWithdrawal(onItsWay)).toMatchObject({ ok: false });
  await world.over(outcome);
  await expectAllDone();
});

test('a second tap is refused while the first one is at work', async () => {
  const first = start();
  expect(await start()).toMatchObject({ message: expect.stringContaining('already being') });
  expect(await world.over(first)).toEqual(DONE);
});

describe('an equal payment of the same day', () => {
  const payment = (at: number) => ({
    time: at,
    hash: '0xOLD',
    delta: { type: 'internalTransfer', usdc: '7.0', user: ANN, destination: FRIEND, fee: '0' },
  });

  test('is not taken for this one', async () => {
    world.earlierRows = [payment(world.now - 0.9 * DAY_MS)];
    world.troubles.lostRequest = 1;
    expect(await withdraw(SEND)).toMatchObject(UNCONFIRMED);
    expect(world.phone.engine.getPendingWithdrawal()).not.toHaveProperty('ambiguous');
    world.troubles.lostRequest = 0;
    expect(await check()).toEqual(DONE);
    await expectAllDone();
  });

  test('that nobody can tell from this one locks withdrawals, and nothing more is asked', async () => {
    world.troubles.lostRequest = 1;
    const outcome = start(SEND);
    await world.pass(2500);
    world.earlierRows = [payment(world.now)];
    expect(await world.over(outcome)).toMatchObject({
      ...UNCONFIRMED,
      message: expect.stringContaining('contact support'),
    });
    await restart();
    const asked = world.requests.length;
    expect(await check()).toMatchObject(UNCONFIRMED);
    expect(await withdraw()).toMatchObject(UNCONFIRMED);
    expect(world.requests).toHaveLength(asked);
  });

  test('cannot be looked for in a part of the ledger', async () => {
    world.isLedgerWhole = false;
    expect(await withdraw(SEND)).toMatchObject({ message: expect.stringContaining('ledger') });
    expect(count('sign')).toBe(0);
  });
});

test('three days are no proof while the ledger cannot be read to its end', async () => {
  world.troubles.lostRequest = 1;
  await withdraw(SEND);
  world.isLedgerWhole = false;
  await restart();
  await world.pass(4 * DAY_MS);
  expect(await check()).toMatchObject(UNCONFIRMED);
});
