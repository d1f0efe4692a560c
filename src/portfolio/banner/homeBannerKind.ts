import type { Referral } from '@contract/backend';

/** Whether the user is asked to invite friends, or for the code of one. */
export type HomeBannerKind = 'invite' | 'enterCode';

type ReferralUse = Pick<Referral, 'referredBy' | 'lifetimeVolume'>;

/** A code counts only before the first trade. */
export function referralCodeStillOpen({ referredBy, lifetimeVolume = '0' }: ReferralUse): boolean {
  const volume = Number(lifetimeVolume);
  return !referredBy && (volume === 0 || !Number.isFinite(volume));
}

/** @param traded null while it is not known */
export const homeBannerKind = (
  summary: ReferralUse | undefined,
  traded: boolean | null,
): HomeBannerKind =>
  summary && referralCodeStillOpen(summary) && traded === false ? 'enterCode' : 'invite';
