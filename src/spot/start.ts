import { hydrateSpotHoldingsPrefs } from './holdings/spotHoldingsPrefs';

/** Reads what the lists of coins remember on this device. */
export function startSpot(): void {
  void hydrateSpotHoldingsPrefs();
}
