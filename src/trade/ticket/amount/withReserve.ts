import type { TicketState } from '../ticketState';
import { parsePctText } from './amountText';

interface AvailableMargin {
  /** Null until it is known. */
  avbl: number | null;
  leverage: number;
  reserve?: number;
}

/** Of its value: what a TWAP pays in fees, and usually loses on the way to its last slice. */
const TWAP_COST = 0.002;

/**
 * The market with so much less available that an order for a share of it, up to 100%, leaves the reserve.
 * What is typed as a number stays as it is.
 */
export function withReserve<Market extends AvailableMargin>(
  { amount, type, reduceOnly }: TicketState,
  market: Market,
): Market {
  const { avbl, leverage, reserve = 0 } = market;
  const pct = parsePctText(amount);
  if (!avbl || !pct || reduceOnly) return market;
  const costs = type === 'TWAP' ? avbl * leverage * TWAP_COST : 0;
  return { ...market, avbl: Math.min(avbl, ((avbl - reserve - costs) * 100) / pct) };
}
