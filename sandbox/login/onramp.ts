import type { loginPaths } from '@contract/login';
import type { Calls } from '../server/calls';
import { isAddr, isFlag, isRecord } from '../server/fields';
import { Refusal } from '../server/reply';

/** How long a purchase takes to be delivered; every one of them succeeds. */
const DELIVERY_MS = 10_000;

export function addOnrampCalls(calls: Calls<loginPaths>) {
  calls.on(
    'post',
    '/login/onramp',
    { address: isAddr, config: isRecord, useSandbox: isFlag },
    (call) => {
      const { purchases, subject } = call.person();
      const id = `${subject}-${purchases.length + 1}`;
      purchases.push({ id, at: call.now, usdc: call.body.config.quoteCurrencyAmount });
      return { signedUrl: `${call.incoming.origin}/checkout/${id}`, externalTransactionId: id };
    },
  );

  calls.on('get', '/login/onramp/{id}', null, (call) => {
    const purchase = call.person().purchases.find(({ id }) => id === call.path.id);
    if (!purchase) {
      const code = 'failed_to_fetch_moonpay_transaction_status';
      throw new Refusal(404, code, 'No such transaction');
    }
    const isDelivered = call.now - purchase.at >= DELIVERY_MS;
    return {
      status: isDelivered ? 'completed' : 'pending',
      id: purchase.id,
      createdAt: new Date(purchase.at).toISOString(),
      quoteCurrencyAmount: purchase.usdc,
    };
  });
}
