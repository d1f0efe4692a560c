import type { AgentApproval } from '@contract/backend';
import { answerOrTell, api, VorloApiError } from '@/core/backend/api';
import { errors } from '@/i18n/en/qel/errors';
import { assertSigningAllowed } from '@/settings/posture';
import { validateApproveAgentTypedData } from '@/signing/documents/approvalDocuments';
import { currentAgentKeyBindingGeneration } from '@/signing/keys/agentKeyScope';
import { getAgentWalletStore } from '@/signing/keys/agentWalletStore';
import { signInTime } from '../posting/transferSignatureDeadline';
import type { SignTypedData } from '../posting/venueSubmits';
import { approvalTurns } from './approvalTurns';

/** For whatever changes the device's trading key. */
export const agentTurns = approvalTurns();

/** The sign-in in which a key was made that the main wallet has not approved yet. */
let unapprovedIn: number | null = null;

/**
 * A key that is there counts as approved, unless its approval is still open: an order signed with it
 * would be refused, and cost the key that is being approved. One that the device does not give out
 * is as good as none: nobody may be kept in a position by it.
 */
export const hasApprovedKey = async (): Promise<boolean> =>
  (await getAgentWalletStore()
    .hasKey()
    .catch(() => false)) && unapprovedIn !== currentAgentKeyBindingGeneration();

let approvals = 0;

/** Grows with each approval: by it a refused request tells whether its key was approved since. */
export const approvalCount = (): number => approvals;

const givenUp = new Set<string>();

/** What was signed with such a key may still be refused. */
export const wasGivenUp = (address: string): boolean => givenUp.has(address);

/** Deletes the device's key, which the venue takes no more. Only in turn with the approvals. */
export async function giveUpKey(address: string): Promise<void> {
  givenUp.add(address);
  await getAgentWalletStore().clear();
}

/**
 * Has the main wallet approve the device's trading key, which is made now if there is none. A key
 * whose approval fails stays as long as its user is signed in, and the next attempt approves the same one.
 * @param assertStillOwner throws once the flow belongs to nobody who is signed in
 */
export async function approveAgent(
  signTypedData: SignTypedData,
  assertStillOwner = () => {},
): Promise<AgentApproval> {
  assertSigningAllowed('approveAgent');
  return agentTurns.take(async (generation) => {
    const store = getAgentWalletStore();
    const hasKey = await store.hasKey().catch(async () => {
      assertStillOwner();
      await store.clear(); // the device may never give it out again
      return false;
    });
    if (!hasKey) unapprovedIn = generation;
    const agent = await approveKey(generation, signTypedData, assertStillOwner);
    if (unapprovedIn === generation) unapprovedIn = null;
    return agent;
  });
}

async function approveKey(
  generation: number,
  signTypedData: SignTypedData,
  assertStillOwner: () => void,
): Promise<AgentApproval> {
  const isSameUser = () => generation === currentAgentKeyBindingGeneration();
  const agentAddress = await getAgentWalletStore().getOrCreateAddress();
  assertStillOwner();
  const prepare = () =>
    answerOrTell(
      api.POST('/v1/hyperliquid/approve-agent/prepare', { body: { agentAddress } }),
      errors.keyNotApproved,
    );
  const { alreadyApproved, agent, typedData = {}, nonce = 0 } = await prepare();
  assertStillOwner();
  if (alreadyApproved && agent) return agent;
  if (unapprovedIn !== generation && isSameUser()) {
    // Its approval has run out. No key is approved twice: a wallet app would be asked in vain.
    unapprovedIn = generation;
    await giveUpKey(agentAddress);
    assertStillOwner();
    return approveKey(generation, signTypedData, assertStillOwner);
  }

  const document = validateApproveAgentTypedData(typedData, { agentAddress, nonce });
  const signature = await signInTime(signTypedData, document);
  const body = { agentAddress, nonce, signature };
  assertStillOwner();
  const submitted = api.POST('/v1/hyperliquid/approve-agent/submit', { body });
  const approved = await answerOrTell(submitted, errors.keyNotApproved).catch(
    async (error: unknown) => {
      if (!(error instanceof VorloApiError) || error.code !== 'AGENT_KEY_REUSED') throw error;
      // The HTTP client may have sent it twice: then the first copy has approved the key.
      const now = await prepare().catch(() => null);
      if (now?.alreadyApproved && now.agent) return now.agent;
      // The next attempt has to bring another key. Whoever has signed in since then has their own.
      if (isSameUser()) await giveUpKey(agentAddress);
      throw error;
    },
  );
  approvals += 1;
  return approved;
}
