import type { ServerPositionRow } from '@contract/backend';
import type { BracketKind } from '@/execution/stops/bracketTriggers';
import { withoutTrailingZeros } from '@/lib/decimalText';
import type { StopsChange } from '@/positions/sheets/stops/changeStops';
import {
  EMPTY_LEG,
  isLegEmpty,
  legProblem,
  type LegProblem,
  type TpslLegInput,
} from '@/positions/sheets/stops/stopLeg';
import {
  BRACKET_KINDS,
  coveredSize,
  isWorthTooLittle,
  planStops,
  type TpslBracket,
} from '@/positions/sheets/stops/stopPlan';
import { stopsWish } from '@/positions/sheets/stops/stopsChange';
import type { ManagedPosition } from './useManagedPosition';

/** Prices as they stand in the two boxes. */
export type StopTexts = Readonly<Record<BracketKind, string>>;

/** The boxes begin with what is armed. */
export const armedTexts = ({ tp, sl }: TpslBracket): StopTexts => ({
  tp: tp ? withoutTrailingZeros(tp.triggerPx) : '',
  sl: sl ? withoutTrailingZeros(sl.triggerPx) : '',
});

type Problem = LegProblem | 'tpsl.unmanagedTriggers' | 'close.minNotional' | 'manage.enterTpOrSl';

type Asked = { change: StopsChange } | { problem: Problem } | 'nothing';

/**
 * What the boxes ask for: only the stop that was changed goes, and one that cannot be read holds all
 * back.
 * @param mark 0 while it is not known
 */
export function stopsAsked(
  texts: StopTexts,
  bracket: TpslBracket,
  { row, figures, szDecimals }: ManagedPosition,
  mark: number,
): Asked {
  const { side, size, liquidation } = figures;
  if (bracket.blocked) return { problem: 'tpsl.unmanagedTriggers' };
  const legOf = (kind: BracketKind): TpslLegInput => {
    const limit = bracket[kind]?.orderType.toLowerCase().includes('limit') ?? false;
    return { ...EMPTY_LEG, px: texts[kind], edited: 'px', limit };
  };
  const legs = { tp: legOf('tp'), sl: legOf('sl') };
  const problems = {
    tp: legProblem('tp', legs.tp, side, mark),
    sl: legProblem('sl', legs.sl, side, mark),
  };
  const wish = stopsWish({ bracket, legs, problems, isAmountChanged: false });
  const problem = problems.tp ?? problems.sl;
  if (wish.isBlocked && problem) return { problem };
  const plans = planStops(
    size,
    wish.legs.map((leg) => ({ ...leg, size: coveredSize(bracket[leg.tpsl], size) })),
  );
  if (plans.some((plan) => isWorthTooLittle(plan, { size, mark, szDecimals }))) {
    return { problem: 'close.minNotional' };
  }
  const { removed, replaced } = wish;
  if (plans.length === 0 && removed.length === 0) {
    return BRACKET_KINDS.every((kind) => isLegEmpty(legs[kind]))
      ? { problem: 'manage.enterTpOrSl' }
      : 'nothing';
  }
  return {
    change: {
      ...aboutOf(row, figures.side),
      removed,
      replaced,
      plans,
      liquidationPx: liquidation,
      mark,
    },
  };
}

/** Stops that were saved, and that the venue has never had. */
export function rearmChange({ row, figures }: ManagedPosition): StopsChange | null {
  const { side, size, liquidation: liquidationPx, mark } = figures;
  const saved = { sl: row.previousStopLoss, tp: row.previousTakeProfit };
  const legs = (['sl', 'tp'] as const).flatMap((tpsl) => {
    const triggerPx = saved[tpsl];
    return triggerPx ? [{ tpsl, triggerPx, limit: false, size }] : [];
  });
  if (legs.length === 0) return null;
  const plans = planStops(size, legs);
  return { ...aboutOf(row, side), removed: [], replaced: [], plans, liquidationPx, mark };
}

const aboutOf = ({ id, symbol }: ServerPositionRow, side: 'long' | 'short') => ({
  position: { id, symbol, side },
});
