import { api } from '@/core/backend/api';
import { PREVIEW } from '@/settings/auth';
import type { VenueSignature } from '@/signing/keys/signature';

/** Hands over a signed permit, by which the backend takes the USDC to the venue. */
export async function submitDeposit(
  depositId: string,
  { r, s, v }: VenueSignature,
): Promise<boolean> {
  if (PREVIEW) return true;
  const { data } = await api.POST('/v1/deposit/submit', {
    body: { depositId, signature: { r, s, v } },
  });
  return data !== undefined;
}
