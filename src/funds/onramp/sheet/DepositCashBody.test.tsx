import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { useToast } from '@/ui/notices/toast';
import { press, stage } from '@/ui/testStage';
import type { FiatOnrampController } from '../purchase/fiatOnrampController';
import type { FiatOnrampOrderSession } from '../purchase/purchaseSession';
import { viewOf } from '../purchase/purchaseView';
import { DepositCashBody } from './DepositCashBody';

vi.mock('./DepositCashAmountBody', () => ({ DepositCashAmountBody: () => null }));

const close = vi.fn(async () => {});
const cancelPurchase = vi.fn(async () => false);
const controller = { close, cancelPurchase } as object as FiatOnrampController;

const body = (kind: 'paymentInProgress' | 'processing' | 'refunded') => (
  <DepositCashBody
    view={viewOf(null, {
      session: { kind, order: { orderId: '1' } } as FiatOnrampOrderSession,
      isPolling: false,
    })}
    controller={controller}
    method="card"
    onClose={() => {}}
    onSignedOut={() => {}}
  />
);

test('a purchase that was refunded makes room for the next, and says so', async () => {
  const { rerender } = await stage(body('processing'));
  expect(close).not.toHaveBeenCalled();
  await rerender(body('refunded'));
  expect(close).toHaveBeenCalledTimes(1);
  expect(useToast.getState().message).toMatch('refunded — no USDC was delivered');
});

test('whoever cancels without a network reads that the purchase may still be open', async () => {
  await stage(body('paymentInProgress'));
  const cancel = page.getByRole('button', { name: 'Cancel purchase' });
  await press(cancel);
  await press(cancel.last());
  expect(cancelPurchase).toHaveBeenCalledOnce();
  await expect.poll(() => useToast.getState().message).toMatch('may still be open');
});
