/*
 * Hands out typed data that lets the bridge draw a user's USDC arrivals, and takes the signature
 * for it. permitFor reuses or stores a permit; takePermit rebuilds the same document, checks who
 * signed it and marks the arrivals as sweeping. Both judge a permit by isUsable, which looks at
 * the user's other permits and at the state of the arrivals. The stored fields must stay as they
 * were handed out, or the digest no longer fits the signature.
 */
import type { DepositPermit } from '@contract/backend';
import type { Addr, Ms, Sig } from '@contract/notation';
import type { PermitDoc } from '@contract/venue';
import { recoverAddress, typedDataDigest } from '../keys';
import { notFound, Refusal } from '../server/reply';
import { MILLIONTH } from '../venue/world/decimal';
import type { World } from '../world';
import { sumOf, waitingArrivals } from './arrivals';
import type { Arrival, Permit } from './records';
import type { BackendUser } from './users';

const LIFETIME_MS = 3_600_000;
/** A permit that is about to run out would be signed in vain. */
const LEAST_LEFT_MS = 300_000;

/**
 * The domain goes into the digest, so a name, version or chain id that differs from the token
 * contract's own would make the signature useless there.
 */
const RAILS = {
  mainnet: {
    domain: {
      name: 'USD Coin',
      version: '2',
      chainId: 42161,
      verifyingContract: '0xaf88d065e77c8cc2239327c5edb3a432268e5831',
    },
    bridge: '0x2df1c51e09aecf9cacb7bc98cb1742757f163df7',
  },
  testnet: {
    domain: {
      name: 'USDC',
      version: '2',
      chainId: 421614,
      verifyingContract: '0x75faf114eafb1bdbe2f0316df893fd58ce46aa4d',
    },
    bridge: '0x08cfc1b6b2dcf36a1480b99353a354aa8ac56f89',
  },
} as const;

/** The one that still waits for just these arrivals, else a new one. */
export function permitFor(
  world: World,
  user: BackendUser,
  { owner, arrivals, isForPurchase }: Pick<Permit, 'owner' | 'arrivals' | 'isForPurchase'>,
): DepositPermit {
  const now = world.now();
  let permit = user.permits.find(
    (known) =>
      known.isForPurchase === isForPurchase &&
      haveSame(known.arrivals, arrivals) &&
      isUsable(user, known, now + LEAST_LEFT_MS),
  );
  if (!permit) {
    // The deadline is in whole seconds, rounded down: made at 1,000,500 ms, the permit runs out at
    // second 4,600.
    permit = {
      depositId: `deposit-${user.permits.length + 1}-${now}`,
      owner,
      arrivals,
      isForPurchase,
      nonce: nextNonce(user, owner),
      deadline: Math.floor((now + LIFETIME_MS) / 1000),
      signedAt: null,
      isCredited: false,
    };
    user.permits.push(permit);
  }
  return { depositId: permit.depositId, typedData: permitDocument(world, permit) };
}

export function takePermit(world: World, user: BackendUser, depositId: string, signature: Sig) {
  const permit = ownPermit(user, depositId);
  // The signer is checked before the early return below, so a repeat needs the owner's signature
  // too. That return must in turn come before isUsable, which is false for a permit already
  // signed.
  const signer = recoverAddress(typedDataDigest(permitDocument(world, permit)), signature);
  if (signer !== permit.owner) {
    throw new Refusal(400, 'INVALID_INPUT', 'The permit was not signed by its owner.');
  }
  // Sent again because the first answer was lost.
  if (permit.signedAt !== null) return;
  // Unless it is for a purchase, a permit has to cover just the arrivals that wait now. If one
  // more came in since it was handed out, it is refused.
  const isWhole = permit.isForPurchase || haveSame(permit.arrivals, waitingArrivals(user));
  if (!isWhole || !isUsable(user, permit, world.now())) {
    throw new Refusal(409, 'CONFLICT', 'This permit is out of date.');
  }
  permit.signedAt = world.now();
  // Permits refer to the arrival objects themselves, so another permit that names one of these
  // stops being usable as well.
  for (const arrival of permit.arrivals) arrival.state = 'sweeping';
}

export function ownPermit(user: BackendUser, depositId: string): Permit {
  const permit = user.permits.find((known) => known.depositId === depositId);
  if (!permit) throw notFound('This deposit');
  return permit;
}

/**
 * Signing one permit raises the owner's next nonce, which also puts the owner's other unsigned
 * permits out of use. A changed wallet does the same.
 */
function isUsable(user: BackendUser, permit: Permit, at: Ms): boolean {
  return (
    permit.signedAt === null &&
    permit.owner === user.wallet &&
    permit.nonce === nextNonce(user, permit.owner) &&
    permit.deadline * 1000 > at &&
    permit.arrivals.every(({ state }) => state === 'detected')
  );
}

/**
 * Signed permits count whether credited or not: after two of them the next nonce is 2.
 */
const nextNonce = ({ permits }: BackendUser, owner: Addr): number =>
  permits.filter((permit) => permit.owner === owner && permit.signedAt !== null).length;

/**
 * Compares by identity and regardless of order. The check of the lengths keeps a mere subset from
 * passing.
 */
const haveSame = (some: Arrival[], others: Arrival[]): boolean =>
  some.length === others.length && some.every((arrival) => others.includes(arrival));

function permitDocument({ options }: World, permit: Permit): PermitDoc {
  const { domain, bridge } = RAILS[options.network];
  // The value is in whole millionths, so arrivals of 12.5 give 12500000, and the bigint division
  // cuts off what is finer.
  return {
    domain,
    types: {
      EIP712Domain: [
        { name: 'name', type: 'string' },
        { name: 'version', type: 'string' },
        { name: 'chainId', type: 'uint256' },
        { name: 'verifyingContract', type: 'address' },
      ],
      Permit: [
        { name: 'owner', type: 'address' },
        { name: 'spender', type: 'address' },
        { name: 'value', type: 'uint256' },
        { name: 'nonce', type: 'uint256' },
        { name: 'deadline', type: 'uint256' },
      ],
    },
    primaryType: 'Permit',
    message: {
      owner: permit.owner,
      spender: bridge,
      value: `${sumOf(permit.arrivals) / MILLIONTH}`,
      nonce: `${permit.nonce}`,
      deadline: `${permit.deadline}`,
    },
  };
}
