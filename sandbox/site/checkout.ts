/*
 * Answers the page and the steps of a card payment under /checkout, for two kinds of record:
 * purchases kept by `world.logins` and card orders kept with the users. A purchase is looked up
 * first; a GET gives it the page, whose buttons post a step back to the same address. Any id that
 * is no purchase falls through to the card orders, where a step must bring the order's client
 * secret.
 */
import type { Incoming } from '../server/incoming';
import type { Reply } from '../server/reply';
import type { World } from '../world';

export const CHECKOUT_PATH = /^\/checkout\/([\w-]+)$/;

const STATUS_AFTER = {
  pay: 'pending',
  authorize: 'waitingAuthorization',
  refuse: 'failed',
} as const;

const NOT_FOUND: Reply = { status: 404, text: 'No such checkout' };
const TOO_LATE: Reply = { status: 409, json: { error: 'This was paid already.' } };

/** Where somebody pays by card: in a page of its own, or within a page of the app. */
export function answerCheckout(world: World, { method, path, body }: Incoming): Reply {
  const id = CHECKOUT_PATH.exec(path)?.[1] ?? '';
  const { do: step, clientSecret } = (body ?? {}) as Record<string, unknown>;
  // Own keys only, so that a step such as "toString" is refused instead of finding something
  // inherited; the cast further down relies on it.
  const isStep = typeof step === 'string' && Object.hasOwn(STATUS_AFTER, step);
  const now = world.now();

  const purchase = world.logins.purchase(id);
  if (purchase && method === 'GET') {
    // Only a purchase without a status gets one here: reloading the page after a refused card
    // leaves it at "failed".
    purchase.status ??= 'waitingPayment';
    return { status: 200, text: PAGE, headers: { 'Content-Type': 'text/html; charset=utf-8' } };
  }
  if (purchase && isStep) {
    // "failed" and "waitingAuthorization" are not final. Refuse and then pay goes from "failed" to
    // "pending", and a second pay gets the 409.
    if (purchase.status === 'pending' || purchase.status === 'completed') return TOO_LATE;
    purchase.status = STATUS_AFTER[step as keyof typeof STATUS_AFTER];
    purchase.updatedAt = now;
    return { status: 200, json: {} };
  }

  const orders = [...world.users.all()].flatMap(({ cardOrders }) => cardOrders);
  const order = orders.find(({ orderId }) => orderId === id);
  // A wrong secret gets the same 404 as an unknown id.
  if (!order || !isStep || order.clientSecret !== clientSecret) return NOT_FOUND;
  if (order.status !== 'awaiting-payment') return TOO_LATE;
  // The other two steps answer 200 and change nothing, so the order stays "awaiting-payment" and
  // can still be paid.
  if (step === 'pay') Object.assign(order, { status: 'pending', paidAt: now });
  return { status: 200, json: {} };
}

const PAGE = `<!doctype html>
<html lang="en">
<meta name="viewport" content="width=device-width">
<title>Checkout of the sandbox</title>
<style>
  body { margin: 40px auto; max-width: 320px; font: 16px sans-serif; }
  button { display: block; width: 100%; margin: 12px 0; padding: 12px; font: inherit; }
</style>
<h1>Checkout</h1>
<p role="status">Play money, real steps.</p>
<button data-do="pay">Pay</button>
<button data-do="authorize">Ask the bank first</button>
<button data-do="refuse">Refuse the card</button>
<button>Leave</button>
<script>
  const said = document.querySelector('[role=status]');
  for (const button of document.querySelectorAll('button')) {
    button.onclick = async () => {
      const step = button.dataset.do;
      if (!step) return window.close();
      const answer = await fetch(location.href, {
        method: 'POST',
        body: JSON.stringify({ do: step }),
      });
      said.textContent = answer.ok ? button.textContent + ': done' : 'This was paid already.';
    };
  }
</script>
</html>
`;
