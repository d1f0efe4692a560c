import { expect, test, vi } from 'vitest';
import { useToast } from '@/ui/notices/toast';
import { stage } from '@/ui/testStage';
import type { FiatOnrampController } from '../purchase/fiatOnrampController';
import { IDLE_VIEW, type FiatOnrampState } from '../purchase/purchaseView';
import { DepositCashBody } from './DepositCashBody';

vi.mock('./DepositCashAmountBody', () => ({ DepositCashAmountBody: () => null }));

const close = vi.fn(async () => {});
const controller = { close } as object as FiatOnrampController;

const body = (kind: 'processing' | 'refunded') => (
  <DepositCashBody
    view={{ ...IDLE_VIEW, state: { kind, order: { orderId: '1' } } as FiatOnrampState }}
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
