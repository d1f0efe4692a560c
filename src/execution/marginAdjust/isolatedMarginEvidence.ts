import { clock } from '@/platform/clock';
import { fetchExplorerTxs, type ExplorerTx } from '../posting/explorer';
import type { OrderRoad } from '../posting/orderRoad';
import { isVenueTime, venueTimeFor } from '../posting/venueClock';
import { notEvidence } from '../posting/venueErrors';

/** Differences of the clocks that may not count as proof. */
export const CONTINUITY_WINDOW_SKEW_MS = 60_000;

export interface SigningMoment {
  atDeviceMs: number;
  /** Of the clock that never jumps, in this run of the app; absent after a restart. */
  atMonoMs?: number;
}

export interface MarginExecutionEvidence {
  evidence: 'no_execution_covering' | 'indeterminate';
  /** The venue looked no earlier than this, by its own clock; null when unknown. */
  observedVenueMs: number | null;
}

/** Whether the venue's records prove that it changed no isolated margin since a signature. */
export async function venueIsolatedMarginExecutionEvidence(
  user: string,
  asset: number,
  signedAt: SigningMoment,
  { ask, now }: Pick<OrderRoad, 'ask' | 'now'>,
): Promise<MarginExecutionEvidence> {
  const { txs, observedAtMs } = await fetchExplorerTxs(user, ask);
  const clocks = { now: now(), monotonic: clock.monotonic(), venueTimeFor };
  const isProven = noMarginChangeSince(earliestArrival(signedAt, clocks), asset, txs);
  return {
    evidence: isProven ? 'no_execution_covering' : 'indeterminate',
    observedVenueMs: observedAtMs,
  };
}

/** How the clocks stand when the explorer has answered. */
export interface ClockReading {
  now: number;
  monotonic: number;
  /** The venue's time at a moment of the device's clock; null when unknown. */
  venueTimeFor(deviceMs: number): number | null;
}

/**
 * The earliest that a signed request can have reached the venue, by the venue's clock. Null when
 * the clocks do not tell: the phone's may have been set anew since.
 */
export function earliestArrival(
  { atDeviceMs, atMonoMs = NaN }: SigningMoment,
  clocks: ClockReading,
): number | null {
  const signedAt = isVenueTime(atDeviceMs) ? clocks.venueTimeFor(atDeviceMs) : null;
  const venueNow = clocks.venueTimeFor(clocks.now);
  const elapsed = clocks.monotonic - atMonoMs;
  if (signedAt === null || venueNow === null || !(elapsed >= 0)) return null;
  return Math.min(signedAt, venueNow - elapsed) - CONTINUITY_WINDOW_SKEW_MS;
}

/** The list holds only the latest requests: it proves nothing unless it reaches back that far. */
export function noMarginChangeSince(
  since: number | null,
  asset: number,
  txs: readonly ExplorerTx[],
): boolean {
  const changes = txs.filter(({ action }) => action.type === 'updateIsolatedMargin');
  if (!changes.every(isMarginChange)) {
    return notEvidence('malformed isolated-margin tx row — not evidence');
  }
  if (since === null) return false;
  const wasChanged = changes.some(
    ({ time, action, error }) => time >= since && action.asset === asset && error == null,
  );
  return !wasChanged && txs.some(({ time }) => time < since);
}

const isMarginChange = ({ action, error }: ExplorerTx): boolean =>
  Number.isFinite(action.asset) && (error == null || typeof error === 'string');
