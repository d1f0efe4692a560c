import type { ClientMetric } from '@contract/backend';
import { clock } from '@/platform/clock';
import { clearSure, sureTimeout } from '../timers/sureTimers';
import { VENUE_READ_FAMILIES } from './venueReadFamilies';

const LONGEST_MS = 60_000;

export type LatencyOperation = 'order' | 'cancel' | 'close' | 'stops';
export type LatencyOutcome = 'ack' | 'reject' | 'drop';

export interface LatencyRecorder {
  /** Starts timing an operation; what it answers records the outcome, once. */
  mark(operation: LatencyOperation): (outcome: LatencyOutcome) => void;
  /** Starts timing; what it answers records the time since, once. */
  timer(kind: string): () => void;
  /** What it answers records the time since its last call, or since the start. */
  chain(): (kind: string) => void;
  record(kind: string, elapsedMs: number, read?: string): void;
  flush(): void;
  queueSize(): number;
}

export interface LatencyRecorderOptions {
  send: (events: ClientMetric[]) => Promise<unknown>;
  now?: () => number;
  net?: () => ClientMetric['net'];
  flushAfterMs?: number;
  flushAtCount?: number;
  maxQueue?: number;
  enabled?: boolean;
}

/** Collects how long things take and posts the figures in batches. Those that cannot go are dropped. */
export function createLatencyRecorder({
  send,
  now = clock.now,
  net = () => 'unknown',
  flushAfterMs = 30_000,
  flushAtCount = 20,
  maxQueue = 50,
  enabled = true,
}: LatencyRecorderOptions): LatencyRecorder {
  let queue: ClientMetric[] = [];
  let flushTimer: number | null = null;

  function record(kind: string, elapsedMs: number, read?: string): void {
    if (!enabled || !Number.isFinite(elapsedMs) || elapsedMs < 0) return;
    if (queue.length >= maxQueue) return;
    queue.push({
      kind,
      ms: Math.min(LONGEST_MS, Math.round(elapsedMs)),
      net: net(),
      at: now(),
      ...(isReadFamily(read) && { read }),
    });
    if (queue.length >= flushAtCount) flush();
    else flushTimer ??= sureTimeout(flush, flushAfterMs);
  }

  function flush(): void {
    clearSure(flushTimer);
    flushTimer = null;
    if (queue.length === 0) return;
    const batch = queue;
    queue = [];
    void post(batch);
  }

  // What cannot be sent is dropped: figures must never disturb what they measure.
  async function post(batch: ClientMetric[]): Promise<void> {
    try {
      await send(batch);
    } catch {}
  }

  function stopwatch(): () => number {
    const start = now();
    return () => now() - start;
  }

  return {
    mark(operation) {
      const elapsed = stopwatch();
      return once((outcome) => {
        const kind = outcomeKind(operation, outcome);
        if (kind) record(kind, elapsed());
      });
    },
    timer(kind) {
      const elapsed = stopwatch();
      return once(() => record(kind, elapsed()));
    },
    chain() {
      let elapsed = stopwatch();
      return (kind) => {
        record(kind, elapsed());
        elapsed = stopwatch();
      };
    },
    record,
    flush,
    queueSize: () => queue.length,
  };
}

const isReadFamily = (read: string | undefined): boolean =>
  (VENUE_READ_FAMILIES as readonly (string | undefined)[]).includes(read);

function once<Args extends unknown[]>(fn: (...args: Args) => void): (...args: Args) => void {
  let isDone = false;
  return (...args) => {
    if (isDone) return;
    isDone = true;
    fn(...args);
  };
}

/** The figure that an outcome counts in, or null: only orders are measured when they are refused. */
export function outcomeKind(operation: LatencyOperation, outcome: LatencyOutcome): string | null {
  if (outcome === 'ack') return `${operation}_ack`;
  return operation === 'order' && outcome === 'reject' ? 'order_reject' : null;
}
