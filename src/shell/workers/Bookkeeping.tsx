import { useRestoreDurableIntents } from '@/execution/order/useRestoreDurableIntents';

/** Finishes what earlier runs of the app have left open for this user. */
export function Bookkeeping() {
  useRestoreDurableIntents();
  return null;
}
