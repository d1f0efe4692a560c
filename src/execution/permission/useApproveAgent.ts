import { useMutation } from '@tanstack/react-query';
import { queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { sessionWatch } from '@/core/intentSession';
import { approveAgent } from './agentApproval';
import { useLinkedSession } from './useLinkedSession';

/** Its run takes a check that throws when the signed-in owner of the flow has changed. */
export function useApproveAgent() {
  const linkedSession = useLinkedSession();
  return useMutation({
    mutationFn: async (assertStillOwner?: () => void) => {
      const { signTypedData } = await linkedSession();
      assertStillOwner?.();
      return approveAgent(signTypedData, assertStillOwner);
    },
    onMutate: sessionWatch,
    onSuccess: (agent, _, isSameUser) => {
      if (!isSameUser()) return; // somebody else's key by now
      queryClient.setQueryData(queryKeys.agent, agent);
    },
  });
}
