import { api } from '@/core/backend/api';
import { invalidate } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { getAgentWalletStore } from '@/signing/keys/agentWalletStore';
import { fetchAccountModeRaw, refreshAccountMode } from '@/venue/userAccount';
import { submitAgentSetAbstraction } from '../posting/venueSubmits';
import {
  markAccountTypeStepDone,
  readAccountTypeStep,
  setAccountTypeStepEligible,
  writeAccountTypeChoice,
} from './accountTypeStep';

/**
 * Only new users are moved to the unified mode without being asked. Judged once for each wallet,
 * before its first key is approved here.
 */
export async function judgeAccountTypeEligibility(
  wallet: string,
  assertStillOwner: () => void,
): Promise<void> {
  const step = await readAccountTypeStep(wallet);
  if (!step || step.eligible !== null) return;
  // Without a key's address the backend answers for the whole account, other phones included.
  const { data: agent } = await api.GET('/v1/hyperliquid/agent');
  assertStillOwner();
  if (!agent) return;
  const isNew = agent.status === 'none' || agent.status === 'pending';
  await setAccountTypeStepEligible(wallet, isNew).catch(() => {});
}

/** Has the device's key switch a new user's account, which cannot be undone. */
export async function runAccountTypeStep(
  wallet: string,
  assertStillOwner: () => void,
): Promise<void> {
  const step = await readAccountTypeStep(wallet);
  if (!step || step.done || step.choice === 'keep' || step.eligible !== true) return;
  const mode = await fetchAccountModeRaw(wallet).catch(() => null);
  if (mode === null) return;
  if (mode !== 'default') return markAccountTypeStepDone(wallet);
  if (step.choice === null) {
    const isWritten = await writeAccountTypeChoice(wallet, 'continue').then(
      () => true,
      () => false,
    );
    if (!isWritten) return;
  }
  assertStillOwner(); // the key would be that of whoever is signed in now
  const { signAction } = getAgentWalletStore().signer();
  const result = await submitAgentSetAbstraction('u', signAction);
  if (!result.ok) {
    console.info('agentSetAbstraction skipped:', result.message);
    return;
  }
  await markAccountTypeStepDone(wallet);
  await refreshAccountMode(wallet);
  invalidate(queryKeys.builderFee);
}
