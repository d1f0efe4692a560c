import { clamp } from '@/lib/clamp';
import type { LeaderEvent } from '../builtIn/leaderEvent';

/** In percent: from here on whoever copies a trade comes late. */
const DRIFT_SOFT_PCT = 2.5;
/** In percent: the gauge is full. */
const DRIFT_HARD_PCT = 8;

export type Staleness = 'fresh' | 'drifted';

export const stalenessOf = (driftPct: number): Staleness =>
  driftPct >= DRIFT_SOFT_PCT ? 'drifted' : 'fresh';

export const openStaleness = ({ driftCostPct = 0 }: Pick<LeaderEvent, 'driftCostPct'>): Staleness =>
  stalenessOf(driftCostPct);

/** How far the gauge is filled, from 0 to 1. */
export const driftScale = (driftPct: number): number => clamp(driftPct / DRIFT_HARD_PCT, 0, 1);
