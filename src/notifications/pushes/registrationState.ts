import { create } from 'zustand';
import { DAY_MS } from '@/lib/durations';

/** A registration that the backend has confirmed. */
export interface AckedRegistration {
  subject: string;
  token: string;
  /** The language that was asked for. */
  locale: string | null;
  ackedAt: number;
}

/** The last registration that was not confirmed, or the one that runs. */
interface RegistrationAttempt {
  subject: string;
  /** Null when the push service has named none. */
  token: string | null;
  outcome: 'pending' | 'failed';
}

export interface DeviceRegistrationState {
  subject: string | null;
  acked: AckedRegistration | null;
  attempt: RegistrationAttempt | null;
  /** With each change of it the device is registered anew. */
  reconcileNonce: number;
  requestReconcile: () => void;
}

export const useDeviceRegistrationState = create<DeviceRegistrationState>((update) => ({
  subject: null,
  acked: null,
  attempt: null,
  reconcileNonce: 0,
  requestReconcile: () => update((now) => ({ reconcileNonce: now.reconcileNonce + 1 })),
}));

const ACK_FRESH_MS = DAY_MS;

export function needsRegistration(
  acked: AckedRegistration | null,
  wanted: Omit<AckedRegistration, 'ackedAt'>,
  now: number,
): boolean {
  if (!acked) return true;
  const age = now - acked.ackedAt;
  return (
    acked.subject !== wanted.subject ||
    acked.token !== wanted.token ||
    acked.locale !== wanted.locale ||
    // Negative once the clock was set back.
    !(age >= 0 && age < ACK_FRESH_MS)
  );
}

export type PushAlertsGap = 'denied' | 'unreachable';

/** Why no liquidation warning would reach this device; null when one would. */
export function pushAlertsGap(
  isAllowed: boolean | null,
  { subject, acked, attempt }: Pick<DeviceRegistrationState, 'subject' | 'acked' | 'attempt'>,
): PushAlertsGap | null {
  if (isAllowed === false) return 'denied';
  const hasFailed = subject && attempt?.subject === subject && attempt.outcome === 'failed';
  if (!isAllowed || !hasFailed) return null;
  const isStillRegistered =
    acked?.subject === subject && attempt.token !== null && acked.token === attempt.token;
  return isStillRegistered ? null : 'unreachable';
}
