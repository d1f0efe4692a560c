import {
  IntentSurfaceBusyError,
  isOrderInDoubt,
  VenueOrderRejectedError,
} from '@/execution/posting/venueErrors';
import type { Translate } from '@/i18n/keys';
import { UserError } from '@/i18n/userError';
import { userMessage } from '@/i18n/userMessage';
import { generateCloid } from '@/signing/actions/clientOrderId';
import type { SignedOrderParams } from '@/signing/actions/orderParams';
import type { BestPrices } from '../placing/crossChoice';
import type { OrderSide, ReduciblePosition, ScaledSpec } from '../ticket/intent';
import {
  sameScaledLadder,
  scaledPlacementOrder,
  type ScaledLadder,
  type ScaledRung,
} from '../ticket/scaled/scaledLadder';
import { scaledProblem, validateScaled } from '../ticket/scaled/validateScaled';

export interface ScaledPlaceRequest {
  side: OrderSide;
  spec: ScaledSpec;
  /** As the user has seen it. */
  ladder: ScaledLadder;
  leverage: number;
  szDecimals: number;
  /** In USDC; null while it is not known. */
  avbl: number | null;
  position?: ReduciblePosition | null;
}

/** What the orders need of the outside. */
export interface ScaledRoad {
  /** Of the market now. */
  bestPrices(): BestPrices;
  /** The venue's middle price; 0 without a fresh one. */
  mid(): number;
  /** Throws what is in the way of the next signature. */
  preSubmit(): void;
  /** Brings the margin of all orders, in USDC. */
  ensureMargin(collateral: string): Promise<void>;
  submit(params: SignedOrderParams): Promise<unknown>;
  /** Whether this very order was sent, and nobody knows what became of it. */
  isInDoubt(clientOrderId: string): boolean;
  onProgress(placed: number): void;
}

/** "unverified": the order after the placed ones may have gone through. */
export type ScaledStop = 'gate' | 'error' | 'unverified' | 'surfaceBusy' | 'rejected';

export interface ScaledPlaceResult {
  placed: number;
  total: number;
  /** Absent when every order was placed. */
  stop?: { kind: ScaledStop; reason: unknown };
}

/**
 * Sends one order after the other, and ends with the first that is not accepted: nothing is tried
 * again, and what was placed stays.
 */
export async function placeScaled(
  request: ScaledPlaceRequest,
  road: ScaledRoad,
): Promise<ScaledPlaceResult> {
  const { side, ladder, leverage } = request;
  const total = ladder.rungs.length;
  const stopped = (placed: number, kind: ScaledStop, reason: unknown): ScaledPlaceResult => ({
    placed,
    total,
    stop: { kind, reason },
  });

  try {
    assertAsPreviewed(request, road.bestPrices());
    road.preSubmit();
  } catch (error) {
    return stopped(0, 'gate', error);
  }
  try {
    await road.ensureMargin(ladderCollateral(ladder, leverage));
  } catch (error) {
    // Lost or not, it was no order.
    return stopped(0, error instanceof IntentSurfaceBusyError ? 'surfaceBusy' : 'error', error);
  }

  let placed = 0;
  road.onProgress(placed);
  for (const rung of scaledPlacementOrder(ladder, side)) {
    try {
      road.preSubmit();
    } catch (error) {
      return stopped(placed, 'gate', error);
    }
    const clientOrderId = generateCloid();
    try {
      await road.submit({
        symbol: request.spec.symbol,
        side,
        price: rung.px,
        size: rung.sz,
        tif: 'Alo',
        reduceOnly: false,
        clientOrderId,
        collateral: rungCollateral(rung, leverage).toFixed(2),
        leverage: String(leverage),
        reviewedEntryPrice: road.mid() > 0 ? String(road.mid()) : rung.px,
        quoteAgeMs: 0,
      });
    } catch (error) {
      return stopped(placed, stopKind(error, road.isInDoubt(clientOrderId)), error);
    }
    placed += 1;
    road.onProgress(placed);
  }
  return { placed, total };
}

/** The market may have moved, and the balance changed, while the user read. */
function assertAsPreviewed(
  { side, spec, ladder, ...terms }: ScaledPlaceRequest,
  bestPrices: BestPrices,
): void {
  const check = validateScaled({ ...spec, ...terms, market: { ...bestPrices, side } });
  if (check.issue) throw scaledProblem(check.issue);
  if (!sameScaledLadder(check.ladder, ladder)) {
    throw new UserError(
      'scaledTicket.previewChanged',
      'The orders changed since the preview — review the order again.',
    );
  }
}

const inCents = (usdc: number): number => Number(usdc.toFixed(2));

const rungCollateral = ({ px, sz }: ScaledRung, leverage: number): number =>
  inCents((Number(px) * Number(sz)) / leverage);

const ladderCollateral = ({ rungs }: ScaledLadder, leverage: number): string =>
  rungs.reduce((sum, rung) => sum + rungCollateral(rung, leverage), 0).toFixed(2);

/** An answer can also be lost of what comes before the order: then this one was never sent. */
function stopKind(error: unknown, isInDoubt: boolean): ScaledStop {
  if (isOrderInDoubt(error) && isInDoubt) return 'unverified';
  if (error instanceof IntentSurfaceBusyError) return 'surfaceBusy';
  return error instanceof VenueOrderRejectedError ? 'rejected' : 'error';
}

/** "One moment…" is no reason for anything. */
const isOnlyHeld = (reason: unknown): boolean =>
  reason instanceof UserError && reason.code === 'terminal.settingsSyncToast';

/** True of the order that failed, and false beside those that were placed. */
const saysNothingWasSent = (reason: unknown): boolean =>
  reason instanceof Error && /\bnothing was (sent|submitted|traded|signed)\b/i.test(reason.message);

/** How much of it went out, and why not all. */
export function scaledResultLine(t: Translate, { placed, total, stop }: ScaledPlaceResult): string {
  if (!stop) return t('qel:scaledSheet.placedAll', { total });
  if (stop.kind === 'unverified') {
    const rest = total - placed - 1;
    return t('qel:scaledSheet.placedUnverified', { placed, k: placed + 1, rest });
  }
  const isReason = !isOnlyHeld(stop.reason) && !(placed > 0 && saysNothingWasSent(stop.reason));
  const message = isReason ? userMessage(stop.reason, t).trim() : '';
  if (!message) return t('qel:scaledSheet.placedPartialNoReason', { placed, total });
  return stop.kind === 'rejected'
    ? t('qel:scaledSheet.placedPartial', { placed, total, message })
    : t('qel:scaledSheet.placedStopped', { placed, total, message });
}
