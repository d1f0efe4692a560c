import { finished } from '@/core/attempt';
import { submitWithAgent } from '@/execution/permission/submitWithAgent';
import { parseSimpleAnswer, type SubmitResult } from '@/execution/posting/venueAnswers';
import { isVenueResponseLoss } from '@/execution/posting/venueErrors';
import type { AgentSession } from '@/execution/session/agentSession';
import { assertSignedIn, still, type OrderOwner } from '@/execution/session/orderOwner';
import { errors } from '@/i18n/en/qel/errors';
import { USDC_TOKEN_INDEX } from '@/lib/venueCoin';
import { buildBorrowLendAction } from '@/signing/actions/accountActions';
import { canonicalDecimal } from '@/signing/actions/venueNumber';
import { askUntilKnown } from '../../ledgerProof/askUntilKnown';
import {
  EARN_EXPIRES_AFTER_MS,
  judgeEarnAction,
  ledgerRowMatchesEarn,
  type PendingEarnAction,
} from '../../ledgerProof/earnLedger';
import { lateRows } from '../../ledgerProof/lateRows';
import { clearPendingEarnAction, setPendingEarnAction } from '../../ledgerProof/pendingEarnAction';
import {
  ledgerResolveStartTime,
  SPOT_TRANSFER_RESOLVE_WINDOW_MS,
} from '../../ledgerProof/spotTransferLedger';
import { forgetNothingLent } from '../figures/readLendingState';
import { EarnUnconfirmedError, fail } from './earnErrors';
import type { EarnRoad } from './earnRoad';
import { readIdentity } from './ledgerSnapshot';

export type Loan = Pick<PendingEarnAction, 'operation' | 'amount'>;

export interface Lending extends Loan, Pick<PendingEarnAction, 'fromPerps'> {
  /** The USDC goes on to Perps. Its record stays until that is written down as well. */
  isReturning?: boolean;
  /** Runs once the action has its own record, before it is signed. */
  onRecorded?: () => Promise<void>;
}

const confirmed = lateRows<PendingEarnAction>(ledgerRowMatchesEarn);

/**
 * Lends USDC from the spot balance, or takes it back there. Resolves when that is done. After an
 * `EarnUnconfirmedError` its record stays, and the next run has to settle it; any other error means
 * that nothing was lent or taken back.
 */
export async function lendingLeg(
  session: AgentSession,
  lending: Lending,
  road: EarnRoad,
): Promise<void> {
  const result = await submitWithAgent(
    {
      what: 'Earn action',
      submit: () => submitLending(session.owner, lending, road),
      refusalOf: (answer) => (answer.ok ? null : answer.message),
    },
    session,
  );
  if (!result.ok) throw new Error(result.message || 'Hyperliquid did not accept the Earn action.');
}

async function submitLending(
  owner: OrderOwner,
  lending: Lending,
  road: EarnRoad,
): Promise<SubmitResult> {
  const { operation, amount, fromPerps, isReturning, onRecorded } = lending;
  const { wallet } = owner;
  const tapAt = road.now();
  const isUpToDate = confirmed.areListed(wallet, tapAt, (done) => mayPassFor(done, lending));
  const identity = await readIdentity(owner, road, isUpToDate);
  const action = buildBorrowLendAction({
    operation,
    token: USDC_TOKEN_INDEX,
    // The venue hashes the shortest form: "12.50" would give a signer whom nobody knows.
    amount: amount && canonicalDecimal(amount),
  });
  const nonce = road.nextNonce();
  const expiresAfter = nonce + EARN_EXPIRES_AFTER_MS;
  const record = { operation, amount, tapAt, nonce, expiresAfter, ...identity, fromPerps };
  await setPendingEarnAction(wallet, record, road.store).catch(fail(errors.earnNotSecured));
  if (operation === 'supply') await finished(() => forgetNothingLent(wallet));

  let result: SubmitResult;
  try {
    await onRecorded?.();
    assertSignedIn(owner);
    const signature = await still(owner, road.signAction(action, nonce, expiresAfter));
    result = parseSimpleAnswer(await road.post(action, nonce, signature, expiresAfter));
  } catch (error) {
    if (isVenueResponseLoss(error)) await findLostAction(owner, record, road);
    else {
      await forget(wallet, road);
      throw error;
    }
    result = { ok: true };
  }
  if (result.ok) confirmed.expect(wallet, record);
  if (!(result.ok && isReturning)) await forget(wallet, road);
  return result;
}

/** Whether the row of one would be taken for that of the other. */
const mayPassFor = (done: Loan, next: Loan): boolean =>
  done.operation === next.operation &&
  (done.amount === next.amount || done.amount === null || next.amount === null);

/** Resolves when the ledger shows the action. */
async function findLostAction(
  owner: OrderOwner,
  record: PendingEarnAction,
  road: EarnRoad,
): Promise<void> {
  const verdict = await askUntilKnown(owner, road, SPOT_TRANSFER_RESOLVE_WINDOW_MS, () =>
    lookForAction(owner.wallet, record, road),
  );
  if (verdict === 'moved') return;
  if (verdict === 'unknown') {
    throw new EarnUnconfirmedError('earnUnconfirmed', errors.earnUnconfirmed);
  }
  await forget(owner.wallet, road);
  throw new Error(errors.earnExpired);
}

/** Asks the ledger once what became of an action. */
const lookForAction = async (wallet: string, record: PendingEarnAction, road: EarnRoad) =>
  judgeEarnAction(record, await road.walkLedger(wallet, ledgerResolveStartTime(record)));

/** A record that stays is settled by the ledger after the next start. */
const forget = (wallet: string, road: EarnRoad): Promise<void> =>
  finished(() => clearPendingEarnAction(wallet, road.store));
