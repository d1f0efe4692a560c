import { expect, test } from 'vitest';
import { onrampOrderStateKey } from './onrampOrderState';

test.each([
  [{ status: 'cancelled', providerStatus: 'completed' }, 'cashRowCancelledPaying'],
  [{ status: 'cancelled' }, 'paymentInProgress'],
  [{ provider: 'crossmint', providerStatus: 'failed' }, 'processingWith'],
  [{ addressIsCurrent: false, providerStatus: 'pending' }, 'previousWalletTitle'],
  [{ providerStatus: 'waitingAuthorization' }, 'cashRowAwaitingApproval'],
  [{ providerStatus: 'failed', deliveryTxHash: '0x1' }, 'cashProblemReported'],
  [{ clientDeliveryTxHash: '0x1' }, 'processingWith'],
] as const)('the purchase %j reads %s', (fields, key) => {
  const order = { status: 'created', provider: 'privy-moonpay', ...fields } as const;
  expect(onrampOrderStateKey(order)).toBe(`deposit.${key}`);
});
