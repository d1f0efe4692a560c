import type { ReactNode } from 'react';
import { FadeIn } from '@/ui/loading/FadeIn';
import { hasContent, type LoadPhaseState } from '@/ui/loading/loadPhase';
import { StateSlot } from '@/ui/loading/StateSlot';

interface HistoryRegionProps<History extends string> {
  loads: Readonly<Record<History, LoadPhaseState<unknown>>>;
  /** Whose figures stand here. */
  of: NoInfer<History>;
  /** What the figures will take. */
  height: number;
  skeleton: ReactNode;
  children: ReactNode;
}

/** Figures of one history, or the wait for it. */
export function HistoryRegion<History extends string>({
  loads,
  of,
  height,
  skeleton,
  children,
}: HistoryRegionProps<History>) {
  const { phase, retrying } = loads[of];
  if (hasContent(phase)) return <FadeIn>{children}</FadeIn>;

  // What has failed for this figure has often failed for others that are out of sight.
  const reload = () =>
    Object.values<LoadPhaseState<unknown>>(loads).forEach((load) => {
      if (load === loads[of] || load.phase === 'failed') load.retry();
    });
  return (
    <StateSlot phase={phase} onRetry={reload} retrying={retrying} minHeight={height} gutter={0}>
      {skeleton}
    </StateSlot>
  );
}
