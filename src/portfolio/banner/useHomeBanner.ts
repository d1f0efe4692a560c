import { useQuery } from '@tanstack/react-query';
import { useAuth, useIsAuthenticated } from '@/auth/authContext';
import { accountTradedFor, useAccountTradedView } from '@/auth/profile/accountTraded';
import { useReferralSummary } from '@/auth/profile/referral';
import { fillHistoryQuery } from '@/portfolio/fills/fillHistory';
import { homeBannerKind, referralCodeStillOpen, type HomeBannerKind } from './homeBannerKind';

/** How long an answer tells whether the account has ever traded. */
export const HOME_BANNER_FILLS_STALE_MS = 300_000;

export const REFERRAL_FOCUS_CODE = 'code';
/** The referral page, with its box for a code open. */
export const REFERRAL_CODE_ENTRY_ROUTE = {
  pathname: '/qelreferral',
  params: { focus: REFERRAL_FOCUS_CODE },
} as const;

/** What the referral banner asks of the signed-in user. */
export function useHomeBanner(): HomeBannerKind {
  const isSignedIn = useIsAuthenticated();
  const { walletAddress } = useAuth();
  const { data: summary } = useReferralSummary(isSignedIn);
  const known = accountTradedFor(useAccountTradedView(), walletAddress);

  // The whole list is dear: it is read only for somebody whom nothing else tells about.
  const isOpen = isSignedIn && summary !== undefined && referralCodeStillOpen(summary);
  const { data: hasFills = null } = useQuery({
    ...fillHistoryQuery(walletAddress ?? ''),
    // Not by a `skipToken`: the next read of this list for another page would get that, too.
    enabled: isOpen && Boolean(walletAddress) && known === null,
    staleTime: HOME_BANNER_FILLS_STALE_MS,
    refetchInterval: false,
    select: (list) => list.length > 0,
  });
  return homeBannerKind(summary, known ?? hasFills);
}
