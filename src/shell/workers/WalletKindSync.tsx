import { useEffect } from 'react';
import { useAuth } from '@/auth/authContext';
import { publishRegionRestricted, regionRestrictedOf } from '@/auth/profile/regionRestricted';
import { useMe } from '@/auth/profile/useMe';
import { publishWalletKind, walletKindOf } from '@/auth/wallet/walletKind';

/** Tells the app what the backend's record says of the user's region and wallet. */
export function WalletKindSync() {
  const { walletLinked } = useAuth();
  const { data: me } = useMe(true);
  useEffect(() => {
    if (me) publishRegionRestricted(regionRestrictedOf(me));
  }, [me]);
  useEffect(() => {
    // Before that the backend speaks of no wallet of this user, and somebody's own would be taken
    // for one that signs in the background.
    if (me && walletLinked) publishWalletKind(walletKindOf(me));
  }, [me, walletLinked]);
  return null;
}
