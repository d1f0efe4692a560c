import type { Referral } from '@contract/backend';

export type ReferralUnlockCard =
  | { kind: 'unlocked' }
  | { kind: 'locked-unknown-threshold' }
  | { kind: 'locked'; targetUsd: number; remainingUsd: number; progressPct: number };

type UnlockFacts = Partial<Pick<Referral, 'codeUnlocked' | 'unlockVolumeUsd' | 'lifetimeVolume'>>;

/** How far the user is from a code of their own. */
export function referralUnlockCard(summary: UnlockFacts): ReferralUnlockCard {
  if (summary.codeUnlocked === true) return { kind: 'unlocked' };
  const targetUsd = amountOf(summary.unlockVolumeUsd);
  if (targetUsd === 0) return { kind: 'locked-unknown-threshold' };
  const lifetime = amountOf(summary.lifetimeVolume);
  return {
    kind: 'locked',
    targetUsd,
    remainingUsd: Math.max(0, targetUsd - lifetime),
    progressPct: Math.min(100, (lifetime / targetUsd) * 100),
  };
}

/** What is missing, unreadable or below 0 counts as 0. */
export function amountOf(value: unknown): number {
  const amount = Number(value);
  return Number.isFinite(amount) && amount > 0 ? amount : 0;
}
