/*
 * Answers what a user has earned by referrals, takes a friend's code and books claims. referralOf
 * builds the whole answer from defaults, the user's fills and whatever is set in user.referral;
 * the handlers for apply and claim check their rules against that same answer. A claim moves money
 * in two steps: the handler turns pending into available and leaves a note in user.claim, and
 * payRewards later pays that note out at the venue and turns available into paid.
 */
import type { paths, Referral } from '@contract/backend';
import type { Dec } from '@contract/notation';
import type { Call, Calls } from '../server/calls';
import { Refusal } from '../server/reply';
import { fixed, fmtFixed, times } from '../venue/world/decimal';
import { keyOf } from '../venue/world/random';
import type { World } from '../world';
import { isoOf } from './iso';
import { notify } from './notify';
import type { BackendUser } from './users';

const UNLOCK_VOLUME = '10000';
const LEAST_CLAIM = '10';
const BETWEEN_CLAIMS_MS = 86_400_000;
const PAID_AFTER_MS = 10_000;
const CODE_LETTERS = 6;

export function addReferralCalls(calls: Calls<paths>) {
  calls.on('get', '/v1/referrals/me', null, referralOf);

  calls.on('post', '/v1/referrals/apply', { code: isCode }, (call) => {
    const { referralCode, referredBy } = referralOf(call);
    const { code } = call.body;
    if (code === referralCode) refuse('This is your own code.');
    if (referredBy) refuse('You have used a code before.');
    if (Number(volumeOf(call.world, call.user())) > 0)
      refuse('A code is for before the first trade.');
    call.user().referral.referredBy = code.toLowerCase();
    return {};
  });

  calls.on('post', '/v1/referrals/claim', null, (call) => {
    const user = call.user();
    // The address is not used here, but a claim needs one: payRewards pays nothing to a user
    // without a wallet.
    call.wallet();
    const { rewards, payoutsEnabled, lastClaim } = referralOf(call);
    if (!payoutsEnabled) refuse('Payouts are paused.');
    if (fixed(rewards.pending) < fixed(LEAST_CLAIM)) refuse(`Claim from ${LEAST_CLAIM} USDC on.`);
    if (lastClaim && Date.parse(lastClaim.createdAt) + BETWEEN_CLAIMS_MS > call.now) {
      refuse('You can claim once a day.');
    }
    // The amount is fixed now. With 14.25 pending, available grows by 14.25 and pending drops to
    // 0; payRewards later takes exactly this amount off again.
    user.claim = { amountUsdc: rewards.pending, at: call.now };
    user.referral.lastClaim = { status: 'queued', createdAt: isoOf(call.now) };
    user.referral.rewards = {
      ...rewards,
      pending: '0',
      available: plus(rewards.available, rewards.pending),
    };
    return {};
  });
}

/** What was claimed reaches the main lane a little later. */
export function payRewards(world: World, user: BackendUser) {
  const now = world.now();
  const { claim, wallet, referral } = user;
  if (!claim || !wallet || now < claim.at + PAID_AFTER_MS) return;
  const { amountUsdc: amount, at } = claim;
  // Cleared so that the next call finds no claim and does not pay a second time.
  user.claim = null;
  world.venue.pay(wallet, amount, now);
  const { pending, available, paid } = { ...NO_REWARDS, ...referral.rewards };
  referral.rewards = {
    pending,
    available: fmtFixed(fixed(available) - fixed(amount)),
    paid: plus(paid, amount),
  };
  // The time stays that of the claim, not of the payment, because the daily limit counts from it.
  referral.lastClaim = { status: 'paid', createdAt: isoOf(at) };
  const news = { title: 'Reward paid', body: `${amount} USDC`, data: { amount } };
  notify(world, user, { id: `reward-${at}`, type: 'money.reward_paid', ...news }, now);
}

/** Nobody leaves while money waits for them; what is too little to claim keeps nobody. */
export const hasRewards = ({ referral: { rewards } }: BackendUser): boolean =>
  Number(rewards?.pending ?? 0) >= Number(LEAST_CLAIM) || Number(rewards?.available ?? 0) > 0;

const NO_REWARDS = { pending: '0', available: '0', paid: '0' };

/**
 * What is set for the user overrides the defaults. Rewards are merged on their own and last, as a
 * partial set of them would otherwise replace the whole.
 */
function referralOf(call: Pick<Call, 'world' | 'incoming' | 'user'>) {
  const user = call.user();
  const referralCode = codeOf(user);
  const lifetimeVolume = volumeOf(call.world, user);
  return {
    referralCode,
    shareUrl: `${call.incoming.origin}/i/${referralCode}`,
    codeUnlocked: Number(lifetimeVolume) >= Number(UNLOCK_VOLUME),
    unlockVolumeUsd: UNLOCK_VOLUME,
    lifetimeVolume,
    payoutPct: '0.2',
    invitedCount: 0,
    fundedCount: 0,
    activeTraderCount: 0,
    payoutsEnabled: true,
    ...user.referral,
    rewards: { ...NO_REWARDS, currency: 'USDC', ...user.referral.rewards },
  } satisfies Referral;
}

/**
 * The shift by 0 makes the key unsigned, so no minus sign gets into the code. Short results are
 * filled up from the left: 35 becomes Z and then VVVVVZ. Long ones keep their last six characters.
 */
const codeOf = ({ subject }: BackendUser): string =>
  (keyOf(0, subject) >>> 0)
    .toString(36)
    .toUpperCase()
    .padStart(CODE_LETTERS, 'V')
    .slice(-CODE_LETTERS);

function volumeOf({ venue }: World, { wallet }: BackendUser): Dec {
  const fills = wallet ? venue.fillsSince(wallet, 0) : [];
  const volume = fills.reduce((sum, { px, sz }) => sum + times(fixed(px), fixed(sz)), 0n);
  // Cuts off the last six digits of the fixed-point sum, rounding down.
  return fmtFixed(volume - (volume % 1_000_000n));
}

const plus = (a: Dec, b: Dec): Dec => fmtFixed(fixed(a) + fixed(b));

function isCode(value: unknown) {
  return typeof value === 'string' && /^[A-Z0-9]+$/.test(value);
}

function refuse(reason: string): never {
  throw new Refusal(409, 'CONFLICT', reason);
}
