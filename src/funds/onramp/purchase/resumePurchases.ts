import { sessionWatch } from '@/core/intentSession';
import { clearSure, sureInterval } from '@/core/timers/sureTimers';
import { appState } from '@/platform/appState';
import { fetchPendingOrders } from '../orders/fetchPendingOrders';
import { peekFiatOnrampController } from './controllerSlot';
import type { ResumeTrigger } from './fiatOnrampController';

export const FIAT_ONRAMP_RECONCILE_INTERVAL_MS = 60_000;

/**
 * Looks for open purchases, now and then again, until the answered function is called. While there
 * are none, each look is one request, and the code that watches purchases is not even loaded.
 */
export function resumePurchases(): () => void {
  void resume('launch');
  const timer = sureInterval(() => void resume('tick'), FIAT_ONRAMP_RECONCILE_INTERVAL_MS);
  const unsubscribe = appState.subscribe((isActive) => {
    if (isActive) void resume('foreground');
  });
  return () => {
    clearSure(timer);
    unsubscribe();
  };
}

async function resume(trigger: ResumeTrigger): Promise<void> {
  const isSameUser = sessionWatch();
  const pending = await fetchPendingOrders();
  if (!pending || !isSameUser()) return;
  if (pending.length === 0 && !peekFiatOnrampController()) return;
  const { fiatOnrampController } = await import('./appController');
  if (isSameUser()) await fiatOnrampController().resumeFromPending(trigger, pending);
}
