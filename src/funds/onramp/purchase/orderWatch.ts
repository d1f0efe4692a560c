import type { OnrampOrder } from '@contract/backend';
import { finished } from '@/core/attempt';
import { isOpenPurchaseKind } from '../orders/purchaseKinds';
import { isDecisive } from '../provider/providerStatus';
import type { FiatOnrampDeps } from './fiatOnrampDeps';
import { forwardStatus } from './forwardStatus';
import {
  afterArrivalRead,
  afterLastOrderRead,
  afterOrderRead,
  afterProviderRead,
  afterRailRead,
  afterWindow,
  arrivalOf,
  isThisWallet,
  isWindowOver,
  type FiatOnrampOrderSession,
} from './purchaseSession';

/** While the checkout is open, and while the deposits catch up: neither uses up a pause. */
export const FIAT_ONRAMP_TAB_OPEN_RECHECK_MS = 5000;
export const FIAT_ONRAMP_SYNCING_RECHECK_MS = 5000;

export interface WatchedOrder {
  session: FiatOnrampOrderSession;
  isPolling: boolean;
}

interface Watched extends WatchedOrder {
  /** Ends the current watch, its pauses included. */
  flag: AbortController;
}

interface WatchEvents {
  changed(orderId: string): void;
  /** The provider has said something that the user should see. */
  decided(orderId: string): void;
  /** Money may still come for it: somebody has to go on asking. */
  cancelled(session: FiatOnrampOrderSession): void;
}

/** Looks at purchases, at the provider and at the backend, until each has ended. */
export function createOrderWatch(deps: FiatOnrampDeps, events: WatchEvents) {
  const { calls, now, sleep, localWallet } = deps;
  /** In the order in which they were first watched. */
  const orders = new Map<string, Watched>();

  function change(watched: Watched, session: FiatOnrampOrderSession): void {
    const wasCancelled = watched.session.kind === 'cancelled';
    watched.session = session;
    if (session.kind === 'cancelled' && !wasCancelled) events.cancelled(session);
    events.changed(session.order.orderId);
  }

  /** Whoever waits on this signal goes on only while it stands. */
  function renewFlag(watched: Watched): AbortSignal {
    watched.flag.abort();
    watched.flag = new AbortController();
    return watched.flag.signal;
  }

  function endPolling(watched: Watched, signal: AbortSignal): void {
    if (watched.flag.signal !== signal) return;
    watched.isPolling = false;
    events.changed(watched.session.order.orderId);
  }

  function launch(watched: Watched): void {
    const signal = renewFlag(watched);
    const { session } = watched;
    watched.isPolling = true;
    change(watched, { ...session, statusStopped: session.memory.hashSeen || session.done });
    void followProvider(watched, signal);
    // Ends last: with it, the provider is asked no more.
    void followOrder(watched, signal).then(() => endPolling(watched, signal));
  }

  const isOver = ({ session }: Watched) => isWindowOver(session, now(), deps.checkWindowMs);

  async function followProvider(watched: Watched, signal: AbortSignal): Promise<void> {
    while (!signal.aborted && !watched.session.statusStopped) {
      const { order, lastHint } = watched.session;
      const seen = await forwardStatus(deps, { ...order, lastHint }, () => !signal.aborted);
      if (!seen) return;
      const { read, forwarded } = seen;
      const session = { ...watched.session };
      if (forwarded === 'deleted') {
        watched.flag.abort();
        change(watched, { ...session, done: true, statusStopped: true });
        return;
      }
      const recorded = forwarded !== 'failed';
      if (!recorded && isDecisive(read)) session.unforwarded = true;
      if (recorded && forwarded !== 'needless' && read.kind === 'element') {
        session.lastHint = read.element;
        session.unforwarded = false;
      }
      if (forwarded === 'closed') session.statusStopped = true;
      change(
        watched,
        afterProviderRead(session, read, { recorded, isWindowOver: isOver(watched) }),
      );
      if (isDecisive(read) && isOpenPurchaseKind(session.kind)) events.decided(order.orderId);
      if (!watched.session.statusStopped) await sleep(deps.statusPollMs, signal);
    }
  }

  async function followOrder(watched: Watched, signal: AbortSignal): Promise<void> {
    const { orderId } = watched.session.order;
    let pauses = 0;
    while (!signal.aborted) {
      const isSyncing = (await deps.fetchRailSyncing()) === true;
      if (signal.aborted) return;
      change(watched, afterRailRead(watched.session, isSyncing, now()));
      const row = await calls.getOrder(orderId);
      if (signal.aborted) return;
      if (isOver(watched)) change(watched, afterWindow(watched.session));
      if (row) takeOrder(watched, row);
      if (watched.session.done) {
        watched.flag.abort();
        if (watched.session.kind === 'arrived') await followArrival(watched);
        return;
      }

      if (watched.session.kind === 'tabOpen') await sleep(FIAT_ONRAMP_TAB_OPEN_RECHECK_MS, signal);
      else if (isSyncing) await sleep(FIAT_ONRAMP_SYNCING_RECHECK_MS, signal);
      else {
        const pauseMs = deps.orderDelaysMs[pauses++];
        if (pauseMs === undefined) {
          watched.flag.abort();
          change(watched, afterLastOrderRead(watched.session, now(), deps.supportAfterMs));
          return;
        }
        await sleep(pauseMs, signal);
      }
    }
  }

  const takeOrder = (watched: Watched, row: OnrampOrder): void =>
    change(
      watched,
      afterOrderRead(watched.session, row, {
        localWallet: localWallet(),
        isWindowOver: isOver(watched),
      }),
    );

  /** The USDC is in the wallet, and has to reach the venue. */
  async function followArrival(watched: Watched): Promise<void> {
    const signal = renewFlag(watched);
    watched.isPolling = true;
    events.changed(watched.session.order.orderId);
    if (isThisWallet(watched.session.order, localWallet())) void finished(deps.sweepKick);
    for (let attempts = 0; ; attempts++) {
      const arrivals = await deps.fetchArrivals().catch(() => []);
      if (signal.aborted) return;
      const arrival = arrivalOf(watched.session, arrivals);
      change(watched, afterArrivalRead(watched.session, arrival, deps.signsDeposits()));
      const pauseMs = deps.creditDelaysMs[attempts];
      if (watched.session.kind !== 'arrived' || pauseMs === undefined) break;
      await sleep(pauseMs, signal);
      if (signal.aborted) return;
    }
    endPolling(watched, signal);
  }

  return {
    get: (orderId: string | null): WatchedOrder | undefined =>
      orderId === null ? undefined : orders.get(orderId),
    all: (): WatchedOrder[] => [...orders.values()],

    /** Takes the place of an earlier watch of the same order, which ends. */
    watch(session: FiatOnrampOrderSession): void {
      const { orderId } = session.order;
      orders.get(orderId)?.flag.abort();
      const watched = { session, isPolling: false, flag: new AbortController() };
      orders.set(orderId, watched);
      if (!session.done) launch(watched);
    },

    /** Looks again, from the first pause on. */
    relaunch(orderId: string): void {
      const watched = orders.get(orderId);
      if (watched) launch(watched);
    },

    followArrivalAgain(orderId: string): void {
      const watched = orders.get(orderId);
      if (watched) void followArrival(watched);
    },

    change(orderId: string, next: (session: FiatOnrampOrderSession) => FiatOnrampOrderSession) {
      const watched = orders.get(orderId);
      if (watched) change(watched, next(watched.session));
    },

    takeOrder(orderId: string, row: OnrampOrder): void {
      const watched = orders.get(orderId);
      if (watched) takeOrder(watched, row);
    },

    /** The watch ends here and now. */
    stop(orderId: string): void {
      const watched = orders.get(orderId);
      if (!watched) return;
      watched.flag.abort();
      watched.isPolling = false;
    },

    reset(): void {
      for (const { flag } of orders.values()) flag.abort();
      orders.clear();
    },
  };
}
