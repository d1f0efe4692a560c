/*
 * Books withdrawals that the venue has already carried out and follows them until they land. A
 * booking starts from a nonce, finds the venue's payment with it and becomes a row on the user,
 * which the list and the address check then read. Landing changes that same row in place, so later
 * answers show the new state. Booking and landing each send a notification; the past withdrawals
 * of a trader are added without one.
 */
import type { paths, Withdrawal } from '@contract/backend';
import type { Ms } from '@contract/notation';
import type { Call, Calls } from '../server/calls';
import { isAddr, isAmount, isWhole, oneOf, optional } from '../server/fields';
import { notFound } from '../server/reply';
import type { Payment } from '../venue/venue';
import { hashText, keyOf } from '../venue/world/random';
import type { World } from '../world';
import { isoOf } from './iso';
import { notify } from './notify';
import { horizonOf, learnOf } from './reading';
import type { BackendUser } from './users';

export function addWithdrawalCalls(calls: Calls<paths>) {
  calls.on('get', '/v1/withdrawals', null, (call) => {
    const user = call.user();
    const horizon = horizonOf(user, call.now);
    // Rows newer than the horizon stay hidden though they are booked. The reversal below works on
    // a fresh array, so the stored order, oldest first, is untouched.
    const known = user.withdrawals.filter(({ at }) => at <= horizon);
    return { withdrawals: known.map(({ row }) => row).reverse() };
  });

  calls.on(
    'post',
    '/v1/withdrawals',
    {
      destAddress: isAddr,
      amountUsd: isAmount,
      hlActionNonce: isWhole,
      network: optional(oneOf('hyperliquid')),
      feeQuotedUsdc: optional((value) => value === 0 || isAmount(value)),
    },
    (call) => book(call, call.body.hlActionNonce),
  );

  // Looks at every booked row, whatever its state or the horizon. An absent network counts as
  // Arbitrum both in the query and in the row, and without an address nothing matches.
  calls.on('get', '/v1/withdrawals/dest-known', null, (call) => {
    const { query } = call.incoming;
    const address = query.get('address')?.toLowerCase();
    const network = query.get('network') ?? 'arbitrum';
    const known = call
      .user()
      .withdrawals.some(
        ({ row }) => row.destAddress.toLowerCase() === address && networkOf(row) === network,
      );
    return { known };
  });
}

/** After a while the money is where it was sent. */
export function landWithdrawals(world: World, user: BackendUser) {
  const now = world.now();
  for (const { at, landsAt, row } of user.withdrawals) {
    // An arrived row is skipped, so its arrival is told once. Past rows have no landing time, so a
    // submitted one among them stays submitted.
    if (row.state !== 'submitted' || landsAt === null || now < landsAt) continue;
    row.state = 'arrived';
    if (networkOf(row) === 'arbitrum') row.arrivalTxHash = hashText(keyOf(0, row.withdrawalId), at);
    tell(world, user, row, now);
  }
}

/** What a trader withdrew before the first sign-in: to Arbitrum, there is one in each state. */
export function bookPast({ venue }: World, user: BackendUser) {
  // Any row at all stops this, so a second call adds no duplicates.
  if (!user.wallet || !user.email?.startsWith('trader') || user.withdrawals.length > 0) return;
  const states = ['arrived', 'stuck', 'submitted'];
  for (const payment of venue.payments(user.wallet)) {
    // Only Arbitrum payments use up a state. Payments to Arbitrum, Hyperliquid and Arbitrum again
    // become arrived, arrived and stuck; once the three states are gone, the rest have arrived.
    const state = (payment.network === 'arbitrum' && states.shift()) || 'arrived';
    const row = { ...withdrawalRow(payment), state };
    user.withdrawals.push({ nonce: payment.nonce, at: payment.time, landsAt: null, row });
  }
}

/** Whatever the caller says, the row tells what the venue has carried out. */
function book(call: Call, nonce: Ms): Withdrawal {
  const user = call.user();
  const booked = user.withdrawals.find((known) => known.nonce === nonce);
  // A repeated call gets the same row in its present state and sends no second notification.
  if (booked) return booked.row;
  const payments = call.world.venue.payments(call.wallet());
  const payment = payments.find((made) => made.nonce === nonce);
  if (!payment || !learnOf(call, { timestamp: payment.time })) throw notFound('This withdrawal');
  const row = withdrawalRow(payment);
  // Counted from the payment, not from the booking: paid at 1,000 with a transit of 60,000 it
  // lands at 61,000, however late it was booked.
  const landsAt = payment.time + call.world.transitMs;
  user.withdrawals.push({ nonce, at: payment.time, landsAt, row });
  tell(call.world, user, row, call.now);
  return row;
}

function withdrawalRow({ nonce, network, destination, ...payment }: Payment): Withdrawal {
  return {
    withdrawalId: `withdrawal-${nonce}`,
    destAddress: destination,
    amountUsdc: payment.amount,
    feeUsdc: payment.fee,
    state: 'submitted',
    createdAt: isoOf(payment.time),
    network,
    venueHash: payment.hash,
  };
}

const networkOf = ({ network = 'arbitrum' }: Withdrawal) => network;

function tell(
  world: World,
  user: BackendUser,
  { withdrawalId, state, amountUsdc, destAddress }: Withdrawal,
  at: Ms,
) {
  // The word also ends the notification's id, so nonce 5 gives `withdrawal-5-initiated` and later
  // `withdrawal-5-completed`, two separate records.
  const [word, title] =
    state === 'arrived' ? ['completed', 'Withdrawal arrived'] : ['initiated', 'Withdrawal sent'];
  const data = { usdc: amountUsdc, withdrawalId, dest: destAddress };
  const type = `money.withdrawal_${word}`;
  notify(
    world,
    user,
    { id: `${withdrawalId}-${word}`, type, title, body: `${amountUsdc} USDC`, data },
    at,
  );
}
