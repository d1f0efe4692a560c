import { clock } from '@/platform/clock';
import { PREVIEW } from '@/settings/auth';
import { api } from '../backend/api';
import {
  createLatencyRecorder,
  type LatencyOperation,
  type LatencyOutcome,
} from './latencyRecorder';
import type { VenueReadFamily } from './venueReadFamilies';

/** How long a trader waits. Nothing here throws, and a preview build records nothing. */
const recorder = createLatencyRecorder({
  enabled: !PREVIEW,
  send: (events) => api.POST('/v1/metrics/client', { body: { events } }),
});

export const markLatency = (operation: LatencyOperation) => recorder.mark(operation);
export const phaseTimer = (kind: string) => recorder.timer(kind);
export const recordScreenReady = (kind: string, ms: number): void => recorder.record(kind, ms);
export const recordVenueThrottled = (family: VenueReadFamily): void =>
  recorder.record('venue_throttled', 0, family);

/** From the tap on the order button to the venue's answer. One order at a time. */
let orderSpan: { finish: (outcome: LatencyOutcome) => void; step: (kind: string) => void } | null =
  null;

export function markOrderTap(): void {
  orderSpan = { finish: recorder.mark('order'), step: recorder.chain() };
}

/** Records the time since the last step of the open order, or since its tap. */
export const orderPhase = (kind: string): void => orderSpan?.step(kind);

export function orderVenueResult(outcome: 'ack' | 'reject'): void {
  orderSpan?.finish(outcome);
  orderSpan = null;
}

/** The order was not sent. */
export function abandonOrderSpan(): void {
  orderSpan = null;
}

const launchPoints = new Set<string>();
const loadedAt = clock.now();

/** Records the time since the app's code started, once for each name. */
export function markLaunchPoint(name: string): void {
  if (launchPoints.has(name)) return;
  launchPoints.add(name);
  recorder.record(name, sinceBundleStart());
}

function sinceBundleStart(): number {
  const { __BUNDLE_START_TIME__: start, nativePerformanceNow } = globalThis as {
    __BUNDLE_START_TIME__?: number;
    nativePerformanceNow?: () => number;
  };
  // Without the native clock the bundle notes the time of day, or nothing.
  return start !== undefined && nativePerformanceNow
    ? nativePerformanceNow() - start
    : clock.now() - loadedAt;
}
