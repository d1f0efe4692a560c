import { currentWalletKind } from '@/auth/wallet/walletKind';
import { IntentSessionChangedError } from '@/execution/posting/venueErrors';
import { ensureKey, type OrderSession } from '@/execution/session/agentSession';
import { still } from '@/execution/session/orderOwner';
import { errors } from '@/i18n/en/qel/errors';
import { IN_SPOT_SENTENCE } from '@/i18n/sentences';
import { UserError, withTail } from '@/i18n/userError';
import { transferAmountString } from '@/lib/usdcAmount';
import { assertSigningAllowed } from '@/settings/posture';
import { keepsSpotApart } from '@/venue/account/mode/accountMode';
import { ACCOUNT_MODE_FRESH_MS } from '@/venue/account/mode/accountModes';
import { classTransferLeg } from './classTransferLeg';
import { EarnUnconfirmedError, fail } from './earnErrors';
import { earnRoad, type EarnRoad } from './earnRoad';
import { lendingLeg, type Lending } from './lendingLeg';
import { settleEarlier } from './settleEarlier';

export const EARN_MIN_SUBSCRIBE_USDC = 1;
/** How USDC that has just moved is waited for in Spot. */
export const EARN_SPOT_VISIBILITY_POLL = { intervalMs: 500, attempts: 12 };

export interface EarnRequest {
  op: 'subscribe' | 'redeem';
  amountUsdc: number;
  /** Redeems all that was lent, to the last fraction of a cent. */
  all?: boolean;
}

export type EarnStep = 'preparing' | 'withdrawing' | 'toSpot' | 'confirming' | 'supplying';

export interface EarnResult {
  op: EarnRequest['op'];
  /** USDC as it was sent, or "all". */
  amount: string;
  /** What was redeemed is on its way from Spot to Perps. */
  returning?: true;
  /** Where the USDC is, when its owner has to know. */
  note?: string;
}

/** What is told on the way. */
export interface EarnListener {
  onStep(step: EarnStep): void;
  /** This much lies in Spot, and belongs in Perps. */
  onLeftInSpot(usdc: number): void;
}

interface EarnRun extends EarnListener {
  session: OrderSession;
  road: EarnRoad;
  /** Nothing comes back from Spot by itself: its wallet would have to be asked. */
  isExternal: boolean;
}

/**
 * Lends idle USDC or takes it back, each at most once. Where the account keeps Spot and Perps apart,
 * what is missing in Spot is brought there first. The message of an error is meant for the user.
 */
export async function runEarnAction(
  session: OrderSession,
  { op, amountUsdc, all = false }: EarnRequest,
  listener: EarnListener,
  road = earnRoad,
): Promise<EarnResult> {
  assertSigningAllowed('borrowLend');
  const { owner } = session;
  const run = { ...listener, session, road, isExternal: currentWalletKind() === 'external' };
  const amount = op === 'redeem' && all ? null : transferAmountString(amountUsdc);
  if (amount !== null && !(Number(amount) > 0)) {
    throw new Error('Enter an amount greater than 0.');
  }
  if (op === 'subscribe' && Number(amount) < EARN_MIN_SUBSCRIBE_USDC) {
    throw new Error(errors.earnMinimum);
  }

  listener.onStep('preparing');
  const operation = op === 'subscribe' ? 'supply' : 'withdraw';
  await settleEarlier(owner, { operation, amount }, road);
  const mode = await still(
    owner,
    road.accountMode(owner.wallet, ACCOUNT_MODE_FRESH_MS).catch(fail(errors.accountTypeUnread)),
  );
  if (mode === 'portfolio') throw new Error(errors.earnPortfolio);
  const isSpotApart = keepsSpotApart(mode);
  await ensureKey(session);

  if (amount === null || op === 'redeem') {
    listener.onStep('withdrawing');
    const isReturning = isSpotApart && !run.isExternal;
    await lendingLeg(session, { operation: 'withdraw', amount, isReturning }, road);
    const result: EarnResult = { op, amount: amount ?? 'all' };
    if (!isSpotApart) return result;
    if (run.isExternal) return { ...result, note: IN_SPOT_SENTENCE };
    listener.onLeftInSpot(amount === null ? amountUsdc : Number(amount));
    return { ...result, returning: true };
  }

  if (isSpotApart) await subscribeFromPerps(run, amount);
  else await supply(run, amount);
  return { op, amount };
}

function supply(
  { session, road, onStep }: EarnRun,
  amount: string,
  moved?: Pick<Lending, 'fromPerps' | 'onRecorded'>,
): Promise<void> {
  onStep('supplying');
  return lendingLeg(session, { operation: 'supply', amount, ...moved }, road);
}

async function subscribeFromPerps(run: EarnRun, amount: string): Promise<void> {
  const { session, road, onStep } = run;
  const { owner } = session;
  const reading = road.spotUsdc(owner.wallet).catch(fail(errors.balancesUnread));
  const { total, hold } = await still(owner, reading);
  const topUp = spotTopUpUsdc(Number(amount), total - hold);
  if (topUp === null) return supply(run, amount);

  onStep('toSpot');
  const forgetTransfer = await classTransferLeg(session, topUp, road);
  try {
    onStep('confirming');
    // The venue lends the whole amount, not what was missing.
    if (!(await still(owner, spotUsdcVisible(owner.wallet, Number(amount), road)))) {
      throw new SpotUnseenError(topUp);
    }
    await supply(run, amount, { fromPerps: topUp, onRecorded: forgetTransfer });
  } catch (error) {
    // Of somebody who has signed out the record stays: by it the USDC returns once they are back.
    if (!(error instanceof IntentSessionChangedError)) await forgetTransfer();
    if (error instanceof EarnUnconfirmedError) throw error; // it may be lent
    throw withTail(supplyFailure(error), whereabouts(run, error, topUp));
  }
}

class SpotUnseenError extends UserError {
  constructor(amount: string) {
    super(
      'earnTransferUnseen',
      `${amount} USDC was moved to your Spot balance but the venue hasn't shown it yet — the supply was not sent. Try again in a moment.`,
      { amount },
    );
  }
}

/** Where USDC is that was moved but not lent. What belongs in Perps is brought back. */
function whereabouts({ isExternal, onLeftInSpot }: EarnRun, error: unknown, topUp: string): string {
  if (isExternal || error instanceof IntentSessionChangedError) return IN_SPOT_SENTENCE;
  onLeftInSpot(Number(topUp));
  return error instanceof SpotUnseenError ? errors.usdcReturnsFromSpot : errors.usdcInSpot;
}

/** The transfer was sent: "nothing" would be wrong. */
function supplyFailure(error: unknown): Error {
  if (error instanceof IntentSessionChangedError) {
    return new Error(errors.earnCancelled, { cause: error });
  }
  const message = error instanceof Error ? error.message : '';
  const corrected =
    SUPPLY_FAILURES[message] ?? (SAYS_NOTHING_SENT.test(message) && errors.supplyNotSent);
  if (corrected) return new Error(corrected, { cause: error });
  return error instanceof Error ? error : new Error('', { cause: error });
}

const SAYS_NOTHING_SENT = /\bnothing was (sent|submitted|traded)/i;

const SUPPLY_FAILURES: Partial<Record<string, string>> = {
  [errors.balancesUnread]: errors.supplyUnread,
  [errors.earnNotSecured]: errors.supplyNotSecured,
};

/** What is missing in Spot, in whole cents; null when nothing is. */
export function spotTopUpUsdc(amountUsdc: number, freeUsdc: number): string | null {
  const cents = (usdc: number) => Math.round(usdc * 1e6) / 1e4;
  const missing = Math.ceil(cents(amountUsdc) - cents(freeUsdc) - 1e-6);
  return missing > 0 ? transferAmountString(missing / 100) : null;
}

/** Waits until this much can be spent in Spot. False when it doesn't show in time. */
export async function spotUsdcVisible(
  wallet: string,
  usdc: number,
  road: EarnRoad,
): Promise<boolean> {
  for (let attempt = 0; attempt < EARN_SPOT_VISIBILITY_POLL.attempts; attempt += 1) {
    const balance = await road.spotUsdc(wallet).catch(() => null);
    if (balance && balance.total - balance.hold + 1e-9 >= usdc) return true;
    await road.wait(EARN_SPOT_VISIBILITY_POLL.intervalMs);
  }
  return false;
}
