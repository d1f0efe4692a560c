import { quietly } from '../quietly';

/** From the first rescue of an episode to the last before it counts as a stall. */
export const TIMER_STALL_MS = 3000;
/** Two rescues further apart than this belong to two episodes. */
export const RESCUE_GAP_MS = 5000;
const MIN_PASSES = 3;

export interface TimerStallReport {
  stalledMs: number;
  rescued: number;
  passes: number;
  pending: number;
  stalls: number;
  /** False at the onset of a stall, true at its end. */
  ended: boolean;
}

export interface TimerStallSnapshot {
  timerStalls: number;
  timerWorstMs: number;
  timerStalledNowMs: number;
}

interface Episode {
  start: number;
  lastRescue: number;
  rescued: number;
  passes: number;
  isStall: boolean;
}

/**
 * Notices stretches in which the platform stopped firing timers. Such a stretch is an episode
 * of pumps that had to rescue timers; it ends when the platform fires one again.
 * The first stall is reported at once and at its end, later ones only when much longer.
 */
export function createStallWatch(pendingTimers: () => number) {
  let appActive = true;
  let episode: Episode | null = null;
  let stalls = 0;
  let worstMs = 0;
  let lastReportedMs = 0;
  let reporter: ((report: TimerStallReport) => void) | null = null;

  const lengthOf = ({ start, lastRescue }: Episode) => lastRescue - start;

  const report = (of: Episode, ended: boolean) =>
    quietly(() =>
      reporter?.({
        stalledMs: Math.round(lengthOf(of)),
        rescued: of.rescued,
        passes: of.passes,
        pending: pendingTimers(),
        stalls,
        ended,
      }),
    );

  function closeEpisode(): void {
    const closed = episode;
    episode = null;
    if (!closed?.isStall) return;
    const length = lengthOf(closed);
    worstMs = Math.max(worstMs, length);
    if (length < 2 * lastReportedMs) return;
    lastReportedMs = length;
    report(closed, true);
  }

  return {
    closeEpisode,

    noteRescue(now: number, timers: number): void {
      if (!appActive) return;
      if (episode && now - episode.lastRescue > RESCUE_GAP_MS) closeEpisode();
      episode ??= { start: now, lastRescue: now, rescued: 0, passes: 0, isStall: false };
      episode.lastRescue = now;
      episode.rescued += timers;
      episode.passes += 1;
      if (episode.isStall || episode.passes < MIN_PASSES || lengthOf(episode) < TIMER_STALL_MS) {
        return;
      }
      episode.isStall = true;
      stalls += 1;
      if (stalls === 1) report(episode, false);
    },

    setAppActive(active: boolean): void {
      if (active === appActive) return;
      closeEpisode();
      appActive = active;
    },

    setReporter(next: (report: TimerStallReport) => void): void {
      reporter = next;
    },

    snapshot: (): TimerStallSnapshot => ({
      timerStalls: stalls,
      timerWorstMs: Math.round(worstMs),
      timerStalledNowMs: episode?.isStall ? Math.round(lengthOf(episode)) : 0,
    }),

    /** Back to the start, but for the reporter. */
    reset(): void {
      appActive = true;
      episode = null;
      stalls = 0;
      worstMs = 0;
      lastReportedMs = 0;
    },
  };
}
