import { lazy, Suspense } from 'react';
import { useWalletKind } from '@/auth/wallet/walletKind';
import { authConfig } from '@/settings/auth';

const ExternalApproval = lazy(async () => ({
  default: (await import('./ExternalApproval')).ExternalApproval,
}));

/** Asks whoever has a wallet of their own to let this device trade: that wallet signs nothing unasked. */
export function ExternalApprovalTrigger() {
  const isExternal = useWalletKind() === 'external';
  if (!authConfig.externalWalletEnabled || !isExternal) return null;
  return (
    <Suspense>
      <ExternalApproval />
    </Suspense>
  );
}
