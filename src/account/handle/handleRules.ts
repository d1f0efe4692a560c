import { DAY_MS } from '@/lib/durations';

/** After trimming. What else makes a name, the backend decides. */
export const HANDLE_MIN_LEN = 6;

/** The last change was too recent. */
export const HANDLE_CHANGE_COOLDOWN_CODE = 'HANDLE_CHANGE_COOLDOWN';

/** Whole days until the name may be changed again; 0 when it may be changed now. */
export function handleCooldownDays(nextChangeAt: string | null | undefined, now: number): number {
  const restMs = Date.parse(nextChangeAt ?? '') - now;
  return restMs > 0 ? Math.ceil(restMs / DAY_MS) : 0;
}
