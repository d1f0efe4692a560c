import type { OnrampOrder } from '@contract/backend';
import { createStore } from 'zustand/vanilla';
import { finished } from '@/core/attempt';
import { isCanonicalUsdcAmount } from '../orders/fiatOrder';
import type { PaymentMethod } from '../orders/onrampCalls';
import type { PurchaseMark } from '../orders/purchaseMarks';
import { buildSignRequest, FiatOnrampAddressMismatchError } from '../orders/signRequest';
import { defaultFiatOnrampDeps, type FiatOnrampDeps } from './fiatOnrampDeps';
import {
  acknowledgedStep,
  afterAttach,
  afterCreate,
  afterSign,
  bookAnew,
  firstStep,
  retriedStep,
  unavailable,
  type HandoffStep,
  type PendingConsent,
} from './handoff';
import { createOrderWatch } from './orderWatch';
import {
  afterCheckout,
  askedAgain,
  cancelledSession,
  openedSession,
  resumedSession,
  type FiatOnrampOrderSession,
} from './purchaseSession';
import { IDLE_VIEW, viewOf, type FiatOnrampView, type HandoffState } from './purchaseView';
import { createReconcileQueue } from './reconcile';

/** "tick": by the clock, which wakes no watch that has ended. */
export type ResumeTrigger = 'launch' | 'foreground' | 'tick';

/** Waits for an answer, and throws when its purchase has been given up meanwhile. */
type UnlessGivenUp = <T>(answer: Promise<T>) => Promise<T>;

/**
 * Runs card purchases from the tap to the credited deposit, and watches all open ones of the
 * account. The backend's orders are the record; the device only keeps which of them were paid.
 */
export function createFiatOnrampController(overrides: Partial<FiatOnrampDeps> = {}) {
  const deps: FiatOnrampDeps = { ...defaultFiatOnrampDeps, ...overrides };
  const { calls, now, useSandbox, localWallet } = deps;

  const view = createStore<FiatOnrampView>(() => IDLE_VIEW);
  /** The purchase in front. */
  let activeId: string | null = null;
  let handoff: HandoffState | null = null;
  let consent: PendingConsent | null = null;
  /** What the last tap has begun, and no other tap disturbs. */
  let running: symbol | null = null;
  /** The purchases that were closed, and what was known of them by then. */
  const closed = new Map<string, string>();
  const marks = new Map<string, PurchaseMark | null>();
  /** Changes when all is forgotten. */
  let era = Symbol('era');

  const watch = createOrderWatch(deps, {
    changed(orderId) {
      markPaid(orderId);
      if (orderId === activeId) redraw();
      else if (newsOf(orderId) === 'lost') tell(orderId);
    },
    decided(orderId) {
      if (!running) tell(orderId);
    },
    cancelled: ({ order, lastHint }) =>
      reconcile.set(order.orderId, {
        providerRef: order.providerRef,
        useSandbox: order.useSandbox,
        lastHint,
      }),
  });
  const reconcile = createReconcileQueue(deps, (orderId, lastHint) =>
    watch.change(orderId, (session) => ({ ...session, lastHint, unforwarded: false })),
  );

  function redraw(): void {
    view.setState(viewOf(handoff, watch.get(activeId)), true);
  }

  function show(state: HandoffState | null, pending: PendingConsent | null = null): void {
    handoff = state;
    consent = pending;
    redraw();
  }

  function activate(orderId: string | null): void {
    activeId = orderId;
    show(null);
  }

  /** "lost": paid, and no USDC comes for it. */
  function newsOf(orderId: string): 'unpaid' | 'paid' | 'lost' {
    const { kind, memory } = watch.get(orderId)?.session ?? {};
    const isPaid = memory?.paidSeen === true;
    if (kind === 'refunded' || (kind === 'failed' && isPaid)) return 'lost';
    return isPaid ? 'paid' : 'unpaid';
  }

  /** What the device remembers for the time after a restart. */
  function mark(orderId: string, next: PurchaseMark | null): void {
    const wallet = localWallet();
    if (!wallet || marks.get(orderId) === next) return;
    marks.set(orderId, next);
    void deps.marks.set(wallet, orderId, next);
  }

  function markPaid(orderId: string): void {
    if (newsOf(orderId) !== 'paid') return;
    mark(orderId, watch.get(orderId)!.session.done ? null : 'paid');
  }

  /** Finds those that were paid in an earlier run of the app, and have ended since. */
  async function resumePaid(pending: readonly OnrampOrder[]): Promise<void> {
    const wallet = localWallet();
    const startedIn = era;
    if (!wallet) return;
    for (const [orderId, known] of await deps.marks.read(wallet)) {
      const isListed = pending.some((order) => order.orderId === orderId);
      if (known !== 'paid' || isListed || watch.get(orderId)) continue;
      const row = await calls.getOrder(orderId);
      if (era !== startedIn) return;
      if (!row) continue;
      const session = resumedSession(row, useSandbox, wallet, now());
      watch.watch({ ...session, memory: { ...session.memory, paidSeen: true } });
      markPaid(orderId);
      if (newsOf(orderId) === 'lost') tell(orderId);
    }
  }

  /** Unless another is in front. What was closed comes back with each piece of news, once. */
  function tell(orderId: string): void {
    const isKnown = closed.get(orderId) === newsOf(orderId);
    if (activeId === null && !handoff && !isKnown) activate(orderId);
  }

  async function guarded(
    operation: (unlessGivenUp: UnlessGivenUp) => Promise<void>,
  ): Promise<void> {
    if (running) return;
    const own = (running = Symbol('tap'));
    const unlessGivenUp: UnlessGivenUp = async (answer) => {
      const value = await answer;
      if (running !== own) throw new Error('This purchase was given up.');
      return value;
    };
    try {
      await operation(unlessGivenUp);
    } catch (error) {
      if (running !== own) return;
      console.error(`[fiatOnramp] hand-off failed: ${(error as Error | null)?.name ?? 'error'}`);
      show({ kind: 'unavailable', cause: 'create' });
    } finally {
      if (running === own) running = null;
    }
  }

  async function handOff(first: HandoffStep, unlessGivenUp: UnlessGivenUp): Promise<void> {
    let step = first;
    while (step.do !== 'stop' && step.do !== 'open') step = await take(step, unlessGivenUp);
    if (step.do === 'stop') return show(step.state, step.consent);
    await openCheckout(step, unlessGivenUp);
  }

  async function take(
    step: Exclude<HandoffStep, { do: 'stop' | 'open' }>,
    unlessGivenUp: UnlessGivenUp,
  ): Promise<HandoffStep> {
    show({ kind: 'inFlight', step: step.do });
    if (step.do === 'create') {
      if (step.replaces) await unlessGivenUp(calls.cancelOrder(step.replaces));
      const { amountUsdc, method } = step.attempt;
      const purchase = { amountUsdc, method, idempotencyKey: deps.mintKey(), os: deps.os };
      const { acknowledged: acknowledgeOpenOrders } = step;
      return afterCreate(
        step,
        await unlessGivenUp(calls.createOrder({ ...purchase, acknowledgeOpenOrders })),
      );
    }
    const client = deps.provider();
    if (!client) return unavailable('provider');
    if (step.do === 'sign') return sign(step, client.sign, unlessGivenUp);
    const { order, signature } = step;
    const { externalTransactionId, address } = signature;
    const outcome = await unlessGivenUp(
      calls.attachOrder(order.orderId, externalTransactionId, address),
    );
    return afterAttach(step, outcome, localWallet());
  }

  async function sign(
    step: Extract<HandoffStep, { do: 'sign' }>,
    ask: NonNullable<ReturnType<FiatOnrampDeps['provider']>>['sign'],
    unlessGivenUp: UnlessGivenUp,
  ): Promise<HandoffStep> {
    let input;
    try {
      ({ input } = buildSignRequest(step.order, localWallet(), useSandbox));
    } catch (error) {
      return error instanceof FiatOnrampAddressMismatchError
        ? bookAnew(step.attempt, step.order)
        : unavailable('sign');
    }
    const signed = await unlessGivenUp(ask(input).catch(() => null));
    if (!signed) return unavailable('sign');
    const { externalTransactionId, signedUrl } = signed;
    return afterSign(step, { externalTransactionId, signedUrl, address: input.address });
  }

  async function openCheckout(
    { order, signature }: Extract<HandoffStep, { do: 'open' }>,
    unlessGivenUp: UnlessGivenUp,
  ): Promise<void> {
    const client = deps.provider();
    if (!client) return show({ kind: 'unavailable', cause: 'provider' });
    const { orderId } = order;
    watch.watch(openedSession(order, signature.externalTransactionId, useSandbox));
    activate(orderId);
    await unlessGivenUp(finished(() => client.openBrowser(signature.signedUrl)));
    watch.change(orderId, (session) => afterCheckout(session, now()));
  }

  async function resume(pending: readonly OnrampOrder[], trigger: ResumeTrigger): Promise<void> {
    const attached = pending.filter(({ providerRef }) => providerRef);
    for (const { orderId, providerRef = '', status } of attached) {
      if (status !== 'cancelled' || reconcile.has(orderId)) continue;
      reconcile.set(orderId, { providerRef, useSandbox });
    }
    const since = ({ attachedAt, createdAt }: OnrampOrder) => attachedAt ?? createdAt;
    const open = attached
      .filter(({ status }) => status === 'created')
      .sort((a, b) => (since(a) < since(b) ? 1 : since(a) > since(b) ? -1 : 0));
    let polling = 0;
    for (const order of open) {
      const { orderId, providerRef = '' } = order;
      const known = watch.get(orderId);
      if (!known && polling >= deps.maxBackgroundSessions) {
        reconcile.set(orderId, { providerRef, useSandbox });
        continue;
      }
      if (!known) watch.watch(resumedSession(order, useSandbox, localWallet(), now()));
      else if (trigger !== 'tick' && !known.isPolling && !known.session.done) {
        watch.relaunch(orderId);
      }
      const { session, isPolling } = watch.get(orderId)!;
      if (isPolling) polling++;
      const isNews =
        order.hasPaymentEvidence === true || session.decided || session.kind === 'previousWallet';
      if (isNews) tell(orderId);
    }
    // What the backend no longer names has ended while nobody looked.
    for (const { session, isPolling } of watch.all()) {
      const { orderId } = session.order;
      const isGone = !pending.some((order) => order.orderId === orderId);
      if (isGone && trigger !== 'tick' && !isPolling && !session.done) watch.relaunch(orderId);
    }
    await runReconcileCycle();
  }

  async function runReconcileCycle(): Promise<void> {
    for (const { session, isPolling } of watch.all()) {
      const { orderId, providerRef } = session.order;
      if (session.done || isPolling || reconcile.has(orderId)) continue;
      reconcile.set(orderId, {
        providerRef,
        useSandbox: session.order.useSandbox,
        lastHint: session.lastHint,
      });
    }
    await reconcile.takeTurns();
    for (const { session, isPolling } of watch.all()) {
      if (isPolling) reconcile.drop(session.order.orderId);
    }
  }

  /** Finds the open purchases again, whoever began them. `known`: they were read just now. */
  async function resumeFromPending(
    trigger: ResumeTrigger = 'launch',
    known?: readonly OnrampOrder[],
  ): Promise<void> {
    const startedIn = era;
    const pending = known ?? (await calls.fetchPendingOrders());
    if (!pending || era !== startedIn) return;
    await resume(pending, trigger);
    if (trigger === 'launch' && era === startedIn) await resumePaid(pending);
  }

  /** Whether anybody has answered. */
  async function cancelActive(
    session: FiatOnrampOrderSession,
    unlessGivenUp: UnlessGivenUp,
  ): Promise<boolean> {
    const { orderId } = session.order;
    const { kind } = await unlessGivenUp(calls.cancelOrder(orderId));
    if (kind === 'cancelled') {
      watch.stop(orderId);
      watch.change(orderId, cancelledSession);
      void reconcile.reconcileOne(orderId);
    }
    if (kind === 'refused') {
      const row = await unlessGivenUp(calls.getOrder(orderId));
      if (row) watch.takeOrder(orderId, row);
      const watched = watch.get(orderId);
      if (watched && !watched.isPolling && !watched.session.done) watch.relaunch(orderId);
    }
    if (kind === 'deleted') {
      watch.stop(orderId);
      watch.change(orderId, (gone) => ({ ...gone, done: true }));
      show({ kind: 'accountDeleted' });
    }
    return kind !== 'failed';
  }

  return {
    getView: view.getState,
    subscribe: view.subscribe,

    /** Buys USDC. Shows an earlier purchase instead, if money may have been paid for it unseen. */
    start: (amountUsdc: string, method: PaymentMethod): Promise<void> =>
      guarded(async (unlessGivenUp) => {
        if (!isCanonicalUsdcAmount(amountUsdc)) {
          return show({ kind: 'unavailable', cause: 'create' });
        }
        const unseen = watch.all().find(({ session }) => !session.done && session.unforwarded);
        if (unseen) {
          const { orderId } = unseen.session.order;
          activate(orderId);
          if (!unseen.isPolling) watch.relaunch(orderId);
          return;
        }
        show({ kind: 'inFlight', step: 'railStatus' });
        if (!deps.provider()) return show({ kind: 'unavailable', cause: 'provider' });
        if (!deps.executionAllowed) return show({ kind: 'unavailable', cause: 'posture' });
        const { enabled, reason } = await unlessGivenUp(calls.fetchTapTimeGate());
        if (enabled) return handOff(firstStep({ amountUsdc, method }), unlessGivenUp);
        const isWaiting = reason === 'paused' || reason === 'syncing';
        show(isWaiting ? { kind: reason } : { kind: 'unavailable', cause: 'gate' });
      }),

    async checkAgain(): Promise<void> {
      const pending = consent;
      if (pending) return guarded((unlessGivenUp) => handOff(retriedStep(pending), unlessGivenUp));
      const active = watch.get(activeId);
      if (!active) return resumeFromPending('foreground');
      const { session, isPolling } = active;
      const { orderId } = session.order;
      if (running) return;
      if (session.kind === 'arrived' && !isPolling) watch.followArrivalAgain(orderId);
      if (session.done) return;
      watch.change(orderId, askedAgain);
      watch.relaunch(orderId);
    },

    /** False: no answer came, and the purchase may still be open. */
    async cancelPurchase(): Promise<boolean> {
      const active = watch.get(activeId);
      let isAnswered = true;
      if (!active || active.session.done || !view.getState().actions.cancelPurchase) return true;
      await guarded(async (unlessGivenUp) => {
        isAnswered = await cancelActive(active.session, unlessGivenUp);
      });
      return isAnswered;
    },

    /** Cancels one of the purchases that stand in the way, and tries again. False: as above. */
    async cancelMember(orderId: string): Promise<boolean> {
      const pending = consent;
      let isAnswered = true;
      if (!pending?.openOrders.some((order) => order.orderId === orderId)) return true;
      await guarded(async (unlessGivenUp) => {
        const { kind } = await unlessGivenUp(calls.cancelOrder(orderId));
        isAnswered = kind !== 'failed';
        // Whoever has closed the question meanwhile wants no checkout.
        if (isAnswered && consent === pending) await handOff(retriedStep(pending), unlessGivenUp);
      });
      return isAnswered;
    },

    /** Buys beside the open purchases. */
    async acknowledgeAndRetry(): Promise<void> {
      const pending = consent;
      if (pending)
        await guarded((unlessGivenUp) => handOff(acknowledgedStep(pending), unlessGivenUp));
    },

    /** Puts the purchase out of sight. Its watch goes on. */
    async close(): Promise<void> {
      const refused = consent?.refused;
      if (!consent) {
        if (activeId) closed.set(activeId, newsOf(activeId));
        if (activeId && newsOf(activeId) === 'lost') mark(activeId, null);
        activeId = null;
      }
      show(null);
      if (refused) await calls.cancelOrder(refused.order.orderId);
    },

    resumeFromPending,
    runReconcileCycle,

    /** Nothing of one person's purchases is left for the next. */
    reset(): void {
      era = Symbol('era');
      running = null;
      activeId = null;
      closed.clear();
      marks.clear();
      watch.reset();
      reconcile.clear();
      show(null);
    },

    reconcileRefs: reconcile.orderIds,
    sessionKinds: () =>
      Object.fromEntries(
        watch.all().map(({ session }) => [session.order.orderId, session.kind] as const),
      ),
  };
}

export type FiatOnrampController = ReturnType<typeof createFiatOnrampController>;
