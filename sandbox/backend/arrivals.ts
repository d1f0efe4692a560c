import type { DepositArrival, NotificationData } from '@contract/backend';
import type { Addr, Ms } from '@contract/notation';
import { fixed, fmtFixed, type Fixed } from '../venue/world/decimal';
import { hashText, keyOf } from '../venue/world/random';
import type { World } from '../world';
import { isoOf } from './iso';
import { notify } from './notify';
import type { Arrival } from './records';
import { railStatusOf } from './switches';
import type { BackendUser } from './users';

const SWEEP_MS = 3_000;

export function noteArrival(
  world: World,
  user: BackendUser,
  arrival: Pick<Arrival, 'address' | 'amountUsdc' | 'source' | 'onrampOrderId'> & {
    txHash?: string;
  },
  now: Ms,
): Arrival {
  const { txHash = hashText(keyOf(user.arrivals.length, user.subject), now), ...rest } = arrival;
  const logIndex = user.arrivals.filter((other) => other.txHash === txHash).length;
  const amountUsdc = fmtFixed(fixed(arrival.amountUsdc));
  const seen = { ...rest, amountUsdc, txHash, logIndex, detectedAt: now };
  const noted: Arrival = { ...seen, state: 'detected' };
  user.arrivals.push(noted);

  const { minDepositUsd } = railStatusOf(world);
  const missing = fixed(minDepositUsd) - sumOf(waitingArrivals(user));
  const isBelow: NotificationData = {
    belowMin: '1',
    minUsd: minDepositUsd,
    needUsd: fmtFixed(missing),
  };
  const data = { amount: amountUsdc, ...(missing > 0n ? isBelow : { awaitingApp: '1' }) };
  const id = `arrival-${txHash}-${logIndex}`;
  const title = 'Deposit detected';
  notify(
    world,
    user,
    { id, type: 'money.deposit_detected', title, body: `${amountUsdc} USDC`, data },
    now,
  );
  return noted;
}

/** Those that the user's current wallet can permit. */
export const waitingArrivals = ({ arrivals, wallet }: BackendUser): Arrival[] =>
  arrivals.filter(({ state, address }) => state === 'detected' && isCurrent(address, wallet));

/** Only together do small arrivals reach what the bridge takes. */
export const reachesMinimum = (world: World, arrivals: Arrival[]): boolean =>
  arrivals.length > 0 && sumOf(arrivals) >= fixed(railStatusOf(world).minDepositUsd);

export const sumOf = (arrivals: Arrival[]): Fixed =>
  arrivals.reduce((sum, { amountUsdc }) => sum + fixed(amountUsdc), 0n);

/** Some seconds after the signature, the money is at the venue. */
export function creditDeposits(world: World, user: BackendUser) {
  const now = world.now();
  for (const permit of user.permits) {
    const { depositId, signedAt, owner, arrivals } = permit;
    if (signedAt === null || permit.isCredited || now < signedAt + SWEEP_MS) continue;
    const amount = fmtFixed(sumOf(arrivals));
    permit.isCredited = true;
    for (const arrival of arrivals) arrival.state = 'credited';
    world.venue.deposit(owner, amount, now);
    notify(
      world,
      user,
      {
        id: depositId,
        type: 'money.deposit_credited',
        title: 'Deposit received',
        body: `${amount} USDC can be traded now.`,
        data: { amount },
      },
      now,
    );
  }
}

export function arrivalRows(world: World, user: BackendUser): DepositArrival[] {
  const waiting = waitingArrivals(user);
  const isEnough = reachesMinimum(world, waiting);
  return user.arrivals.toReversed().map((arrival) => {
    const { address, detectedAt, ...row } = arrival;
    const waits = waiting.includes(arrival);
    return {
      ...row,
      detectedAt: isoOf(detectedAt),
      awaitingMin: waits && !isEnough,
      awaitingSignature: waits && isEnough,
      atPreviousWallet: !isCurrent(address, user.wallet),
    };
  });
}

/** Money may come before the wallet was linked for the first time. */
const isCurrent = (address: Addr, wallet: Addr | null) => wallet === null || address === wallet;
