import { sessionWatch } from '@/core/intentSession';
import type { SignedOrderOutcome } from '@/execution/order/submitSignedOrder';
import { IntentSessionChangedError, IntentSurfaceBusyError } from '@/execution/posting/venueErrors';
import { clamp } from '@/lib/clamp';
import { splitSymbol } from '@/lib/priceFormat';
import type { SignedOrderParams } from '@/signing/actions/orderParams';
import { formatHlSize } from '@/signing/actions/venueNumber';
import { quickLimitCrosses, type BestPrices } from '../placing/crossChoice';
import { farFromMarkError } from '../placing/farFromMark';
import { oneTapPlacement, type OneTapRoad } from '../placing/oneTapPlacement';
import type { OneTapReceipt } from '../placing/outcomeReceipt';
import { placeOrAsk } from '../placing/placeOrAsk';
import { AloWouldCrossError } from '../placing/postOnly';
import { readSettingsNow, unreachable } from '../settings/admission';
import type { SettingsGate } from '../settings/settingsGate';
import { MIN_ORDER_NOTIONAL_USDC } from '../ticket/amount/sizing';
import type { LimitIntent } from '../ticket/intent';
import { ticketProblems } from '../ticket/ticketProblems';
import { editFailure, type EditFailure } from './editFailure';
import { createOldOrder, OldOrderFilledError, type OldOrder, type OldOrderRoad } from './oldOrder';

export interface OrderEdit extends OldOrder {
  price: number;
  size: number;
}

export interface EditRoad extends OldOrderRoad {
  gate: SettingsGate;
  /** Makes the user ready to trade; null when nothing is missing. */
  setUp: (() => Promise<unknown>) | null;
  /** Throws what would keep a new order from being placed. */
  assertFree(): Promise<void>;
  /** Throws when there is too little margin for an order that opens something. */
  assertMargin(params: SignedOrderParams): Promise<void>;
  /**
   * Writes down that the old order goes, and later by which id the new one comes: the app may end in
   * between.
   */
  noteReplaced(newCloid?: string): Promise<void>;
  submit(params: SignedOrderParams): Promise<SignedOrderOutcome>;
  openSize: OneTapRoad['openSize'];
  /** Of the order's market, now. */
  bestPrices(): BestPrices;
  now(): number;
  wait(ms: number): Promise<void>;
}

/** How long the new order waits for another one that is on its way, and how often it looks. */
const TURN_WAIT_MS = 500;
const TURN_TRIES = 40;

export type EditOutcome =
  /** The user has thought better of it, or is gone. */
  | { kind: 'none' }
  | EditFailure
  | {
      kind: 'updated';
      receipt: OneTapReceipt;
      warning?: string;
      /** The size of the new order, when a part of the old one filled at the last moment. */
      rest?: string;
    };

/**
 * Gives a resting order another price or size: the venue takes no changes, so it is cancelled and a
 * new one placed. Whatever can refuse the new one is asked before the old one is given up.
 */
export async function editOrder(edit: OrderEdit, road: EditRoad): Promise<EditOutcome> {
  const { symbol, szDecimals, seen, price, size } = edit;
  const { gate, t } = road;
  const { reduceOnly } = seen;
  const side = seen.isBuy ? 'long' : 'short';
  const old = createOldOrder(edit, road);
  const isSameUser = sessionWatch();
  const pass = gate.settingsGatePassFor(symbol, reduceOnly);

  function assertMayPlace() {
    // For a market that is not on screen the pass alone would outlive a sign-out.
    if (!isSameUser()) throw new IntentSessionChangedError();
    if (!gate.settingsGateHolds(pass)) throw gate.refusal(symbol);
  }

  /** Right before the cancel, and before a question about an order that is gone. */
  async function assertReplaceable() {
    await road.assertFree();
    await old.readUnchanged();
    assertMayPlace();
  }

  /** The new order as it would be sent: whatever refuses it costs nothing yet. */
  async function giveUpOld(
    params: SignedOrderParams,
    order: LimitIntent,
  ): Promise<SignedOrderOutcome> {
    const newPrice = Number(params.price);
    const { bid, ask } = road.bestPrices();
    // In a thin book the mark may be anywhere between them.
    const nearest = bid > 0 && ask > 0 ? clamp(newPrice, bid, ask) : 0;
    const problem =
      problemOf(Number(params.size), newPrice, reduceOnly) ?? farFromMarkError(newPrice, nearest);
    if (problem) throw problem;
    if (!reduceOnly) {
      // A buy above the best offer costs no more than that, and a sale below the best bid no less.
      const cost = side === 'long' ? Math.min(newPrice, ask || Infinity) : Math.max(newPrice, bid);
      const margin = (Number(params.size) * cost) / Number(params.leverage);
      const collateral = Math.max(Number(params.collateral), margin).toFixed(2);
      await road.assertMargin({ ...params, price: String(cost), collateral });
      assertMayPlace();
      // Margin may have taken seconds to come. The question belongs before the cancel.
      const now = road.bestPrices();
      if (!order.aloConsent && quickLimitCrosses(side, order, now)) {
        throw new AloWouldCrossError(now.bid, now.ask);
      }
    }
    await road.noteReplaced();
    assertMayPlace();
    await old.cancel();
    return { status: 'resting', venueOrderId: seen.oid };
  }

  async function replace(order: LimitIntent, leverage: number): Promise<OneTapReceipt> {
    if (old.step() !== 'cancelled') {
      await place(order, leverage, (params) => giveUpOld(params, order));
      assertMayPlace();
    }
    const sizeCoin = old.restOf(size);
    const filled = old.filledMeanwhile();
    if (filled && problemOf(sizeCoin, order.limitPx, reduceOnly)) {
      throw new OldOrderFilledError(filled, splitSymbol(symbol).base);
    }
    const share = sizeCoin / size;
    const notionalUsdc = order.notionalUsdc * share;
    const costUsdc = order.costUsdc * share;
    return place({ ...order, sizeCoin, notionalUsdc, costUsdc }, leverage, submitInTurn);
  }

  /** The user may have closed the sheet and placed another order, and the old one is gone by now. */
  async function submitInTurn(params: SignedOrderParams): Promise<SignedOrderOutcome> {
    // The old one is gone: that the device cannot write is no reason to do without the new one.
    await road.noteReplaced(params.clientOrderId).catch(() => {});
    assertMayPlace();
    for (let tries = 1; ; tries++) {
      try {
        return await road.submit(params);
      } catch (error) {
        if (!(error instanceof IntentSurfaceBusyError) || tries === TURN_TRIES) throw error;
      }
      await road.wait(TURN_WAIT_MS);
      assertMayPlace();
    }
  }

  async function place(
    order: LimitIntent,
    leverage: number,
    send: EditRoad['submit'],
  ): Promise<OneTapReceipt> {
    const intent = { ...order, ...old.stops() };
    const placement = oneTapPlacement(
      { symbol, side, leverage, intent },
      {
        isLive: true,
        now: road.now,
        // Its own price is the reviewed one: nothing has to be quoted while no order rests.
        midOf: () => order.limitPx,
        szDecimalsOf: () => szDecimals,
        submit: send,
        openSize: road.openSize,
        quote: neverAsked,
        submitPaper: neverAsked,
      },
      { t, preSubmit: assertMayPlace },
    );
    return placement();
  }

  try {
    assertMayPlace();
    const leverage = await leverageFor(symbol, gate);
    await road.setUp?.();
    await assertReplaceable();
    const notionalUsdc = price * size;
    const intent: LimitIntent = {
      type: 'Limit',
      limitPx: price,
      notionalUsdc,
      costUsdc: notionalUsdc / leverage,
      sizeCoin: size,
      reduceOnly,
    };
    // An order that reduces is asked about, too: after "Cancel" the old one is still there.
    const asked = { ...intent, reduceOnly: false };
    const receipt = await placeOrAsk(side, asked, {
      book: road.bestPrices(),
      bookNow: road.bestPrices,
      readmit: async () => (old.step() === 'rests' ? assertReplaceable() : assertMayPlace()),
      submit: (order) => replace({ ...order, reduceOnly }, leverage),
      isSameUser,
      t,
    });
    if (receipt) {
      const warning = old.lostStopsText();
      const rest = old.filledMeanwhile() ? formatHlSize(old.restOf(size), szDecimals) : undefined;
      return { kind: 'updated', receipt, ...(warning && { warning }), ...(rest && { rest }) };
    }
    if (old.step() !== 'cancelled') return { kind: 'none' };
    throw new Error(t('qel:terminal.priceCrossesTitle'));
  } catch (error) {
    return isSameUser() ? editFailure(error, old, t) : { kind: 'none' };
  }
}

/** Of the order's own market. What is on screen is that of another, or may be about to change. */
async function leverageFor(symbol: string, gate: SettingsGate): Promise<number> {
  const { symbol: shownSymbol, shown } = gate.view();
  const isSeen = symbol === shownSymbol && !gate.lateFlipWatched(symbol);
  if (isSeen) return Math.max(1, shown.value);
  const { value } = await readSettingsNow(gate, { symbol }).catch(() => {
    throw unreachable();
  });
  return Math.max(1, value);
}

function problemOf(size: number, price: number, isReduceOnly: boolean): Error | null {
  if (!(size > 0)) return ticketProblems.invalidNumber();
  const isTooSmall = !isReduceOnly && size * price < MIN_ORDER_NOTIONAL_USDC;
  return isTooSmall ? ticketProblems.belowMinimum() : null;
}

const neverAsked = () => Promise.reject(new Error('A limit order has its own price.'));
