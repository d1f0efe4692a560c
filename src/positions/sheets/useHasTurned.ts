import { useState } from 'react';
import type { PositionCardFigures } from '../card/positionCard';

/**
 * Whether a position has changed its side since its sheet was opened: what was entered for a long
 * must not close the short that it has turned into.
 * @param opening differs from one opening to the next, and is above 0
 */
export function useHasTurned(
  opening: number | undefined,
  side: PositionCardFigures['side'] | undefined,
): boolean {
  const [begun, setBegun] = useState({ opening: 0, side });
  if (opening && side && begun.opening !== opening) setBegun({ opening, side });
  return begun.opening === opening && side !== undefined && begun.side !== side;
}
