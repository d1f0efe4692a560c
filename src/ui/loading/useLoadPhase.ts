import { useLayoutEffect, useReducer, useState } from 'react';
import { reportDiag } from '@/core/reports/reports';
import { loadFailureReason } from './loadFailure';
import type { LoadPhaseOptions, LoadPhaseState, QueryRead } from './loadPhase';
import type { LoadFailureEpisode } from './loadRecord';
import { trackLoad } from './trackedLoad';

const STUCK_REPORTS_PER_RUN = 5;
let stuckReports = 0;

/** Binds a screen to one load: what to draw of it, and one retry at a time. */
export function useLoadPhase<Data>(
  read: QueryRead<Data>,
  options: LoadPhaseOptions<Data> = {},
): LoadPhaseState<Data> {
  // Phase and age depend on the time of the drawing, which the compiler cannot see.
  'use no memo';
  const [, redraw] = useReducer((drawn: number) => drawn + 1, 0);
  const [load] = useState(() => trackLoad<Data>(redraw, reportStuck));
  const drawing = load.draw(read, options);
  useLayoutEffect(() => load.shown(drawing));
  useLayoutEffect(() => load.gone, [load]);
  return drawing.state;
}

function reportStuck({ firstError, rereadsSent }: LoadFailureEpisode) {
  if (stuckReports >= STUCK_REPORTS_PER_RUN) return;
  stuckReports++;
  reportDiag('load_stuck', { why: loadFailureReason(firstError), attempts: rereadsSent });
}
