import { invalidate } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { isNamed } from '@/core/timers/deadlines';
import { UserError } from '@/i18n/userError';
import { isBuilderFeeRefusal, isDepositDemand } from '@/i18n/venueReasons';
import { AgentKeyMissingError } from '@/signing/keys/agentWalletStore';
import { staleAgentAddressFromRejection } from '../posting/venueAnswers';
import { IntentSessionChangedError } from '../posting/venueErrors';
import type { AgentSession } from '../session/agentSession';
import { assertSignedIn } from '../session/orderOwner';
import { agentTurns, approvalCount } from './agentApproval';
import { giveUpForgottenAgent } from './refusedAgent';

export interface AgentSubmission<Answer> {
  /** As in "then retry the order". */
  what:
    | 'order'
    | 'cancel'
    | 'close'
    | 'leverage change'
    | 'margin change'
    | 'TP/SL'
    | 'TWAP'
    | 'Earn action';
  /**
   * Signs at once, with a new nonce each time, and posts. After a refusal it leaves no record: the
   * new key may be long in coming, and the app may end before.
   */
  submit(): Promise<Answer>;
  /** The venue's words when it has refused everything. */
  refusalOf(answer: Answer): string | null | undefined;
  /**
   * For what gets the user out of something: sends what was refused for the builder's fee without the
   * builder, and under new ids. The venue keeps a refused order: after a lost answer it would say
   * "rejected" of one that was carried out. Null when there is nothing of that kind.
   */
  withoutBuilder?(answer: Answer): (() => Promise<Answer>) | null;
  /** False: the wallet must not be asked, so a forgotten key stays. */
  mayApprove?: boolean;
}

/**
 * The one way of whatever the device's trading key signs. The caller has made sure of a key. When the
 * venue has forgotten it, it is replaced, and the request signed and submitted once more; so is an
 * exit that was refused for the builder's fee. After a lost answer nothing is.
 */
export async function submitWithAgent<Answer>(
  submission: AgentSubmission<Answer>,
  session: AgentSession,
): Promise<Answer> {
  const answer = await submitWithKnownKey(submission, session);
  if (!session.owner.isSignedIn()) return answer;
  // It was approved when it was read last: once it is read anew, the next tap has it approved again.
  if (isBuilderFeeRefusal(submission.refusalOf(answer) ?? '')) invalidate(queryKeys.builderFee);
  return submission.withoutBuilder?.(answer)?.() ?? answer;
}

async function submitWithKnownKey<Answer>(
  { what, submit, refusalOf, mayApprove = true }: AgentSubmission<Answer>,
  session: AgentSession,
): Promise<Answer> {
  const { owner } = session;
  let signedAt = approvalCount();
  const attempt = async () => {
    // By a key that is not approved yet, the request would be refused.
    await agentTurns.underWay();
    assertSignedIn(owner);
    signedAt = approvalCount();
    return submit();
  };
  try {
    const answer = await attempt();
    const address = staleAgentAddressFromRejection(refusalOf(answer));
    if (!address || !owner.isSignedIn()) return answer;
    const isWorthATry = await giveUpForgottenAgent({
      address,
      signedAt,
      what,
      mayGiveUp: mayApprove,
    });
    if (!isWorthATry) return answer;
  } catch (error) {
    // Nothing was signed: another request had just been refused, and the key was given up.
    if (!(error instanceof AgentKeyMissingError && mayApprove)) throw error;
  }
  assertSignedIn(owner);
  if (mayApprove) await approveNewKey(what, session);
  return attempt();
}

/** By name: their code comes with the first user of such a wallet. */
const WALLET_APP_FAILURES = [
  'ExternalSignAbortedError',
  'ExternalWalletMismatchError',
  'WalletNotConnectedError',
];

async function approveNewKey(what: string, { owner, ensureAgent }: AgentSession): Promise<void> {
  await ensureAgent(() => assertSignedIn(owner)).catch((error: unknown) => {
    if (error instanceof IntentSessionChangedError) throw error;
    // It says what to do about the wallet app: signing in again would not help.
    if (WALLET_APP_FAILURES.some((name) => isNamed(error, name))) throw error;
    const text = error instanceof Error ? error.message : '';
    // The key was made before there was an account: signing in again would not help.
    if (isDepositDemand(text)) throw new UserError('terminal.depositFirst', text);
    const why = text && ` (${text})`;
    throw new Error(
      `The venue no longer recognizes this device's trading key, and re-authorizing it failed${why}. Sign in again, then retry the ${what}.`,
      { cause: error },
    );
  });
}
