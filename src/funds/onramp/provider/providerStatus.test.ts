import { expect, test } from 'vitest';
import type { OpenPurchaseKind } from '../orders/purchaseKinds';
import {
  applyStatusRead,
  decodeProviderElement,
  EMPTY_STATUS_MEMORY,
  hintBodyFor,
  isNoTransactionError,
  sameHintElement,
  type ProviderStatusRead,
} from './providerStatus';

const HASH = `0x${'aB'.repeat(32)}`;

test.each([
  [{ status: '' }, null],
  [[{ status: 'pending' }], null],
  [
    { status: 'completed', id: 'm', cryptoTransactionId: HASH, updatedAt: '', more: 1 },
    { status: 'completed', id: 'm', cryptoTransactionId: HASH.toLowerCase() },
  ],
  [{ status: 'completed', cryptoTransactionId: HASH.slice(0, -1) }, { status: 'completed' }],
])('%j is read as %j', (value, element) => {
  expect(decodeProviderElement(value)).toEqual(element);
});

/** Where a purchase stands after each word of the provider, one after the other. */
function told(words: readonly string[], isWindowOver = false): OpenPurchaseKind {
  let memory = EMPTY_STATUS_MEMORY;
  let kind: OpenPurchaseKind = 'checking';
  for (const status of words) {
    const read: ProviderStatusRead =
      status === 'nothing'
        ? { kind: 'none', reason: 'transient' }
        : { kind: 'element', element: { status } };
    ({ memory, next: kind } = applyStatusRead(memory, read, kind, isWindowOver));
  }
  return kind;
}

test.each([
  [['waitingPayment'], 'checking'],
  [['waitingAuthorization'], 'awaitingAuthorization'],
  [['waitingAuthorization', 'failed'], 'cardNotApproved'],
  [['failed'], 'providerReportedProblem'],
  [['failed', 'pending'], 'processing'],
  [['pending', 'failed'], 'processing'],
  [['pending', 'waitingAuthorization', 'nothing'], 'processing'],
  [['completed'], 'processing'],
] as const)('after %j a purchase is "%s"', (words, kind) => {
  expect(told(words)).toBe(kind);
});

test('without a payment by the end of the window, a purchase is in progress', () => {
  expect(told(['nothing'], true)).toBe('paymentInProgress');
  expect(told(['waitingPayment'], true)).toBe('paymentInProgress');
});

test('the provider is asked until the delivery has a hash', () => {
  const stops = (element: { status: string; cryptoTransactionId?: string }) =>
    applyStatusRead(EMPTY_STATUS_MEMORY, { kind: 'element', element }, 'checking', false).stop;
  expect(stops({ status: 'completed' })).toBe(false);
  expect(stops({ status: 'completed', cryptoTransactionId: HASH })).toBe(true);
});

test('the backend hears what is new, and never of the provider’s own trouble', () => {
  const element = { status: 'pending', id: 'm', updatedAt: 'one' };
  expect(hintBodyFor(element, 0)).toEqual({
    status: 'pending',
    observedAt: '1970-01-01T00:00:00.000Z',
    providerTxId: 'm',
    providerUpdatedAt: 'one',
  });
  expect(hintBodyFor({ status: 'serviceFailure' }, 0)).toBeNull();
  expect(sameHintElement(element, { ...element, createdAt: 'later' })).toBe(true);
  expect(sameHintElement(element, { ...element, updatedAt: 'two' })).toBe(false);
  expect(sameHintElement(undefined, element)).toBe(false);
});

test('a transaction that nobody has begun is told by its code, also among other words', () => {
  const code = 'failed_to_fetch_moonpay_transaction_status';
  expect(isNoTransactionError({ code })).toBe(true);
  expect(isNoTransactionError(new Error(`Request failed: ${code} (404)`))).toBe(true);
  expect(isNoTransactionError(new Error('offline'))).toBe(false);
});
