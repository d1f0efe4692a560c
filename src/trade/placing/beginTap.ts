import { admitOrder, assertAdmitted, marketChanged } from '../settings/admission';
import type { SettingsGate, SettingsGatePass } from '../settings/settingsGate';
import type { OrderFormIntent } from '../ticket/intent';

export interface TapRoad {
  gate: SettingsGate;
  /** Makes the user ready to trade; null when nothing is missing. */
  setUp: (() => Promise<unknown>) | null;
}

/**
 * What every tap on the ticket begins with, whatever becomes of it: the market on screen is the
 * order's, its settings are known, and the user is ready to trade. Throws what to tell the user.
 * The pass has to be asked again (`assertAdmitted`) after each later wait.
 */
export async function beginTap(
  intent: OrderFormIntent,
  { gate, setUp }: TapRoad,
): Promise<SettingsGatePass> {
  if ('symbol' in intent && intent.symbol !== gate.view().symbol) throw marketChanged();
  const pass = await admitOrder(gate, intent.reduceOnly);
  if (setUp) {
    await setUp();
    assertAdmitted(gate, pass);
  }
  return pass;
}
