import { assertSigningAllowed } from '@/settings/posture';
import {
  buildAgentSetAbstractionAction,
  buildSetReferrerAction,
} from '@/signing/actions/accountActions';
import type { VenueAction } from '@/signing/actions/venueAction';
import { validateUserSetAbstractionTypedData } from '@/signing/documents/approvalDocuments';
import { buildUserSetAbstractionTypedData } from '@/signing/documents/typedDocuments';
import { userSignedAction } from '@/signing/documents/userSignedAction';
import type { AgentSigner } from '@/signing/keys/agentWalletStore';
import { splitSignature, type VenueSignature } from '@/signing/keys/signature';
import { postExchange, type VenueAnswer } from './exchange';
import { nextNonce } from './nonce';
import { signInTime } from './transferSignatureDeadline';
import { parseSimpleAnswer, type SubmitResult } from './venueAnswers';

/*
 * One submit for each kind of action but orders, TWAPs and cancels. None of them sends anything
 * twice: a refusal is a result, a lost answer an error (`isVenueResponseLoss`), and the caller
 * decides what follows.
 */

export type SignTypedData = (typedData: object) => Promise<VenueSignature>;
type SignAction = AgentSigner['signAction'];

export const submitSimpleAction = async (
  action: VenueAction,
  nonce: number,
  signature: VenueSignature,
  expiresAfter?: number,
): Promise<SubmitResult> =>
  parseSimpleAnswer(await postExchange(action, nonce, signature, expiresAfter));

/** For actions that go with a document signed by the main wallet. */
export async function submitUserSignedToVenue(
  action: VenueAction,
  nonce: number,
  signature: string | VenueSignature,
): Promise<SubmitResult> {
  const parts = typeof signature === 'string' ? splitSignature(signature) : signature;
  return submitSimpleAction(action, nonce, parts);
}

/** Switches the account to the unified mode by the main wallet's word. */
export async function submitUserSetAbstraction(
  user: string,
  signTypedData: SignTypedData,
): Promise<SubmitResult> {
  assertSigningAllowed('userSetAbstraction');
  const nonce = nextNonce();
  const document = validateUserSetAbstractionTypedData(
    buildUserSetAbstractionTypedData({ user, nonce }),
    { user, nonce },
  );
  const signature = await signInTime(signTypedData, document);
  return submitUserSignedToVenue(
    userSignedAction('userSetAbstraction', document),
    nonce,
    signature,
  );
}

/** The same by the trading key's word, which the venue takes for an account that never chose. */
export const submitAgentSetAbstraction = (abstraction: string, signAction: SignAction) =>
  submitAgentSetting(buildAgentSetAbstractionAction(abstraction), signAction);

export const submitSetReferrer = (code: string, signAction: SignAction) =>
  submitAgentSetting(buildSetReferrerAction(code), signAction);

async function submitAgentSetting(
  action: VenueAction,
  signAction: SignAction,
): Promise<SubmitResult> {
  const nonce = nextNonce();
  const answer: VenueAnswer = await postExchange(action, nonce, await signAction(action, nonce));
  if (answer.status === 'ok') return { ok: true };
  const { response } = answer;
  return {
    ok: false,
    message: typeof response === 'string' ? response : `${action.type} rejected`,
  };
}
