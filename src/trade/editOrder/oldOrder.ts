import type { CancelOrderOutcome } from '@/execution/cancelling/cancelOrder';
import type { Translate } from '@/i18n/keys';
import { dec, dNum, dSign, dStr, dSub } from '@/lib/exactDecimal';
import { splitSymbol } from '@/lib/priceFormat';
import { formatHlSize } from '@/signing/actions/venueNumber';
import type { VenueOpenOrder } from '@/venue/orders/orderReads';
import { unreachable } from '../settings/admission';
import { floorToStep } from '../ticket/amount/sizing';
import { carriedStops, type CarriedStops } from './carriedStops';

export interface OldOrder {
  symbol: string;
  szDecimals: number;
  /** The order as its user sees it. */
  seen: VenueOpenOrder;
}

export interface OldOrderRoad {
  /** The order as it is now; null when it rests no longer. */
  read(): Promise<VenueOpenOrder | null>;
  cancel(): Promise<CancelOrderOutcome>;
  /** What was left of it when it was cancelled. */
  readLeft(): Promise<string>;
  /** It is gone, whatever lists still say. */
  onCancelled(oid: number): void;
  t: Translate;
}

/** The order that a new one is to replace, and how far it has been given up. */
export function createOldOrder({ symbol, szDecimals, seen }: OldOrder, road: OldOrderRoad) {
  let step: 'rests' | 'cancelling' | 'cancelled' = 'rests';
  let stops: CarriedStops = {};
  let left = seen.sz;
  const filledSince = (size: string) => dSub(dec(size), dec(left));

  return {
    step: () => step,
    /** For the new order, once this one was read. */
    stops: () => stops,

    /** Throws when it is not any more what its user sees: they would buy a filled part again. */
    async readUnchanged(): Promise<void> {
      const order = await road.read().catch(() => {
        throw unreachable();
      });
      if (!order || Number(order.sz) !== Number(seen.sz)) throw new OldOrderChangedError(order);
      stops = carriedStops(order);
    },

    async cancel(): Promise<void> {
      step = 'cancelling';
      const { status } = await road.cancel().catch(async (error: unknown) => {
        // Only the answer may have been lost, and the order be gone.
        const order = await road.read().catch(() => seen);
        if (order) throw error;
        return { status: 'cancelled' as const };
      });
      if (status === 'already_terminal') throw new OldOrderEndedError();
      step = 'cancelled';
      // Before the new one is listed, or both show for a moment.
      road.onCancelled(seen.oid);
      // Between the last look and the cancel it may have filled: nobody wants that part twice.
      left = await road.readLeft().catch(() => {
        throw new OldOrderUntoldError();
      });
    },

    /** What is still to be bought or sold of a size, and never more than was typed. */
    restOf(size: number): number {
      const wanted = formatHlSize(floorToStep(size, szDecimals), szDecimals);
      return Math.max(0, dNum(dSub(dec(wanted), filledSince(seen.sz))));
    },

    /** Between the last look at it and its cancel; null for nothing. */
    filledMeanwhile(): string | null {
      const filled = filledSince(seen.sz);
      return dSign(filled) > 0 ? dStr(filled) : null;
    },

    /** What its user has to know: a part had filled, and the stops went with the rest. */
    lostStopsText(): string | undefined {
      const filled = filledSince(seen.origSz);
      if (step !== 'cancelled' || dSign(filled) <= 0 || Object.keys(stops).length === 0) {
        return undefined;
      }
      return road.t('qel:terminal.editFilledUnprotected', {
        size: dStr(filled),
        coin: splitSymbol(symbol).base,
      });
    },
  };
}

export class OldOrderChangedError extends Error {
  override name = 'OldOrderChangedError';

  /** @param order what is left of it; null when it rests no longer */
  constructor(readonly order: VenueOpenOrder | null) {
    super('The resting order has changed.');
  }
}

/** Filled, or cancelled elsewhere, before this cancel came. */
export class OldOrderEndedError extends Error {
  override name = 'OldOrderEndedError';
}

/** It was cancelled, and nobody can tell how much of it had filled. */
export class OldOrderUntoldError extends Error {
  override name = 'OldOrderUntoldError';
}

/** So much of it filled before the cancel that the rest is no order. */
export class OldOrderFilledError extends Error {
  override name = 'OldOrderFilledError';

  constructor(
    readonly size: string,
    readonly coin: string,
  ) {
    super('The resting order has filled while it was being changed.');
  }
}
