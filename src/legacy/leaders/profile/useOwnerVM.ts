import { useAuth, useIsAuthenticated } from '@/auth/authContext';
import { useClaim } from '@/auth/profile/useClaim';
import { useMe } from '@/auth/profile/useMe';
import { usePoints } from '@/portfolio/points/usePoints';
import { useOwnPositions } from '../../cards/useOwnPositions';
import { onceRead } from '../../kit/readState';
import { useWorth } from '../../worth/useWorth';
import type { TraderPeriod } from '../builtIn/traderFigures';
import { useCopies } from '../copies/useCopies';
import { useEarnings } from '../copies/useEarnings';
import { followedCount } from '../follows/follows';
import { useFollowed } from '../follows/useFollowed';
import { ownFigures, ownHandle } from './ownerVm';
import type { TraderVM } from './traderVM';

/** The signed-in user's own profile, with the figures of a period. */
export function useOwnerVM(period: TraderPeriod = '30d'): TraderVM {
  const isSignedIn = useIsAuthenticated();
  const { email, walletAddress } = useAuth();
  const { data: me } = useMe(isSignedIn);
  const { data: claim } = useClaim(walletAddress, isSignedIn);
  const points = usePoints(isSignedIn);
  const follows = onceRead(useFollowed());
  return {
    handle: ownHandle(me?.profile?.handle, email),
    verified: true,
    xHandle: claim?.xHandle || undefined,
    following: follows ? followedCount(follows.followed) : null,
    positions: useOwnPositions().positions,
    points: points.totalRead?.answered === false ? undefined : points,
    earnings: onceRead(useEarnings(isSignedIn)),
    copies: onceRead(useCopies(isSignedIn)),
    ...ownFigures(useWorth(), period),
  };
}
