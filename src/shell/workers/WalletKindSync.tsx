import { useEffect } from 'react';
import { publishRegionRestricted, regionRestrictedOf } from '@/auth/profile/regionRestricted';
import { useMe } from '@/auth/profile/useMe';
import { publishWalletKind, walletKindOf } from '@/auth/wallet/walletKind';

/** Tells the app what the backend's record says of the user's region and wallet. */
export function WalletKindSync() {
  const { data: me } = useMe(true);
  useEffect(() => {
    if (!me) return;
    publishRegionRestricted(regionRestrictedOf(me));
    publishWalletKind(walletKindOf(me));
  }, [me]);
  return null;
}
