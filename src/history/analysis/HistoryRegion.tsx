import type { ReactNode } from 'react';
import { FadeIn } from '@/ui/loading/FadeIn';
import { hasContent } from '@/ui/loading/loadPhase';
import { StateSlot } from '@/ui/loading/StateSlot';
import type { PnlAnalysis } from './usePnlAnalysis';

interface HistoryRegionProps {
  loads: PnlAnalysis['loads'];
  /** Whose figures stand here. */
  of: keyof PnlAnalysis['loads'];
  /** What the figures will take. */
  height: number;
  skeleton: ReactNode;
  children: ReactNode;
}

/** Figures of one history, or the wait for it. */
export function HistoryRegion({ loads, of, height, skeleton, children }: HistoryRegionProps) {
  const { phase, retrying } = loads[of];
  if (hasContent(phase)) return <FadeIn>{children}</FadeIn>;

  // What has failed for this figure has often failed for others that are out of sight.
  const reload = () =>
    Object.values(loads).forEach((load) => {
      if (load === loads[of] || load.phase === 'failed') load.retry();
    });
  return (
    <StateSlot phase={phase} onRetry={reload} retrying={retrying} minHeight={height} gutter={0}>
      {skeleton}
    </StateSlot>
  );
}
