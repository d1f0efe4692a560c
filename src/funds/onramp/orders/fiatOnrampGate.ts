import { isRecord } from '@/lib/record';
import { POSTURE } from '@/settings/posture';

/** Whether a purchase may begin now, and if not, why. */
export interface FiatOnrampGate {
  enabled: boolean;
  /** "unread": nobody knows. */
  reason: 'on' | 'off' | 'unread' | 'paused' | 'syncing';
}

export const UNREAD_GATE: FiatOnrampGate = { enabled: false, reason: 'unread' };

/** Takes the answer of the deposit rail, if there is one. */
export function readFiatOnrampGate(railBody: unknown): FiatOnrampGate {
  if (railBody === null || railBody === undefined) return UNREAD_GATE;
  const gate = isRecord(railBody) ? railBody.fiatOnramp : undefined;
  if (!isRecord(gate)) return { enabled: false, reason: 'off' };
  if (gate.enabled === true) return { enabled: true, reason: 'on' };
  for (const reason of ['paused', 'syncing'] as const) {
    if (gate[reason] === true) return { enabled: false, reason };
  }
  const isNamed = gate.reason === 'paused' || gate.reason === 'syncing';
  return { enabled: false, reason: isNamed ? (gate.reason as 'paused' | 'syncing') : 'off' };
}

/** Whether ways to buy may be offered at all. */
export const fiatOnrampRowsVisible = (
  gate: FiatOnrampGate,
  { executionAllowed }: Pick<typeof POSTURE, 'executionAllowed'> = POSTURE,
): boolean => gate.enabled && executionAllowed;
