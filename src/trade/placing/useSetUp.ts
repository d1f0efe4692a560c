import { useEffect, useState } from 'react';
import { useAuth } from '@/auth/authContext';
import { useWalletKind } from '@/auth/wallet/walletKind';
import { hasApprovedKey } from '@/execution/permission/agentApproval';
import { useBuilderFee } from '@/execution/permission/builderFee';
import { useAgent } from '@/execution/permission/useAgent';
import { useProvisionAgent } from '@/execution/permission/useProvisionAgent';
import { UserError } from '@/i18n/userError';

/**
 * Makes the user ready to trade; null when nothing is missing. The venue refuses an order when the
 * key that signs it is not approved yet, and as well when the fee is not that it names.
 */
export function useSetUp(): (() => Promise<unknown>) | null {
  const { mode, walletLinked } = useAuth();
  const isLive = mode === 'privy';
  const { ensure, status: key } = useProvisionAgent();
  const { data: fee } = useBuilderFee(isLive);
  const isKeyElsewhere = useIsKeyElsewhere();
  // What is not read yet does not hold the order up: its own way asks again.
  const isOpen = (status: string | undefined) => status !== undefined && status !== 'approved';
  const isReady = walletLinked && !isOpen(key) && !isOpen(fee?.status) && !isKeyElsewhere;
  return isLive && !isReady ? () => forLatestOrder(ensure) : null;
}

/**
 * Whether a wallet app has yet to approve a key for this device: the approved one is that of another
 * phone. An order that found out by itself would hold up all others until that app answers.
 */
function useIsKeyElsewhere(): boolean {
  const isExternal = useWalletKind() === 'external';
  const { data: agent } = useAgent(isExternal);
  const [isMissing, setIsMissing] = useState(false);
  const approved = agent?.address;
  useEffect(() => {
    if (!isExternal) return undefined;
    let isCurrent = true;
    void hasApprovedKey().then((isHere) => isCurrent && setIsMissing(!isHere));
    return () => {
      isCurrent = false;
    };
  }, [isExternal, approved]);
  return isExternal && isMissing;
}

/** How many orders have had to wait, on whatever page. */
let waits = 0;

/**
 * A wallet app may take minutes to answer. Whoever was led away meanwhile and has ordered again on
 * another page wants what they tapped last, and not both.
 */
async function forLatestOrder(setUp: () => Promise<unknown>): Promise<void> {
  const wait = ++waits;
  await setUp();
  if (wait !== waits) {
    throw new UserError(
      'terminal.orderOvertaken',
      "This order wasn't placed: you tapped another one after it.",
    );
  }
}
