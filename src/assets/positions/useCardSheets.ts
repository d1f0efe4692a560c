import { useState, type ComponentProps } from 'react';
import type { PositionLeverageSheet } from '@/positions/actions/PositionLeverageSheet';
import { usePositionSheetTargets } from '@/positions/actions/sheetTargets';

type LeverageTarget = Pick<
  ComponentProps<typeof PositionLeverageSheet>,
  'symbol' | 'shownLeverage' | 'open'
>;

export type CardSheets = ReturnType<typeof useCardSheets>;

/**
 * The sheets that cards of positions open. No card holds them: it goes when the list moves on, and
 * all cards do when the backend lists no position for a moment.
 */
export function useCardSheets() {
  const targets = usePositionSheetTargets();
  const [leverage, setLeverage] = useState<LeverageTarget | null>(null);
  return {
    targets,
    /** Of the market that was asked for last; null before the first. */
    leverage,
    openLeverage: (symbol: string, shownLeverage: number) =>
      setLeverage({ symbol, shownLeverage, open: true }),
    closeLeverage: () => setLeverage((last) => last && { ...last, open: false }),
    isAnyOpen: leverage?.open === true || Object.values(targets.shown).some(Boolean),
  };
}
