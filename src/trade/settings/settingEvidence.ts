import type { Leverage } from '@contract/venue';
import { MARGIN_NONCE_PROVABLY_DEAD_MS } from '@/execution/marginAdjust/marginAdjust';

/** A setting that stays unchanged for so long is taken for the one in force. */
export const SETTINGS_STABLE_SETTLE_MS = 10_000;

/** What is known so far of a change whose answer was lost. Times are epoch milliseconds. */
export interface SettingDoubt {
  /** Absent when the record of the change cannot be read. */
  attempted?: Leverage;
  /** When the change was sent; 0 when unknown. */
  sentAt: number;
  /** What the venue said last, and since when it has said so. */
  seen: Leverage | null;
  since: number;
}

interface SettingRead {
  setting: Leverage;
  now: number;
  /** The venue's own time, where it is known. */
  venueNow: number | null;
}

export type SettingVerdict =
  | { isSettled: false; doubt: SettingDoubt }
  /** Until `watchUntil` (venue time) the lost change may still be applied; null: not any more. */
  | { isSettled: true; watchUntil: number | null };

/** What a read of the setting in force says about the change. */
export function judgeSettingRead(
  doubt: SettingDoubt,
  { setting, now, venueNow }: SettingRead,
): SettingVerdict {
  const { attempted, sentAt, seen, since } = doubt;
  if (attempted && sameSetting(attempted, setting)) return { isSettled: true, watchUntil: null };
  if (!seen || !sameSetting(seen, setting)) {
    return { isSettled: false, doubt: { ...doubt, seen: setting, since: now } };
  }
  const isSentKnown = sentAt > 0;
  if (isSentKnown && venueNow !== null && venueNow - sentAt > MARGIN_NONCE_PROVABLY_DEAD_MS) {
    return { isSettled: true, watchUntil: null };
  }
  if (now - since < SETTINGS_STABLE_SETTLE_MS) return { isSettled: false, doubt };
  const from = isSentKnown ? sentAt : (venueNow ?? Infinity);
  return { isSettled: true, watchUntil: from + MARGIN_NONCE_PROVABLY_DEAD_MS };
}

export const sameSetting = (one: Leverage, other: Leverage): boolean =>
  one.type === other.type && one.value === other.value;
