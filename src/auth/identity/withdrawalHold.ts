import { api } from '@/core/backend/api';
import { queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { parseHttpDate } from '@/lib/httpDate';
import { isRecord } from '@/lib/record';
import { fmtDateTime } from '@/lib/timeFormat';
import { clock } from '@/platform/clock';
import { useMe } from '../profile/useMe';

export type WithdrawalHoldReading =
  | { ok: false }
  | {
      ok: true;
      /** The time text until which withdrawals are paused; null for no hold. */
      until: string | null;
      /** The backend's time: whoever holds the phone can set that clock forward. */
      now: number;
    };

/** The hold that the backend keeps. Never fails: what cannot be read is not known, and no "no". */
export async function readWithdrawalHold(): Promise<WithdrawalHoldReading> {
  try {
    const { data, response } = await api.GET('/v1/me');
    const until: unknown = isRecord(data) ? data.withdrawalHoldUntil : undefined;
    if (until === null) return { ok: true, until, now: clock.now() };
    const now = parseHttpDate(response.headers.get('Date') ?? '');
    if (typeof until !== 'string' || isNaN(Date.parse(until)) || now === null) return { ok: false };
    return { ok: true, until, now };
  } catch {
    return { ok: false };
  }
}

/** Shows a hold that the backend has just told, before the account is read again. */
export const publishWithdrawalHold = (until: string): void =>
  void queryClient.setQueryData<{ withdrawalHoldUntil: string | null }>(
    queryKeys.me,
    (me) => me && { ...me, withdrawalHoldUntil: until },
  );

/** For showing the hold: null also while it is not known. */
export function useWithdrawalHold(enabled: boolean): string | null {
  const until: unknown = useMe(enabled).data?.withdrawalHoldUntil;
  return typeof until === 'string' ? until : null;
}

export const holdActive = (until: unknown, now = clock.now()): until is string =>
  typeof until === 'string' && Date.parse(until) > now;

/** In the phone's time zone. */
export function formatHoldEnd(until: string, language: string): string {
  const end = new Date(until);
  if (isNaN(end.getTime())) return until;
  try {
    return end.toLocaleString(language, {
      year: 'numeric',
      month: 'short',
      day: 'numeric',
      hour: 'numeric',
      minute: '2-digit',
    });
  } catch {
    // An engine without this language's formats.
    return fmtDateTime(end.getTime()).slice(0, -':00'.length);
  }
}
