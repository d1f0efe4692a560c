import { useAuth } from '@/auth/authContext';
import { useBuilderFee } from '@/execution/permission/builderFee';
import { useProvisionAgent } from '@/execution/permission/useProvisionAgent';

/**
 * Makes the user ready to trade; null when nothing is missing. The venue refuses an order when the
 * key that signs it is not approved yet, and as well when the fee is not that it names.
 */
export function useSetUp(): (() => Promise<unknown>) | null {
  const { mode, walletLinked } = useAuth();
  const isLive = mode === 'privy';
  const { ensure, status: key } = useProvisionAgent();
  const { data: fee } = useBuilderFee(isLive);
  // What is not read yet does not hold the order up: its own way asks again.
  const isOpen = (status: string | undefined) => status !== undefined && status !== 'approved';
  return isLive && (!walletLinked || isOpen(key) || isOpen(fee?.status)) ? ensure : null;
}
