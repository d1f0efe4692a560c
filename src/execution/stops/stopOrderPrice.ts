/** How far a market stop may fill from its trigger price. */
const SLIPPAGE = 0.05;

/**
 * The price that the order of a stop names: the worst at which it may fill.
 * @param side the position's
 */
export function stopOrderPrice(
  triggerPx: number,
  { side, isMarket = true }: { side: 'long' | 'short'; isMarket?: boolean },
): number {
  if (!isMarket) return triggerPx;
  return triggerPx * (side === 'short' ? 1 + SLIPPAGE : 1 - SLIPPAGE);
}
