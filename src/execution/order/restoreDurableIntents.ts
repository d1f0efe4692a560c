import { currentIntentSessionGeneration } from '@/core/intentSession';
import { t } from '@/i18n/translator';
import { userMessage } from '@/i18n/userMessage';
import { pairLabel } from '@/lib/priceFormat';
import { clock } from '@/platform/clock';
import { perpParamsOf } from '@/signing/actions/orderParams';
import { useToast } from '@/ui/notices/toast';
import { drainPendingOrderRecords } from '../booking/drainOrderRecords';
import { executionFeatures } from '../executionFeatures';
import { endOldLock } from '../intents/damagedIntents';
import {
  ORDER_TICKET_SURFACE,
  SPOT_ORDER_TICKET_SURFACE,
  withExclusiveIntentSurface,
} from '../intents/intentSurface';
import {
  hydratePendingIntents,
  listCorruptSurfaces,
  listPendingIntents,
} from '../intents/pendingIntents';
import { resolvePendingIntent, type ResolvedOrderIntent } from '../intents/resolvePendingIntent';
import { persistMissingStops } from '../missingStops/missingStops';
import { stopsInDoubt } from '../missingStops/stopsInDoubt';
import { tellOfLostStops } from '../missingStops/tellOfLostStops';
import { TPSL_UNCONFIRMED_WARNING } from '../outcome/orderResult';
import { ORDER_EXPIRES_AFTER_MS } from '../posting/nonce';
import { orderRoad, type OrderRoad } from '../posting/orderRoad';
import { OrderUnverifiedError } from '../posting/venueErrors';
import { earlierOrderText } from './earlierOrderText';
import { finishResolvedOrderIntent } from './finishResolvedIntent';
import type { IntentKind } from './priorIntentError';

/**
 * Settles what earlier runs of the app have left open, as far as the venue can account for it, and
 * books what was not booked. Never sends an order, and never fails: what stays open is settled by
 * the user's next step.
 * @param isWanted false once somebody else is signed in, or nobody
 */
export async function restoreDurableIntents(
  wallet: string,
  isWanted: () => boolean,
  road: OrderRoad = orderRoad,
): Promise<void> {
  const generation = currentIntentSessionGeneration();
  const isCurrent = () => isWanted() && generation === currentIntentSessionGeneration();
  await Promise.allSettled([
    hydratePendingIntents(wallet, road.store),
    executionFeatures().hydratePendingWithdrawal(wallet),
  ]);
  if (!isCurrent()) return;
  for (const surface of listCorruptSurfaces()) await endOldLock(surface, road);
  const ends: string[] = [];
  for (const { surface, restored } of listPendingIntents()) {
    if (!restored) continue;
    const resolved = await withExclusiveIntentSurface({ wallet }, surface, 'order', () =>
      resolvePendingIntent(surface, { assertMayResend: neverResubmitInBackground, road }),
    ).catch(() => null);
    if (!resolved || !isCurrent()) continue;
    finishResolvedOrderIntent(resolved, generation);
    const areStopsWatched = await noteOldStops(resolved);
    if (!isCurrent()) continue;
    if (areStopsWatched) executionFeatures().watchStopsLeftOpen(wallet);
    if (resolved.result.warning && !areStopsWatched) tellOfStopsInDoubt(resolved);
    else {
      ends.push(endText(resolved));
      // One message has room for all: the next would take its place unread.
      useToast.getState().show(ends.join('\n'), { placement: 'top', durationMs: TOLD_MS });
    }
  }
  if (isCurrent()) await drainPendingOrderRecords(wallet, generation, 'start');
}

async function neverResubmitInBackground(): Promise<never> {
  throw new OrderUnverifiedError();
}

/**
 * Some time later nobody has this order on their mind, and its position may have closed: its user is
 * told only of stops that another look at the venue finds missing.
 */
async function noteOldStops({ intent, result }: ResolvedOrderIntent): Promise<boolean> {
  const stops = stopsInDoubt(intent, result);
  if (stops.length === 0 || clock.now() - intent.at < ORDER_EXPIRES_AFTER_MS) return false;
  return persistMissingStops(stops).then(
    () => true,
    () => false,
  );
}

/** Longer than a receipt: nobody has just tapped, and waits for it. */
const TOLD_MS = 6000;

/** Its ticket has gone, and with it the receipt. */
function endText({ intent: { params, surface }, result }: ResolvedOrderIntent): string {
  const symbol = perpParamsOf(params)?.symbol;
  const told = earlierOrderText(KINDS[surface] ?? 'Close', result, t);
  return symbol ? `${pairLabel(symbol)}: ${told}` : told;
}

/** Its position may be without protection: no passing message may carry that away. */
function tellOfStopsInDoubt(resolved: ResolvedOrderIntent): void {
  const { intent, result } = resolved;
  const { warning = '' } = result;
  const kind = warning === TPSL_UNCONFIRMED_WARNING ? 'Unconfirmed' : 'Failed';
  void tellOfLostStops(stopsInDoubt(intent, result), {
    title: t(`qel:terminal.orderPlacedTpsl${kind}Title`),
    message: t(`qel:terminal.orderPlacedTpsl${kind}Body`, {
      text: endText(resolved),
      warning: userMessage(warning, t, '', { venueReasons: false }),
    }),
    button: t('qel:orderForm.ok'),
  });
}

const KINDS: Partial<Record<string, IntentKind>> = {
  [ORDER_TICKET_SURFACE]: 'Order',
  [SPOT_ORDER_TICKET_SURFACE]: 'Spot',
};
