import { hydrateHideBalance } from './balances/hideBalance';

/** Reads what the figures of the account remember on this device. */
export function startPortfolio(): void {
  void hydrateHideBalance();
}
