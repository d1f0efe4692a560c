import type { paths, VenueDeposit } from '@contract/backend';
import type { LedgerRow } from '@contract/venue';
import type { Call, Calls } from '../server/calls';
import { isAmount, isSig, isText, optional } from '../server/fields';
import { Refusal } from '../server/reply';
import { arrivalRows, reachesMinimum, waitingArrivals } from './arrivals';
import { isoOf } from './iso';
import { ownPermit, permitFor, takePermit } from './permits';
import { railStatusOf } from './switches';

export function addDepositCalls(calls: Calls<paths>) {
  calls.on('get', '/v1/deposit/rail-status', null, (call) => {
    call.user();
    return railStatusOf(call.world);
  });

  calls.on('get', '/v1/deposit/arrivals', null, (call) => ({
    arrivals: arrivalRows(call.world, call.user()),
  }));

  calls.on('get', '/v1/deposit/venue-arrivals', null, (call) => ({
    deposits: call.user().wallet ? venueDeposits(call) : [],
  }));

  calls.on('get', '/v1/deposit/pending', null, (call) => {
    const user = call.user();
    const arrivals = waitingArrivals(user);
    if (!user.wallet || !reachesMinimum(call.world, arrivals)) return {};
    return permitFor(call.world, user, { owner: user.wallet, arrivals, isForPurchase: false });
  });

  calls.on(
    'post',
    '/v1/deposit/prepare',
    { amountUsd: isAmount, onrampOrderId: optional(isText) },
    (call) => {
      const { amountUsd, onrampOrderId } = call.body;
      const owner = call.wallet();
      const purchase = waitingArrivals(call.user()).find((arrival) =>
        onrampOrderId
          ? arrival.onrampOrderId === onrampOrderId
          : Number(arrival.amountUsdc) === amountUsd,
      );
      if (!purchase || !reachesMinimum(call.world, [purchase])) {
        throw new Refusal(409, 'CONFLICT', 'This purchase waits for no signature.');
      }
      const terms = { owner, arrivals: [purchase], isForPurchase: true };
      return permitFor(call.world, call.user(), terms);
    },
  );

  calls.on('post', '/v1/deposit/submit', { depositId: isText, signature: isSig }, (call) => {
    takePermit(call.world, call.user(), call.body.depositId, call.body.signature);
    return {};
  });

  calls.on('get', '/v1/deposit/{depositId}', null, (call) => {
    const { isCredited, signedAt } = ownPermit(call.user(), call.path.depositId);
    if (isCredited) return { status: 'credited' };
    return { status: signedAt === null ? 'awaiting-signature' : 'sweeping' };
  });
}

/** USDC that other accounts of the venue have sent, newest first. */
function venueDeposits(call: Call): VenueDeposit[] {
  const wallet = call.wallet();
  return call.world.venue
    .ledger(wallet)
    .flatMap((row) => venueDeposit(row, wallet) ?? [])
    .reverse();
}

function venueDeposit({ time, hash, delta }: LedgerRow, wallet: string): VenueDeposit | null {
  if (delta.type !== 'internalTransfer' && delta.type !== 'send') return null;
  if (delta.destination !== wallet || delta.user === wallet) return null;
  return {
    venueHash: hash,
    occurredAt: isoOf(time),
    amountUsdc: delta.type === 'send' ? delta.amount : delta.usdc,
    sourceAddress: delta.user,
    balance: delta.type === 'send' && delta.destinationDex === 'spot' ? 'spot' : 'perp',
  };
}
