import { hydrateLastPerpSymbol } from './shownMarket/lastPerpSymbol';
import { hydrateOrderUnitPrefs } from './ticket/orderUnitPrefs';

/** Reads what the trading screens remember on this device. */
export function startTrade(): void {
  void hydrateLastPerpSymbol();
  void hydrateOrderUnitPrefs();
}
