import { ReferralUnconfirmedError } from '@/auth/profile/referral';
import { VorloApiError } from '@/core/backend/api';
import type { Translate } from '@/i18n/keys';

/** The backend's own reason, or `otherwise`; never "failed" where nobody can tell. */
export function referralFailure(error: unknown, t: Translate, otherwise: string): string {
  if (error instanceof ReferralUnconfirmedError) return t('qel:growth.unconfirmed');
  return (error instanceof VorloApiError && error.message) || otherwise;
}
