/** How far an order may fill from its price where the user named no tolerance. */
export const MARKET_SLIPPAGE_BAND = 0.05;

/** The worst price at which an order may fill: above its own for a buy, below it for a sell. */
export const worstPrice = (
  price: number,
  isBuy: boolean,
  slippage = MARKET_SLIPPAGE_BAND,
): number => price * (isBuy ? 1 + slippage : 1 - slippage);
