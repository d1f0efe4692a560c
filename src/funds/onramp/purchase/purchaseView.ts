import type { OnrampOrder } from '@contract/backend';
import type { OpenPurchaseKind } from '../orders/purchaseKinds';
import type { FiatOnrampOrderRef, FiatOnrampOrderSession } from './purchaseSession';

export type UnavailableCause = 'create' | 'attach' | 'sign' | 'provider' | 'gate' | 'posture';

/** On the way to a checkout, or stopped there. Belongs to no purchase yet. */
export type HandoffState =
  | { kind: 'inFlight'; step: 'railStatus' | 'create' | 'sign' | 'attach' }
  | { kind: 'consent'; origin: 'create' | 'attach'; openOrders: readonly OnrampOrder[] }
  | { kind: 'accountDeleted' | 'paused' | 'syncing' }
  | { kind: 'unavailable'; cause: UnavailableCause };

type SessionState =
  | {
      kind: OpenPurchaseKind | 'credited' | 'failed' | 'refunded' | 'abandoned' | 'cancelled';
      order: FiatOnrampOrderRef;
    }
  | { kind: 'stalled'; order: FiatOnrampOrderRef; contactSupport: boolean }
  | { kind: 'previousWallet'; order: FiatOnrampOrderRef; address: string }
  | { kind: 'arrived'; order: FiatOnrampOrderRef; arrivedUsdc?: string };

export type FiatOnrampState = { kind: 'idle' } | HandoffState | SessionState;

export interface FiatOnrampActions {
  checkAgain: boolean;
  cancelPurchase: boolean;
  startAnother: boolean;
  cancelMember: boolean;
  close: boolean;
  contactSupport: boolean;
}

/** What a sheet shows of the purchase in front. */
export interface FiatOnrampView {
  state: FiatOnrampState;
  /** The deposits are catching up: what was bought shows later. */
  railSyncing: boolean;
  /** Somebody is looking at the moment. */
  polling: boolean;
  actions: FiatOnrampActions;
}

const NO_ACTIONS: FiatOnrampActions = {
  checkAgain: false,
  cancelPurchase: false,
  startAnother: false,
  cancelMember: false,
  close: false,
  contactSupport: false,
};

export const IDLE_VIEW: FiatOnrampView = {
  state: { kind: 'idle' },
  railSyncing: false,
  polling: false,
  actions: NO_ACTIONS,
};

export function actionsFor(state: FiatOnrampState, polling: boolean): FiatOnrampActions {
  const closable = { ...NO_ACTIONS, close: true };
  switch (state.kind) {
    case 'inFlight':
    case 'tabOpen':
      return NO_ACTIONS;
    case 'checking':
    case 'arrived':
      return { ...closable, checkAgain: !polling };
    case 'consent':
      return { ...closable, checkAgain: true, startAnother: true, cancelMember: true };
    case 'paymentInProgress':
    case 'awaitingAuthorization':
    case 'cardNotApproved':
    case 'providerReportedProblem':
      return { ...closable, checkAgain: true, cancelPurchase: true };
    case 'processing':
      return { ...closable, checkAgain: true };
    case 'stalled':
      return { ...closable, checkAgain: true, contactSupport: state.contactSupport };
    case 'previousWallet':
      return { ...closable, contactSupport: true };
    default:
      return closable;
  }
}

export function sessionState(session: FiatOnrampOrderSession): SessionState {
  const { kind, order, contactSupport, arrivedUsdc } = session;
  switch (kind) {
    case 'stalled':
      return { kind, order, contactSupport };
    case 'previousWallet':
      return { kind, order, address: order.address };
    case 'arrived':
      return { kind, order, arrivedUsdc };
    default:
      return { kind, order };
  }
}

export function viewOf(
  handoff: HandoffState | null,
  active: { session: FiatOnrampOrderSession; isPolling: boolean } | undefined,
): FiatOnrampView {
  const state = handoff ?? (active ? sessionState(active.session) : IDLE_VIEW.state);
  const polling = active?.isPolling ?? false;
  return {
    state,
    railSyncing: active ? active.session.railSyncing && !active.session.done : false,
    polling,
    actions: actionsFor(state, polling),
  };
}
