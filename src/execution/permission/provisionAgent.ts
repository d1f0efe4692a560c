import type { AgentApproval, BuilderFee } from '@contract/backend';
import { VorloApiError } from '@/core/backend/api';
import { assertSigningAllowed } from '@/settings/posture';
import { getAgentWalletStore } from '@/signing/keys/agentWalletStore';

/** "approved" speaks of the trading key alone: the builder fee may still wait. */
export type ProvisionOutcome = 'approved' | 'pending';

export interface ProvisionSteps {
  /** Throws once somebody else, or nobody, is signed in. */
  assertStillOwner(): void;
  /** Null when it cannot be read. */
  readAgent(): Promise<AgentApproval | null>;
  /** Before the key is approved: afterwards nobody looks new. */
  judgeAccountType?(): Promise<void>;
  approveAgent(): Promise<unknown>;
  readBuilderFee(): Promise<BuilderFee>;
  approveBuilderFee(): Promise<unknown>;
  attachReferral(): Promise<void>;
  switchAccountType?(): Promise<void>;
}

/** Everything that the main wallet approves once, so that each order needs only the device's key. */
export async function provisionAgent(steps: ProvisionSteps): Promise<ProvisionOutcome> {
  assertSigningAllowed('the provisioning bundle (agent + builder fee)');
  const agent = await steps.readAgent();
  if (!agent) return 'pending';
  const isApproved = await isDeviceKeyApproved(agent);
  await steps.judgeAccountType?.();
  if (!isApproved) await approveKey(steps);

  let unifiesNewUsers = false;
  try {
    const fee = await steps.readBuilderFee();
    unifiesNewUsers = fee.unifiedNewUsers === true;
    if (fee.status !== 'approved') await steps.approveBuilderFee();
  } catch {
    // Orders go out without it, and the next run asks again.
  }
  steps.assertStillOwner();
  await steps.attachReferral();
  if (unifiesNewUsers) await steps.switchAccountType?.();
  return 'approved';
}

/** A key whose approval has run out is refused for ever, and given up: the next attempt brings another. */
const approveKey = ({ approveAgent }: ProvisionSteps): Promise<unknown> =>
  approveAgent().catch((error: unknown) => {
    if (error instanceof VorloApiError && error.code === 'AGENT_KEY_REUSED') return approveAgent();
    throw error;
  });

/** The approval may be that of another phone's key. */
async function isDeviceKeyApproved({ status, address }: AgentApproval): Promise<boolean> {
  if (status !== 'approved') return false;
  return (await getAgentWalletStore().peekAddress()) === address.toLowerCase();
}
