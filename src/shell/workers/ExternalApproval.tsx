import { useEffect, useState } from 'react';
import { forgetMissedWallet } from '@/auth/externalWallet/missedWallet';
import { useBuilderFee } from '@/execution/permission/builderFee';
import { useAgent } from '@/execution/permission/useAgent';
import { getAgentWalletStore } from '@/signing/keys/agentWalletStore';
import { ExternalApprovalSheet } from './ExternalApprovalSheet';
import { WalletReconnectionSheet } from './WalletReconnection';

/** Opens the sheet whenever an approval is missing. Whoever closes it is not asked again for that one. */
export function ExternalApproval() {
  const isNeeded = useIsApprovalNeeded();
  const [wasNeeded, setWasNeeded] = useState(false);
  const [isDismissed, setIsDismissed] = useState(false);
  if (isNeeded !== wasNeeded) {
    setWasNeeded(isNeeded);
    setIsDismissed(false);
  }
  const isAsking = isNeeded && !isDismissed;
  const dismiss = () => {
    setIsDismissed(true);
    forgetMissedWallet();
  };
  return (
    <>
      <ExternalApprovalSheet open={isAsking} onDone={dismiss} />
      {/* The other one has a way to connect of its own. */}
      {!isAsking && <WalletReconnectionSheet />}
    </>
  );
}

/** False too while it is not known. The approved key may be that of another phone. */
function useIsApprovalNeeded(): boolean {
  const { data: agent } = useAgent(true);
  const { data: fee } = useBuilderFee(true);
  const ownKey = useDeviceKey(agent?.address);
  if (!agent || !fee || ownKey === undefined) return false;
  const isKeyApproved =
    agent.status === 'approved' && ownKey !== null && agent.address.toLowerCase() === ownKey;
  return !isKeyApproved || fee.status !== 'approved';
}

/**
 * The address of this device's trading key; null without one, undefined until it was looked for.
 * @param approved it is looked for again whenever this one changes
 */
function useDeviceKey(approved: string | undefined): string | null | undefined {
  const [address, setAddress] = useState<string | null>();
  useEffect(() => {
    let isCurrent = true;
    const found = (key: string | null) => isCurrent && setAddress(key);
    getAgentWalletStore()
      .peekAddress()
      .then(found, () => found(null));
    return () => {
      isCurrent = false;
    };
  }, [approved]);
  return address;
}
