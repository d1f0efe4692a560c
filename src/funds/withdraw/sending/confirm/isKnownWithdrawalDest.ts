import { api } from '@/core/backend/api';
import type { Hex } from '@/lib/hex';
import { PREVIEW } from '@/settings/auth';
import type { WithdrawNetwork } from '../record/withdrawIntent';

/** Whether something has gone to this address before. False also where the backend refuses to say. */
export async function isKnownWithdrawalDest(
  address: string,
  network: WithdrawNetwork,
): Promise<boolean> {
  if (PREVIEW) return true;
  const query = { address: address as Hex, network };
  const { data } = await api.GET('/v1/withdrawals/dest-known', { params: { query } });
  return data?.known === true;
}
