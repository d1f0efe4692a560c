import type { OnrampOrder } from '@contract/backend';
import { expect, test } from 'vitest';
import type { FiatOnrampState } from '../purchase/purchaseView';
import { cashBody, consentMemberCancellable, isProblemReported } from './cashStatus';
import { depositCashCtaState } from './depositCash';

test.each([
  ['', '5', { kind: 'empty' }],
  ['0.', '5', { kind: 'empty' }],
  ['4.99', '5', { kind: 'belowMinimum', min: '5' }],
  ['5.', '5', { kind: 'ready', amount: '5' }],
  ['0.5', 'unknown', { kind: 'ready', amount: '0.5' }],
])('"%s" with the minimum "%s" can be bought: %o', (text, min, state) => {
  expect(depositCashCtaState(text, min, false)).toEqual(state);
  expect(depositCashCtaState(text, min, true)).toEqual({ kind: 'busy' });
});

test.each([
  ['processing', true],
  ['stalled', true],
  // Nothing was paid: no USDC will come.
  ['cardNotApproved', false],
  ['providerReportedProblem', false],
])('while deposits catch up, a purchase that is %s promises USDC: %s', (kind, isPromised) => {
  const state = { kind } as FiatOnrampState;
  const view = { state, railSyncing: true } as Parameters<typeof cashBody>[0];
  const texts = cashBody(view, ((key: string) => key) as never);
  expect(texts.includes('deposit.cashSyncingOpen')).toBe(isPromised);
});

const open = (fields: Partial<OnrampOrder> = {}) =>
  ({ status: 'created', ...fields }) as OnrampOrder;

test.each([
  [{}, true],
  [{ providerStatus: 'failed' }, true],
  [{ providerStatus: 'pending' }, false],
  [{ clientDeliveryTxHash: '0x1' }, false],
  [{ status: 'cancelled' }, false],
])('an open purchase with %o can be cancelled: %s', (fields, expected) => {
  expect(consentMemberCancellable(open(fields))).toBe(expected);
});

test('only when all open purchases have failed is a problem reported', () => {
  const failed = open({ providerStatus: 'failed', providerStatusSource: 'client' });
  expect(isProblemReported([failed, failed])).toBe(true);
  expect(isProblemReported([failed, open()])).toBe(false);
  expect(
    isProblemReported([open({ providerStatus: 'failed', providerStatusSource: 'server' })]),
  ).toBe(false);
  expect(isProblemReported([])).toBe(false);
});
