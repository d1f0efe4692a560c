import { currentIntentSessionGeneration } from '@/core/intentSession';
import { errors } from '@/i18n/en/qel/errors';
import { orderRoad, type OrderRoad } from '../posting/orderRoad';
import { ensureVenueClockLoaded, EXPIRY_CLOCK_SKEW_MS, venueTimeFor } from '../posting/venueClock';
import { CorruptIntentRecordError } from '../posting/venueErrors';
import {
  venueIsolatedMarginExecutionEvidence,
  type MarginExecutionEvidence,
} from './isolatedMarginEvidence';
import {
  MARGIN_NONCE_PROVABLY_DEAD_MS,
  MarginAdjustUnverifiedError,
  type DurableMarginAdjust,
  type PendingMarginAdjust,
} from './marginAdjust';
import { clearDurableMarginAdjust } from './marginAdjustRecords';
import {
  clearPendingMarginAdjust,
  getPendingMarginAdjust,
  hasCorruptMarginRecord,
} from './pendingMarginAdjusts';

export type MarginAdjustResolution =
  | { outcome: 'none' }
  /** It can no longer be carried out. Without proof to the contrary it may have been before. */
  | { outcome: 'not_applied_cleared'; intent: DurableMarginAdjust; neverExecuted: boolean };

/**
 * Settles the change of isolated margin that is open on a surface, once it can no longer be carried
 * out. Until then it throws a `MarginAdjustUnverifiedError`. The caller holds the surface.
 */
export async function resolvePendingMarginAdjust(
  surface: string,
  generation: number,
  road: OrderRoad = orderRoad,
): Promise<MarginAdjustResolution> {
  if (hasCorruptMarginRecord(surface)) throw new CorruptIntentRecordError('margin adjustment');
  const intent = getPendingMarginAdjust(surface);
  if (!intent) return { outcome: 'none' };
  /** Has to follow every wait: the records may belong to somebody else by now. */
  const assertSameUser = () => {
    if (generation !== currentIntentSessionGeneration()) throw new MarginAdjustUnverifiedError();
  };
  await ensureVenueClockLoaded();
  assertSameUser();
  const evidence = await readEvidence(intent, road);
  assertSameUser();
  assertDead(intent, evidence, venueTimeFor(road.now()));
  clearPendingMarginAdjust(surface);
  await clearDurableMarginAdjust(intent, road.store);
  const neverExecuted = evidence?.evidence === 'no_execution_covering';
  return { outcome: 'not_applied_cleared', intent, neverExecuted };
}

const readEvidence = async (
  { user, asset, at, nonce, atMono }: PendingMarginAdjust,
  road: OrderRoad,
): Promise<MarginExecutionEvidence | null> => {
  if (asset === undefined) return null;
  const signedAt = { atDeviceMs: Math.min(at, nonce), atMonoMs: atMono };
  return venueIsolatedMarginExecutionEvidence(user, asset, signedAt, road).catch(() => null);
};

/** Throws for as long as the change may still be carried out, by the venue's clock alone. */
export function assertDead(
  { nonce, expiresAfter }: Pick<DurableMarginAdjust, 'nonce' | 'expiresAfter'>,
  evidence: Pick<MarginExecutionEvidence, 'observedVenueMs'> | null,
  venueNow: number | null,
): void {
  const observedAt = evidence?.observedVenueMs ?? null;
  const isExpired =
    expiresAfter !== undefined &&
    observedAt !== null &&
    observedAt > expiresAfter + EXPIRY_CLOCK_SKEW_MS;
  const isTooOld = venueNow !== null && venueNow > nonce + MARGIN_NONCE_PROVABLY_DEAD_MS;
  if (isExpired || isTooOld) return;

  if (expiresAfter === undefined) {
    throw new MarginAdjustUnverifiedError(
      venueNow === null ? errors.marginChangeClockUnread : errors.marginChangeOldVersion,
    );
  }
  if (!evidence) {
    throw new MarginAdjustUnverifiedError(errors.marginChangeRecordsUnread);
  }
  if (observedAt === null) {
    throw new MarginAdjustUnverifiedError(errors.marginChangeExpiryUnread);
  }
  throw new MarginAdjustUnverifiedError();
}
