/*
 * Tests of money going in and out, run against one sandbox that starts anew before each test.
 * Control calls let USDC arrive at a wallet, the trader signs documents or actions, and the moved
 * clock carries transfers to their end. A deposit goes from arrival to pending permit, to signed
 * submission, to a higher venue balance. A withdrawal runs in another order: the venue carries out
 * the signed action first, and the backend then books it by its nonce. Balances are read from the
 * venue, lists and notifications from the backend.
 */
import type { PermitDoc, WithdrawAction } from '@contract/venue';
import { afterAll, beforeEach, describe, expect, test } from 'vitest';
import { openTestSandbox } from '../testSandbox';
import { Trader } from '../trader';

const { sandbox, clock, control, openTrader, wait, startAnew } = await openTestSandbox();
/**
 * Upper and lower case are mixed, and a booked withdrawal is expected to give back exactly this
 * spelling.
 */
const OTHER = `0x${'Ab'.repeat(20)}`;
const CHAIN = { hyperliquidChain: 'Testnet', signatureChainId: '0x66eee' } as const;
let trader: Trader;

afterAll(() => sandbox.close());
beforeEach(async () => {
  await startAnew();
  trader = await openTrader('ann@example.org');
  clock.now += 1000; // the approvals have used the nonces of this moment
});

const arrive = (amountUsdc: string) =>
  control('/control/account', { email: trader.email, arrival: { amountUsdc } });

async function balance() {
  const { withdrawable } = await trader.read('clearinghouseState', { user: trader.address });
  return Number(withdrawable);
}

const news = async () =>
  (await trader.ask('get', '/v1/notifications')).map(({ type, data }) => ({ type, ...data }));

describe('a deposit', () => {
  const pending = () => trader.ask('get', '/v1/deposit/pending');

  async function submit(depositId: string, document: PermitDoc) {
    const signature = await trader.signDocument(document);
    return trader.ask('post', '/v1/deposit/submit', { depositId, signature });
  }

  async function permit() {
    const { depositId = '', typedData } = await pending();
    return { depositId, document: typedData as PermitDoc };
  }

  test('waits for the minimum, then one permit brings all of it', async () => {
    await arrive('2');
    // 2 USDC is below the minimum of 5, so there is nothing to sign yet.
    expect(await pending()).toEqual({});
    await arrive('3.50');
    const { depositId, document } = await permit();
    // The value counts millionths of a USDC: 2 + 3.50 = 5.5, which is 5500000.
    expect(document.message).toMatchObject({ value: '5500000', nonce: '0' });
    // Asking again must not make a second deposit while the first still waits for its signature.
    expect((await permit()).depositId).toBe(depositId);

    await submit(depositId, document);
    await submit(depositId, document); // as after a lost answer
    expect(await pending()).toEqual({});
    const path = `/v1/deposit/${depositId}` as '/v1/deposit/{depositId}';
    expect(await trader.ask('get', path)).toEqual({ status: 'sweeping' });
    // A trader starts with 1000, and nothing is added while the sweep is under way.
    expect(await balance()).toBe(1000);
    wait(3000);
    // The second wait gives a doubled submission time to show: crediting twice would end at 1011
    // instead of 1005.5.
    wait(3000);
    expect(await balance()).toBe(1005.5);
    const { arrivals } = await trader.ask('get', '/v1/deposit/arrivals');
    expect(arrivals.map(({ amountUsdc, state }) => [amountUsdc, state])).toEqual([
      ['3.5', 'credited'],
      ['2', 'credited'],
    ]);
    // Newest first. One credit covers both arrivals, and the first arrival still lacked 5 - 2 = 3
    // USD when it was detected.
    expect(await news()).toEqual([
      { type: 'money.deposit_credited', amount: '5.5' },
      { type: 'money.deposit_detected', amount: '3.5', awaitingApp: '1' },
      { type: 'money.deposit_detected', amount: '2', belowMin: '1', minUsd: '5', needUsd: '3' },
    ]);
  });

  test('opens the account of somebody who had none', async () => {
    // Made by hand and only signed in, because openTrader gives an account that already has a
    // balance.
    trader = new Trader(sandbox.origin, 'new@example.org', () => clock.now);
    await trader.signIn();
    await arrive('20');
    const role = () => trader.read('userRole', { user: trader.address });
    expect(await role()).toEqual({ role: 'missing' });
    const { depositId, document } = await permit();
    await submit(depositId, document);
    wait(3000);
    expect(await role()).toEqual({ role: 'user' });
    expect(await balance()).toBe(20);
  });

  test.each([
    ['spender', OTHER],
    ['value', '999000000'],
    ['deadline', '9999999999'],
  ])('with another %s in its permit is refused', async (field, value) => {
    await arrive('8');
    const { depositId, document } = await permit();
    // The changed document is the one that gets signed, so the signature fits what was signed but
    // not the permit that the backend handed out.
    const changed = { ...document, message: { ...document.message, [field]: value } };
    await expect(submit(depositId, changed)).rejects.toThrow('INVALID_INPUT');
    // Longer than the 3 seconds after which a good deposit is credited, so an unchanged balance
    // means that nothing is on its way.
    wait(5000);
    expect(await balance()).toBe(1000);
  });

  test('is not brought by a permit that was overtaken, or has run out', async () => {
    await arrive('8');
    const first = await permit();
    // The new arrival raises the sum from 8 to 9, which makes the permit for 8 out of date.
    await arrive('1');
    await expect(submit(first.depositId, first.document)).rejects.toThrow('CONFLICT');
    const second = await permit();
    // An hour passes between handing out the second permit and submitting it, which is past its
    // deadline.
    clock.now += 3_600_000;
    await expect(submit(second.depositId, second.document)).rejects.toThrow('CONFLICT');
    const { depositId, document } = await permit();
    await submit(depositId, document);
    wait(3000);
    // 1000 + 8 + 1: the refused permits lost nothing, and the last one brings both arrivals.
    expect(await balance()).toBe(1009);
  });
});

describe('a withdrawal', () => {
  // The default time is worked out at each call and moves the clock by 1 ms, so no two actions
  // share a nonce.
  const withdraw = (amount: string, time = ++clock.now): WithdrawAction => ({
    type: 'withdraw3',
    ...CHAIN,
    destination: OTHER,
    amount,
    time,
  });
  // The amount told here is 40 in every call; the tests rely on the nonce alone to find the
  // action. The default trader is looked up at the call, after beforeEach has set it.
  const book = (hlActionNonce: number, by = trader) =>
    by.ask('post', '/v1/withdrawals', { destAddress: OTHER, amountUsd: 40, hlActionNonce });

  test('is booked once, as the venue carried it out, and arrives', async () => {
    const action = withdraw('40.5');
    await expect(book(action.time)).rejects.toThrow('NOT_FOUND');
    await trader.post(await trader.signWithWallet(action));
    const row = await book(action.time);
    // 40.5 is what the venue carried out, not the 40 that the booking told.
    expect(row).toMatchObject({ destAddress: OTHER, amountUsdc: '40.5', feeUsdc: '1' });
    expect(await book(action.time)).toEqual(row);
    const { withdrawals } = await trader.ask('get', '/v1/withdrawals');
    expect(withdrawals).toEqual([row]);
    // An account cannot be deleted while its withdrawal is still on the way.
    await expect(trader.ask('delete', '/v1/account')).rejects.toThrow('ACCOUNT_RAILS_PENDING');

    wait(10_000);
    const [landed] = (await trader.ask('get', '/v1/withdrawals')).withdrawals;
    expect(landed).toMatchObject({ state: 'arrived', arrivalTxHash: /^0x/ });
    const dest = { usdc: '40.5', withdrawalId: row.withdrawalId, dest: OTHER };
    expect(await news()).toEqual([
      { type: 'money.withdrawal_completed', ...dest },
      { type: 'money.withdrawal_initiated', ...dest },
    ]);
  });

  test('that was refused, or is somebody else’s, is not booked', async () => {
    // More than the 1000 in the account. The venue's refusal does not make the post throw, so it
    // shows only in the booking.
    const refused = withdraw('5000');
    await trader.post(await trader.signWithWallet(refused));
    await expect(book(refused.time)).rejects.toThrow('NOT_FOUND');
    const good = withdraw('40');
    await trader.post(await trader.signWithWallet(good));
    const stranger = await openTrader('bob@example.org');
    await expect(book(good.time, stranger)).rejects.toThrow('NOT_FOUND');
  });

  test('to another account of the venue is there a deposit', async () => {
    const receiver = await openTrader('bob@example.org');
    const time = ++clock.now;
    const destination = receiver.address;
    const action = { type: 'usdSend', ...CHAIN, destination, amount: '12', time } as const;
    await trader.post(await trader.signWithWallet(action));
    // A transfer inside the venue is booked through the same call as a withdrawal, but has no fee
    // and another network.
    expect(await book(time)).toMatchObject({ network: 'hyperliquid', feeUsdc: '0' });
    const { deposits } = await receiver.ask('get', '/v1/deposit/venue-arrivals');
    expect(deposits).toMatchObject([{ amountUsdc: '12', sourceAddress: trader.address }]);
  });

  test('of a trader stands in the list in every state and on both networks', async () => {
    const past = await openTrader('trader@example.org');
    const list = async () => (await past.ask('get', '/v1/withdrawals')).withdrawals;
    const withdrawals = await list();
    // Time must not move these rows on: the submitted and the stuck one are meant to stay as they
    // are.
    wait(20_000);
    expect(await list()).toEqual(withdrawals);
    const seen = withdrawals.map(({ state, network }) => `${state} ${network}`);
    expect(new Set(seen)).toEqual(
      new Set(['submitted arbitrum', 'stuck arbitrum', 'arrived arbitrum', 'arrived hyperliquid']),
    );
    const spellings = new Set(withdrawals.map(({ destAddress }) => destAddress));
    const addresses = new Set([...spellings].map((address) => address.toLowerCase()));
    // Exactly one address stands in the list in two spellings, so lower case leaves one fewer.
    expect(addresses.size).toBe(spellings.size - 1);
  });
});
