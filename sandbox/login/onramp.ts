/*
 * Starts card purchases for a person and reports how they stand. A start puts a record without a
 * status on the person's list and answers with the checkout link and the id to ask for later.
 * Neither call moves a status on; the report only reads what the shared record holds by then.
 */
import type { loginPaths } from '@contract/login';
import type { Calls } from '../server/calls';
import { isAddr, isFlag, isRecord } from '../server/fields';
import { Refusal } from '../server/reply';

const iso = (time: number) => new Date(time).toISOString();

/** Purchases at the provider of card payments. Each begins when its page is first opened. */
export function addOnrampCalls(calls: Calls<loginPaths>) {
  calls.on(
    'post',
    '/login/onramp',
    { address: isAddr, config: isRecord, useSandbox: isFlag },
    (call) => {
      const { purchases, subject } = call.person();
      // Numbered by the length of the list, so the third purchase ends in `-3`. Ids stay unique
      // only as long as no purchase is removed.
      const id = `${subject}-${purchases.length + 1}`;
      purchases.push({
        id,
        address: call.body.address.toLowerCase(),
        amountUsdc: `${call.body.config.quoteCurrencyAmount}`,
        status: null,
        openedAt: call.now,
        updatedAt: call.now,
      });
      // Base64 can contain `+`, `/` and `=`, which have a meaning of their own in a query, hence
      // the encoding.
      const signature = encodeURIComponent(btoa(`signature of ${id}`));
      return {
        signedUrl: `${call.incoming.origin}/checkout/${id}?theme=dark&signature=${signature}`,
        externalTransactionId: id,
      };
    },
  );

  calls.on('get', '/login/onramp/{id}', null, (call) => {
    // Searches only the caller's own purchases: the id of somebody else's gets the same 404 as one
    // not yet opened.
    const purchase = call.person().purchases.find(({ id }) => id === call.path.id);
    if (!purchase?.status) {
      const code = 'failed_to_fetch_moonpay_transaction_status';
      throw new Refusal(404, code, 'No such transaction');
    }
    const { id, status, openedAt, updatedAt, txHash, amountUsdc } = purchase;
    return {
      status,
      id,
      ...(txHash && { cryptoTransactionId: txHash }),
      ...(status === 'failed' && { failureReason: 'card_declined' }),
      createdAt: iso(openedAt),
      updatedAt: iso(updatedAt),
      quoteCurrencyAmount: amountUsdc,
    };
  });
}
