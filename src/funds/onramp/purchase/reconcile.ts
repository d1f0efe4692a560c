import type { ProviderStatusElement } from '../provider/providerStatus';
import type { FiatOnrampDeps } from './fiatOnrampDeps';
import { forwardStatus } from './forwardStatus';

export interface ReconcileRef {
  providerRef: string;
  useSandbox: boolean;
  /** What the backend has last recorded of the provider's words. */
  lastHint?: ProviderStatusElement;
}

/**
 * Purchases that nobody watches, a few of which are looked at in each turn: money may have been
 * paid for an order that was cancelled, and only a device hears of it.
 */
export function createReconcileQueue(
  deps: FiatOnrampDeps,
  onRecorded: (orderId: string, element: ProviderStatusElement) => void,
) {
  /** In the order in which their turn comes. */
  const refs = new Map<string, ReconcileRef>();

  async function reconcileOne(orderId: string): Promise<void> {
    const ref = refs.get(orderId);
    if (!ref) return;
    const isWanted = () => refs.get(orderId) === ref;
    const seen = await forwardStatus(deps, { ...ref, orderId }, isWanted);
    if (seen?.read.kind !== 'element') return;
    if (seen.forwarded === 'needless' || seen.forwarded === 'failed') return;
    const { element } = seen.read;
    onRecorded(orderId, element);
    if (seen.forwarded === 'recorded') refs.set(orderId, { ...ref, lastHint: element });
    else refs.delete(orderId);
  }

  return {
    has: (orderId: string): boolean => refs.has(orderId),
    set: (orderId: string, ref: ReconcileRef): void => void refs.set(orderId, ref),
    drop: (orderId: string): void => void refs.delete(orderId),
    orderIds: (): string[] => [...refs.keys()],
    clear: (): void => refs.clear(),
    reconcileOne,

    async takeTurns(): Promise<void> {
      for (const orderId of [...refs.keys()].slice(0, deps.reconcileMaxPerCycle)) {
        await reconcileOne(orderId);
        const ref = refs.get(orderId);
        if (!ref) continue;
        refs.delete(orderId);
        refs.set(orderId, ref);
      }
    },
  };
}
