import { queryOptions, useQuery } from '@tanstack/react-query';
import { answerOf, api } from '@/core/backend/api';
import { queryKeys } from '@/core/cache/queryKeys';
import { getAgentWalletStore } from '@/signing/keys/agentWalletStore';

/**
 * Whether the user has approved a trading key: this device's own, once it has one. Without one the
 * backend answers for the account, and "approved" may mean the key of another phone.
 */
export const agentQuery = queryOptions({
  queryKey: queryKeys.agent,
  queryFn: async () => {
    const address = await getAgentWalletStore().peekAddress();
    const query = address ? { address } : {};
    return answerOf(api.GET('/v1/hyperliquid/agent', { params: { query } }));
  },
});

export const useAgent = (enabled: boolean) => useQuery({ ...agentQuery, enabled });
