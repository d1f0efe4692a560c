/*
 * Checks offered approval documents before they are signed: for an agent, for a builder fee and
 * for the account's abstraction setting. Each validator compares the chain first, checks whatever
 * it has to take over from the document, builds the expected document from that and the caller's
 * values, and hands both to guard. A failed check throws TypedDataMismatchError under the name of
 * the flow.
 */
import { isAddress } from '@/lib/hex';
import { POSTURE } from '@/settings/posture';
import { MAX_BUILDER_FEE_PERCENT } from '../actions/orderBuilder';
import { checkChain, checkNonce, fieldOf, ownAddress, throwAnyMismatch } from './documentChecks';
import {
  AGENT_NAME,
  BUILD_NETWORK,
  buildApproveAgentTypedData,
  buildApproveBuilderFeeTypedData,
  buildUserSetAbstractionTypedData,
} from './typedDocuments';
import { guard, TypedDataMismatchError } from './validatedTypedData';

/** A person may trade from several phones; the backend picks a free name for each. */
export const AGENT_NAME_POOL: readonly string[] = [AGENT_NAME, 'vorlo-2', 'vorlo-3'];

export function validateApproveAgentTypedData<Document extends object>(
  offered: Document,
  intent: { agentAddress: string; nonce: number },
  network = BUILD_NETWORK,
): Document {
  const flow = 'approveAgent';
  checkChain(flow, offered, network.signatureChainId);
  const agentName = fieldOf(offered, 'message', 'agentName');
  // The name is taken over from the document, so comparing it with an expected document built from
  // the same name would prove nothing. The pool is what limits it.
  if (typeof agentName !== 'string' || !AGENT_NAME_POOL.includes(agentName)) {
    throw new TypedDataMismatchError(flow, [
      `message.agentName: ${JSON.stringify(agentName)} is not one of ${AGENT_NAME_POOL.join(', ')}`,
    ]);
  }
  // This address comes from the intent and not from the document, so that an offer for another
  // agent differs from the expected one.
  const agentAddress = ownAddress(flow, 'agentAddress', intent.agentAddress);
  checkNonce(flow, intent.nonce);
  const expected = buildApproveAgentTypedData(
    { agentAddress, agentName, nonce: intent.nonce },
    network,
  );
  return guard(flow, expected, offered);
}

/** Without a pin, a build that needs none takes the builder that the document names. */
export function validateApproveBuilderFeeTypedData<Document extends object>(
  offered: Document,
  { expectedBuilder, nonce }: { expectedBuilder: string | null; nonce: number },
  network = BUILD_NETWORK,
  pinRequired = POSTURE.requiresBuilderPin,
): Document {
  const flow = 'approveBuilderFee';
  checkChain(flow, offered, network.signatureChainId);
  // Without a pin the builder further down would come from the document itself, so a build that
  // requires one stops here.
  if (pinRequired && !expectedBuilder) {
    throw new TypedDataMismatchError(flow, [
      'no builder pin on a mainnet execution build (BUILDER_ADDRESS unset) — refusing to approve a builder fee to an unpinned builder',
    ]);
  }
  const maxFeeRate = fieldOf(offered, 'message', 'maxFeeRate');
  const offeredBuilder = fieldOf(offered, 'message', 'builder');
  // Text that is no plain percentage counts as 0, just like "0%", so a single check below refuses
  // both. "0.05%" gives 0.05.
  const percent =
    typeof maxFeeRate === 'string' && /^\d+(\.\d+)?%$/.test(maxFeeRate)
      ? parseFloat(maxFeeRate)
      : 0;
  // The rate is taken over from the document, so these bounds do what the later comparison cannot.
  // All failures are reported together.
  throwAnyMismatch(flow, [
    percent === 0 &&
      `message.maxFeeRate: ${JSON.stringify(maxFeeRate)} is not a positive percent string`,
    percent > MAX_BUILDER_FEE_PERCENT &&
      `message.maxFeeRate: ${maxFeeRate} exceeds the ${MAX_BUILDER_FEE_PERCENT}% (6 bps) cap`,
    !isAddress(offeredBuilder) &&
      `message.builder: ${JSON.stringify(offeredBuilder)} is not an address`,
    !!expectedBuilder &&
      !isAddress(expectedBuilder) &&
      "expectedBuilder: the build's builder pin is not an address",
  ]);
  checkNonce(flow, nonce);
  // A pin wins over the document's builder, so an offer that names another one does not match.
  const builder = (expectedBuilder ?? String(offeredBuilder)).toLowerCase();
  const expected = buildApproveBuilderFeeTypedData(
    { maxFeeRate: String(maxFeeRate), builder, nonce },
    network,
  );
  return guard(flow, expected, offered);
}

/**
 * Nothing is taken over from the document here. The setting itself is no argument either: it is
 * whatever buildUserSetAbstractionTypedData writes.
 */
export function validateUserSetAbstractionTypedData<Document extends object>(
  offered: Document,
  { user, nonce }: { user: string; nonce: number },
  network = BUILD_NETWORK,
): Document {
  const flow = 'userSetAbstraction';
  checkChain(flow, offered, network.signatureChainId);
  if (!isAddress(user.trim())) {
    throw new TypedDataMismatchError(flow, [`user: ${JSON.stringify(user)} is not an address`]);
  }
  checkNonce(flow, nonce);
  return guard(flow, buildUserSetAbstractionTypedData({ user, nonce }, network), offered);
}
