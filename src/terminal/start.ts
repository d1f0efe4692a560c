import { hydrateLastPerpSymbol } from './shownMarket/lastPerpSymbol';

/** Reads what the Trade tab remembers on this device. */
export function startTerminal(): void {
  void hydrateLastPerpSymbol();
}
