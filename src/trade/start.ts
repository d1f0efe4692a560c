import { hydrateQuickOrderPrefs } from './quickOrder/quickOrderPrefs';
import { hydrateOrderUnitPrefs } from './ticket/amount/orderUnitPrefs';

/** Reads what the order tickets remember on this device. */
export function startTrade(): void {
  void hydrateOrderUnitPrefs();
  void hydrateQuickOrderPrefs();
}
