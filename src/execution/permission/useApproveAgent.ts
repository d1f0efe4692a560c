import { useMutation } from '@tanstack/react-query';
import { useAuth } from '@/auth/authContext';
import { queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { sessionWatch } from '@/core/intentSession';
import { approveAgent } from './agentApproval';

/** Its run takes a check that throws when the signed-in owner of the flow has changed. */
export function useApproveAgent() {
  const { signTypedData } = useAuth();
  return useMutation({
    mutationFn: (assertStillOwner?: () => void) => approveAgent(signTypedData, assertStillOwner),
    onMutate: sessionWatch,
    onSuccess: (agent, _, isSameUser) => {
      if (!isSameUser()) return; // somebody else's key by now
      queryClient.setQueryData(queryKeys.agent, agent);
    },
  });
}
