/** A position's profit as it was read, and the mark price that it was counted with. */
export interface PolledPnl {
  pnl: number;
  /** 0 when unknown. */
  mark: number;
  /** In coins, never negative. */
  size: number;
  side: 'long' | 'short';
}

/** Positions are read every few seconds, marks arrive all the time: the profit moves with them. */
export function livePnl({ pnl, mark, size, side }: PolledPnl, liveMark: number | undefined) {
  if (!(mark > 0) || !liveMark || !(liveMark > 0)) return pnl;
  const rise = (liveMark - mark) * size;
  const moved = pnl + (side === 'short' ? -rise : rise);
  return Number.isFinite(moved) ? moved : pnl;
}
