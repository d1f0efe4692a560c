import { useEffect, useState } from 'react';
import { useHeldStore } from '@/venue/screen/useHeldStore';
import { useScreenFocusChange } from '@/venue/screen/useScreenFocusChange';
import { createRankTurns } from './rankTurns';
import { createSteadyRows } from './steadyRows';

type RankTurns = ReturnType<typeof createRankTurns>;

export interface HeldOrder extends Pick<RankTurns, 'isHeld' | 'listProps'> {
  /** Another one: the lists are to be sorted anew. */
  turn: number;
}

/** One for all lists that a finger holds together. */
export function useHeldOrder(): HeldOrder {
  const [turns] = useState(createRankTurns);
  useScreenFocusChange(turns.run);
  useEffect(() => () => turns.run(false), [turns]);
  const turn = useHeldStore(turns.subscribe, turns.turn);
  return { turn, isHeld: turns.isHeld, listProps: turns.listProps };
}

/**
 * The rows of one list in the order to show them. Another wish, such as a tap on a column, sorts
 * them at once, whoever holds them.
 */
export function useHeldRows<Row>(
  { turn, isHeld }: HeldOrder,
  keyOf: (row: Row) => string,
  rows: readonly Row[],
  wish: readonly unknown[],
  arrange: (rows: readonly Row[]) => readonly Row[],
): readonly Row[] {
  const [steady] = useState(() => createSteadyRows(keyOf, isHeld));
  return steady(rows, [turn, ...wish], arrange).rows;
}
