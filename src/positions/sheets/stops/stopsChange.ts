import type { BracketKind } from '@/execution/stops/bracketTriggers';
import type { TriggerOrderRow } from '@/venue/orders/openOrderRows';
import { isLegEmpty, legPrice, type LegProblem, type TpslLegInput } from './stopLeg';
import { BRACKET_KINDS, type PlannedLeg, type TpslBracket } from './stopPlan';

export interface ArmedStop extends Pick<TriggerOrderRow, 'oid' | 'triggerPx'> {
  kind: BracketKind;
}

/** What the boxes ask for, beside what stands at the venue. */
export interface StopsWish {
  /** Cleared by the user. */
  removed: readonly ArmedStop[];
  /** Another takes their place. */
  replaced: readonly ArmedStop[];
  legs: readonly PlannedLeg[];
  /** A leg has to be mended first. */
  isBlocked: boolean;
}

interface StopEntries {
  bracket: TpslBracket;
  legs: Readonly<Record<BracketKind, TpslLegInput>>;
  problems: Readonly<Record<BracketKind, LegProblem | null>>;
  isAmountChanged: boolean;
}

/**
 * A stop that nobody has changed stays as it is: armed again at the amount that is shown, half a
 * take profit would become a whole one.
 */
export function stopsWish({ bracket, legs, problems, isAmountChanged }: StopEntries): StopsWish {
  const removed: ArmedStop[] = [];
  const replaced: ArmedStop[] = [];
  const planned: PlannedLeg[] = [];
  let isBlocked = false;
  for (const kind of BRACKET_KINDS) {
    const leg = legs[kind];
    const trigger = bracket[kind];
    const armed = trigger && { kind, oid: trigger.oid, triggerPx: trigger.triggerPx };
    if (isLegEmpty(leg)) {
      if (armed) removed.push(armed);
      continue;
    }
    const triggerPx = legPrice(leg);
    const isSamePrice = trigger !== undefined && Number(triggerPx) === Number(trigger.triggerPx);
    if (triggerPx === null || problems[kind]) {
      // The mark may have passed an armed stop: it is the venue's to execute.
      isBlocked ||= !isSamePrice;
      continue;
    }
    const isLimit = trigger?.orderType.toLowerCase().includes('limit');
    if (isSamePrice && isLimit === leg.limit && !isAmountChanged) continue;
    if (armed) replaced.push(armed);
    planned.push({ tpsl: kind, triggerPx, limit: leg.limit });
  }
  return { removed, replaced, legs: planned, isBlocked };
}
