/*
 * Tests of buying USDC with a card, by a buyer who is new in each test. In the first way an order
 * is created, a provider page is signed and attached to it, and the buyer presses the buttons of
 * that page. In the second way a session gives an order and a secret, and the checkout is paid
 * with that secret. Both end with USDC that has arrived and still needs a signed permit to become
 * a deposit. The clock stands in for the time that a delivery takes.
 */
import type { PermitDoc } from '@contract/venue';
import { afterAll, beforeEach, describe, expect, test } from 'vitest';
import { openTestSandbox } from '../testSandbox';
import { Trader } from '../trader';

const { sandbox, clock, control, wait, startAnew } = await openTestSandbox();
let buyer: Trader;
/**
 * Not set back between tests, so each create call has a key of its own. A repeated key would give
 * back the earlier order instead of making one.
 */
let keys = 0;

afterAll(() => sandbox.close());
beforeEach(async () => {
  await startAnew();
  buyer = new Trader(sandbox.origin, 'new@example.org', () => clock.now);
  await buyer.signIn();
});

const create = (acknowledgeOpenOrders?: string[]) =>
  buyer.ask('post', '/v1/onramp/orders', {
    amount: '250',
    amountUnit: 'usdc',
    paymentMethod: 'card',
    idempotencyKey: `key-${++keys}`,
    acknowledgeOpenOrders,
  });

const sign = () =>
  buyer.ask('post', '/login/onramp', {
    address: buyer.address,
    config: {
      currencyCode: 'USDC_ARBITRUM',
      paymentMethod: 'credit_debit_card',
      quoteCurrencyAmount: 250,
      uiConfig: { theme: 'dark' },
    },
    useSandbox: false,
  });

const attach = (orderId: string, providerRef: string) =>
  buyer.ask('post', `/v1/onramp/order/${orderId}/attach` as '/v1/onramp/order/{orderId}/attach', {
    provider: 'privy-moonpay',
    providerRef,
    address: buyer.address,
  });

const hint = (orderId: string, status: string) =>
  buyer.ask(
    'post',
    `/v1/onramp/order/${orderId}/provider-status` as '/v1/onramp/order/{orderId}/provider-status',
    { status, observedAt: new Date(clock.now).toISOString() },
  );

const atProvider = (id: string) => buyer.ask('get', `/login/onramp/${id}` as '/login/onramp/{id}');

/**
 * A plain fetch, so that a refusal comes back as a status to compare and is not thrown.
 */
const press = (url: string, step: string, clientSecret?: string) =>
  fetch(url, { method: 'POST', body: JSON.stringify({ do: step, clientSecret }) });

/**
 * The order of calls matters: the page's reference exists only after signing, and attaching needs
 * both it and the order.
 */
async function openCheckout() {
  const { orderId } = await create();
  const { signedUrl, externalTransactionId: ref } = await sign();
  await attach(orderId, ref);
  return { orderId, signedUrl, ref };
}

describe('a purchase in a window of its own', () => {
  test('is known to the provider once its page was opened, and ends as a deposit', async () => {
    const { orderId, signedUrl, ref } = await openCheckout();
    await expect(atProvider(ref)).rejects.toThrow('failed_to_fetch_moonpay_transaction_status');
    // Fetching the page is what makes the purchase known; before it, the same question failed.
    expect(await (await fetch(signedUrl)).text()).toContain('Pay');
    expect(await atProvider(ref)).toMatchObject({ status: 'waitingPayment' });
    // The steps build on each other on one page. A refused card leaves the purchase failed, yet
    // the same page can still be paid.
    for (const [step, status] of [
      ['authorize', 'waitingAuthorization'],
      ['refuse', 'failed'],
      ['pay', 'pending'],
    ] as const) {
      await press(signedUrl, step);
      expect(await atProvider(ref)).toMatchObject({ status });
    }
    // Once paid, the page takes no second payment.
    expect((await press(signedUrl, 'pay')).status).toBe(409);
    await hint(orderId, 'pending');
    expect((await buyer.ask('get', '/v1/onramp/orders')).orders).toMatchObject([
      { orderId, providerStatus: 'pending', hasPaymentEvidence: true },
    ]);

    wait(10_000);
    // The provider's transaction and the arrival at the wallet share one hash, which ties the two
    // records together.
    const { cryptoTransactionId: txHash } = await atProvider(ref);
    const { arrivals } = await buyer.ask('get', '/v1/deposit/arrivals');
    expect(arrivals).toMatchObject([
      {
        txHash,
        source: 'card',
        onrampOrderId: orderId,
        amountUsdc: '250',
        awaitingSignature: true,
      },
    ]);
    expect((await buyer.ask('get', '/v1/onramp/orders')).orders).toEqual([]);
    // The delivery has closed the order, so a late report about it is refused.
    await expect(hint(orderId, 'completed')).rejects.toThrow('ONRAMP_ORDER_CLOSED');
  });

  test('stands in the way of the next until that one names it', async () => {
    const first = await openCheckout();
    await expect(create()).rejects.toThrow('ONRAMP_ORDER_OPEN');
    // Naming the open order counts as consent, and the new order keeps the id in
    // consentedOrderIds.
    const second = await create([first.orderId]);
    const { externalTransactionId } = await sign();
    // The first order already has a purchase of its own and cannot take another reference.
    await expect(attach(first.orderId, externalTransactionId)).rejects.toThrow('CONFLICT');
    expect(await attach(second.orderId, externalTransactionId)).toMatchObject({
      providerRef: externalTransactionId,
      consentedOrderIds: [first.orderId],
    });
  });

  test('that nobody pays for is given up after an hour', async () => {
    await openCheckout();
    wait(3_600_000);
    expect((await buyer.ask('get', '/v1/onramp/pending')).orders).toEqual([]);
    // Names no earlier order and must not throw: the forgotten purchase no longer stands in the
    // way.
    await create();
  });

  // The rail is disabled in both rows; syncing has a code of its own, which goes before the
  // general one.
  test.each([
    [{ enabled: false, syncing: true }, 'DEPOSIT_RAIL_SYNCING'],
    [{ enabled: false, paused: true }, 'UNAVAILABLE'],
  ])('follows the switches of the rail: %o', async (fiatOnramp, code) => {
    await control('/control/flags', { fiatOnramp });
    await expect(create()).rejects.toThrow(code);
  });
});

test('a purchase within the app is paid by who knows its secret, and can be deposited alone', async () => {
  const session = await buyer.ask('post', '/v1/onramp/session', { amountUsd: 60 });
  const { orderId, clientSecret } = session;
  const url = `${sandbox.origin}/checkout/${orderId}`;
  const order = () =>
    buyer.ask('get', `/v1/onramp/order/${orderId}` as '/v1/onramp/order/{orderId}');
  // A wrong secret is answered as if there were no such checkout.
  expect((await press(url, 'pay', 'guessed')).status).toBe(404);
  expect(await order()).toMatchObject({ status: 'awaiting-payment' });
  await press(url, 'pay', clientSecret);
  expect(await order()).toMatchObject({ status: 'pending' });
  wait(10_000);
  expect(await order()).toMatchObject({ status: 'delivered', deliveredUsdc: '60' });

  const purchase = { amountUsd: 60, onrampOrderId: orderId };
  // Naming the order prepares a deposit of this purchase alone.
  const { depositId, typedData } = await buyer.ask('post', '/v1/deposit/prepare', purchase);
  const signature = await buyer.signDocument(typedData as PermitDoc);
  // Signing changes nothing yet: the checkout stays pending until the deposit is credited, 3
  // seconds after it was submitted.
  expect(await buyer.ask('get', '/v1/onramp/pending')).toMatchObject({ orderId, amountUsd: '60' });
  await buyer.ask('post', '/v1/deposit/submit', { depositId, signature });
  wait(3000);
  expect(await buyer.ask('get', '/v1/onramp/pending')).toEqual({ orders: [] });
});
