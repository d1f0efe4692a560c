import { useRef } from 'react';
import { useAuth } from '@/auth/authContext';
import { queryClient } from '@/core/cache/queryClient';
import { currentIntentSessionGeneration } from '@/core/intentSession';
import { assertIntentSessionUnchanged } from '../session/exitOwner';
import { judgeAccountTypeEligibility, runAccountTypeStep } from './accountTypeSwitch';
import { builderFeeQuery, useApproveBuilderFee } from './builderFee';
import { attachMasterReferral } from './masterReferral';
import { provisionAgent, type ProvisionOutcome } from './provisionAgent';
import { agentQuery, useAgent } from './useAgent';
import { useApproveAgent } from './useApproveAgent';
import { useLinkedSession } from './useLinkedSession';

const AGENT_FRESH_MS = 5000;
const BUILDER_FEE_FRESH_MS = 60_000;

/**
 * `ensure` gets the user ready to trade without a further tap. While it runs, a second call of the
 * same screen answers "pending" at once.
 */
export function useProvisionAgent() {
  const { status } = useAuth();
  const linkedSession = useLinkedSession();
  const { data: agent } = useAgent(status === 'authenticated');
  const { mutateAsync: approveAgent } = useApproveAgent();
  const { mutateAsync: approveBuilderFee } = useApproveBuilderFee();
  const isRunning = useRef(false);

  const ensure = async ({ accountTypeStep = false } = {}): Promise<ProvisionOutcome> => {
    if (isRunning.current) return 'pending';
    isRunning.current = true;
    const generation = currentIntentSessionGeneration();
    const assertStillOwner = () => assertIntentSessionUnchanged(generation);
    const provision = async () => {
      const { walletAddress: wallet } = await linkedSession();
      const withAccountType = accountTypeStep && wallet !== undefined;
      return provisionAgent({
        assertStillOwner,
        readAgent: async () =>
          queryClient.getQueryData(agentQuery.queryKey) ??
          queryClient.fetchQuery({ ...agentQuery, staleTime: AGENT_FRESH_MS }).catch(() => null),
        approveAgent: () => approveAgent(assertStillOwner),
        readBuilderFee: () =>
          queryClient.fetchQuery({ ...builderFeeQuery, staleTime: BUILDER_FEE_FRESH_MS }),
        approveBuilderFee: () => approveBuilderFee(),
        attachReferral: attachMasterReferral,
        ...(withAccountType && {
          judgeAccountType: () => judgeAccountTypeEligibility(wallet, assertStillOwner),
          switchAccountType: () => runAccountTypeStep(wallet, assertStillOwner),
        }),
      });
    };
    return provision().finally(() => {
      isRunning.current = false;
    });
  };
  return { ensure, status: agent?.status };
}
