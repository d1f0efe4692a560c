import { useEffect } from 'react';
import { publishRegionRestricted, regionRestrictedOf } from '@/auth/regionRestricted';
import { useMe } from '@/auth/useMe';
import { publishWalletKind, walletKindOf } from '@/auth/walletKind';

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
