import type { Referral } from '@contract/backend';
import { DAY_MS, HOUR_MS } from '@/lib/durations';

export const MIN_CLAIM_USDC = 10;
/** From one claim to the next. */
export const CLAIM_WINDOW_MS = DAY_MS;

export type ClaimButtonState =
  | { kind: 'hidden' }
  | { kind: 'processing' }
  | { kind: 'cooldown'; hoursLeft: number }
  | { kind: 'claim'; enabled: boolean };

interface ClaimFacts extends Partial<Pick<Referral, 'payoutsEnabled' | 'lastClaim'>> {
  claimableUsd: number;
  nowMs: number;
}

export function claimButtonState({
  payoutsEnabled,
  claimableUsd,
  lastClaim,
  nowMs,
}: ClaimFacts): ClaimButtonState {
  if (!payoutsEnabled) return { kind: 'hidden' };
  if (lastClaim?.status === 'queued' || lastClaim?.status === 'submitted') {
    return { kind: 'processing' };
  }
  const restMs = Date.parse(lastClaim?.createdAt ?? '') + CLAIM_WINDOW_MS - nowMs;
  if (restMs > 0) return { kind: 'cooldown', hoursLeft: Math.ceil(restMs / HOUR_MS) };
  return { kind: 'claim', enabled: claimableUsd >= MIN_CLAIM_USDC };
}
