import { createStore, type StoreApi } from 'zustand/vanilla';
import { attempt } from '@/core/attempt';
import { api } from '@/core/backend/api';
import { sessionWatch } from '@/core/intentSession';
import {
  markPurchase,
  readPurchaseMarks,
  type PurchaseMark,
} from '@/funds/onramp/orders/purchaseMarks';
import { parseDecimalInput } from '@/lib/priceFormat';
import { truncateUsdc } from '@/lib/usdcAmount';
import { haptics } from '@/platform/haptics';
import { invalidateBalances } from '@/portfolio/balances/invalidateBalances';
import { PREVIEW } from '@/settings/auth';
import {
  depositAmountAfterOnramp,
  fetchOnrampOrderStatus,
  fetchOnrampSession,
  fetchPendingOnrampOrder,
  type OnrampOrderStatus,
  type OnrampSession,
} from '../orders/onrampSession';
import { pollOnrampDelivered } from '../orders/pollOnrampDelivered';
import {
  isOnrampComplete,
  onrampCheckoutBaseUrl,
  onrampCheckoutHtml,
  PAGE_MESSAGES,
} from '../page/checkoutPage';
import { loadPageCode } from '../page/loadPageCode';
import { onrampMockHtml } from '../page/mockPage';
import { createPurchaseDeposit, type DepositSigner, type DepositPhase } from './purchaseDeposit';

/** The smallest purchase, in dollars. */
export const MIN_DEPOSIT_USD = 10;

interface CheckoutPage {
  html: string;
  baseUrl: string;
  returnUrl?: string;
}

export interface CardCheckoutState {
  step: 'amount' | 'checkout' | 'delivering' | 'deposit';
  /** As it was typed. */
  typed: string;
  /** Null while it is being prepared, and when there is none. */
  page: CheckoutPage | null;
  isUnavailable: boolean;
  /** What was paid, in dollars; 0 when nobody knows. */
  paidUsd: number;
  delivery: 'polling' | 'failed' | 'refunded' | 'stalled';
  depositUsd: number;
  /** "waiting": handed over, and not heard of since. */
  deposit: 'idle' | DepositPhase | 'waiting' | 'failed';
}

const OPENED: CardCheckoutState = {
  step: 'amount',
  typed: '',
  page: null,
  isUnavailable: false,
  paidUsd: 0,
  delivery: 'polling',
  depositUsd: 0,
  deposit: 'idle',
};

interface UnpaidCheckout {
  session: OnrampSession;
  amountUsd: number;
  page: CheckoutPage;
}

/** What the app itself has seen of its checkouts, by order id. The backend may hear of it later. */
type KnownCheckouts = Map<string, 'unseen' | 'seen' | 'paid'>;

interface Inheritance {
  /** The checkout that was left unpaid. */
  unpaid: UnpaidCheckout | null;
  known: KnownCheckouts;
}

interface CheckoutHost {
  signer: () => DepositSigner;
  close: () => void;
  tell: (news: CheckoutNews) => void;
  /**
   * Another checkout is open: of so many dollars, or null when there is no way back into it.
   * Answers null when neither of the two is wanted now.
   */
  choose: (openUsd: number | null) => Promise<'open' | 'another' | null>;
}

/** Keys of `qel`. */
export type CheckoutNews =
  | 'withdraw.onrampRefundedToast'
  | 'withdraw.onrampFailedBody'
  | 'withdraw.onrampAutoDeposit'
  | 'withdraw.fundsReadyToast';

/** In whole cents; 0 for what is no amount. */
export const typedUsd = (typed: string): number =>
  Number(truncateUsdc(parseDecimalInput(typed) ?? 0, 2));

export const canCheckOut = (typed: string): boolean => typedUsd(typed) >= MIN_DEPOSIT_USD;

const PAID: readonly OnrampOrderStatus['status'][] = ['pending', 'delivered', 'held'];

/**
 * One opening of the card checkout: an amount, the payment, the delivery, the deposit. It goes on
 * when its sheet is closed, until the next opening or another user takes over.
 */
export function createCardCheckout(host: CheckoutHost) {
  const store: StoreApi<CardCheckoutState> = createStore(() => OPENED);
  const change = (next: Partial<CardCheckoutState>) => store.setState(next);
  const isSameUser = sessionWatch();
  let isOver = false;
  const isWanted = () => !isOver && isSameUser();

  let orderId: string | undefined;
  /** The payment was taken notice of: the page says it several times. */
  let isPaid = false;
  /** The checkout that was opened last, and not paid. */
  let unpaid: UnpaidCheckout | null = null;
  /** "unseen": its page never came up, and nobody can have paid in it. */
  const known: KnownCheckouts = new Map();
  let preparation = 0;
  let delivery: AbortController | null = null;
  let takeToVenue: ReturnType<typeof createPurchaseDeposit> | null = null;

  const wallet = () => host.signer().walletAddress ?? '';
  const mark = (id: string, next: PurchaseMark | null) => void markPurchase(wallet(), id, next);

  function notePaid(id: string): void {
    known.set(id, 'paid');
    mark(id, 'paid');
  }

  /** Goes on with a purchase that was paid for. */
  function arrive(status: OnrampOrderStatus): boolean {
    const depositUsd = depositAmountAfterOnramp(status);
    if (depositUsd) {
      takeToVenue = createPurchaseDeposit({ orderId, amountUsd: depositUsd });
      change({ step: 'deposit', depositUsd, deposit: 'idle' });
    } else if (status.status === 'delivered') {
      host.tell('withdraw.onrampAutoDeposit');
      host.close();
    } else return false;
    return true;
  }

  async function followDelivery(): Promise<void> {
    delivery?.abort();
    const { signal } = (delivery = new AbortController());
    change({ step: 'delivering', delivery: 'polling' });
    if (!orderId) return;
    const status = await pollOnrampDelivered(orderId, { signal });
    if (signal.aborted || !isWanted() || arrive(status)) return;
    const { status: word } = status;
    change({ delivery: word === 'failed' || word === 'refunded' ? word : 'stalled' });
  }

  function pickUp(paid: { orderId: string; amountUsd: number | null }, status: OnrampOrderStatus) {
    isPaid = true;
    unpaid = null;
    orderId = paid.orderId;
    notePaid(orderId);
    change({ paidUsd: paid.amountUsd ?? 0 });
    if (!arrive(status)) void followDelivery();
  }

  /** The purchase that the backend has open. Undefined: nobody knows whether there is one. */
  async function lookForPurchase() {
    const pending = await fetchPendingOnrampOrder();
    if (!pending) return pending;
    const status = await fetchOnrampOrderStatus(pending.orderId);
    if (!status) return undefined;
    const isPaidUnheard =
      status.status === 'awaiting-payment' && known.get(pending.orderId) === 'paid';
    return {
      ...pending,
      status: isPaidUnheard ? { ...status, status: 'pending' as const } : status,
    };
  }

  async function prepare(amountUsd: number): Promise<CheckoutPage | 'paid' | null> {
    const own = ++preparation;
    const isCurrent = () => isWanted() && own === preparation;
    const { response } = await api.GET('/v1/deposit/pending');
    if (response.status === 404 || !isCurrent()) return null; // no card deposits there
    const open = await lookForPurchase();
    if (open === undefined || !isCurrent()) return null;
    if (open && PAID.includes(open.status.status)) {
      pickUp(open, open.status);
      return 'paid';
    }
    const isOpen =
      open?.status.status === 'awaiting-payment' && known.get(open.orderId) !== 'unseen';
    let left = isOpen && unpaid?.session.orderId === open.orderId ? unpaid : null;
    // The bank may still be deciding on it, and of two open ones the backend names only the newest.
    // After a restart there is no way back into its page.
    if (isOpen && left?.amountUsd !== amountUsd) {
      const choice = await host.choose(left?.amountUsd ?? null);
      if (choice === null && isCurrent()) back();
      if (!isCurrent()) return null;
      if (choice === 'another') left = null;
    }
    if (left) {
      ({ orderId } = left.session);
      known.set(orderId, 'seen');
      change({ paidUsd: left.amountUsd });
      return left.page;
    }
    const [session, code] = await Promise.all([fetchOnrampSession(amountUsd), loadPageCode()]);
    if (session && !isCurrent()) known.set(session.orderId, 'unseen');
    if (!session || !isCurrent()) return null;
    const page = {
      html: onrampCheckoutHtml(session, code),
      baseUrl: onrampCheckoutBaseUrl(session),
      returnUrl: session.returnUrl,
    };
    unpaid = { session, amountUsd, page };
    orderId = session.orderId;
    return page;
  }

  function back(): void {
    preparation++;
    change({ step: 'amount' });
  }

  async function checkOut(): Promise<void> {
    const amountUsd = typedUsd(store.getState().typed);
    isPaid = false;
    change({ step: 'checkout', paidUsd: amountUsd, page: null, isUnavailable: false });
    if (PREVIEW) return change({ page: { html: onrampMockHtml(amountUsd), baseUrl: '' } });
    const started = preparation + 1;
    const page = await prepare(amountUsd).catch(() => null);
    if (page === 'paid' || started !== preparation || !isWanted()) return;
    change({ page, isUnavailable: page === null });
  }

  function notePayment(): void {
    if (isPaid) return;
    isPaid = true;
    unpaid = null;
    if (orderId) notePaid(orderId);
    attempt(haptics.success);
    if (!PREVIEW) return void followDelivery();
    const { paidUsd } = store.getState();
    arrive({ status: 'delivered', deliveredUsdc: paidUsd });
  }

  return {
    getState: store.getState,
    subscribe: store.subscribe,

    /** Whoever closed the sheet in the midst of a purchase finds it again. */
    async resume(): Promise<void> {
      if (PREVIEW) return;
      const open = await lookForPurchase();
      const isFree = isWanted() && store.getState().step === 'amount' && !isPaid;
      if (!open || !isFree) return;
      const { status } = open.status;
      if (PAID.includes(status)) return pickUp(open, open.status);
      if (status !== 'refunded' && status !== 'failed') return;
      const marked = (await readPurchaseMarks(wallet())).get(open.orderId);
      // A card that was refused is no news; a payment that came to nothing is.
      if (marked === 'told' || (status === 'failed' && marked !== 'paid') || !isWanted()) return;
      mark(open.orderId, 'told');
      host.tell(
        status === 'refunded' ? 'withdraw.onrampRefundedToast' : 'withdraw.onrampFailedBody',
      );
    },

    /** That the payment came to nothing stands on the screen: the next opening need not tell it. */
    noteEndRead(): void {
      if (orderId) mark(orderId, 'told');
    },

    type: (text: string) => change({ typed: text.replace(/[^\d.,]/g, '') }),
    checkOut,

    back,

    onPageMessage(text: string): void {
      if (text === PAGE_MESSAGES.completed) notePayment();
      if (text === PAGE_MESSAGES.cancel) host.close();
      if (text !== PAGE_MESSAGES.error || isPaid) return;
      if (orderId && !known.has(orderId)) known.set(orderId, 'unseen');
      unpaid = null;
      change({ page: null, isUnavailable: true });
    },

    onPageMove(url: string): void {
      if (isOnrampComplete(url, store.getState().page?.returnUrl)) notePayment();
    },

    checkDelivery: () => void followDelivery(),

    async deposit(): Promise<void> {
      const { deposit } = store.getState();
      const isFree = deposit === 'idle' || deposit === 'waiting' || deposit === 'failed';
      if (!takeToVenue || !isFree) return;
      const outcome = await takeToVenue(host.signer(), (step) => change({ deposit: step }));
      if (!isSameUser()) return;
      if (outcome !== 'credited') return change({ deposit: outcome });
      if (orderId) mark(orderId, null);
      void invalidateBalances();
      if (!isOver) host.close();
      attempt(haptics.success);
      host.tell('withdraw.fundsReadyToast');
    },

    /** Another opening has begun. Answers what it has to know of this one's checkouts. */
    end(): Inheritance | null {
      isOver = true;
      delivery?.abort();
      return isSameUser() ? { unpaid, known } : null;
    },

    /** The bank may still be deciding on one: in a new one the card would be charged once more. */
    inherit(left: Inheritance | null): void {
      unpaid ??= left?.unpaid ?? null;
      left?.known.forEach((news, id) => known.set(id, news));
    },
  };
}

export type CardCheckout = ReturnType<typeof createCardCheckout>;

let latest: CardCheckout | null = null;

/** Only one opening follows a purchase. */
export function takeOver(opened: CardCheckout): void {
  if (latest && latest !== opened) opened.inherit(latest.end());
  latest = opened;
}
