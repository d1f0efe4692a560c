import type { CancelAllOutcome } from '@/execution/cancelling/cancelAll';
import type { CancelCounts, OrderRef } from '@/execution/cancelling/cancelledOrders';
import type { CancelOrderOutcome } from '@/execution/cancelling/cancelOrder';
import type { CancelAllRequest } from '@/execution/cancelling/useCancelAllSigned';
import { isVenueResponseLoss } from '@/execution/posting/venueErrors';
import { confirmExit, type ExitUser } from '@/execution/session/confirmExit';
import type { Translate } from '@/i18n/keys';
import { userMessage } from '@/i18n/userMessage';
import type { Say } from '@/trade/toast/createTerminalToast';
import { sayAbout } from '@/trade/toast/sayAbout';
import type { ShownOrders } from '../list/orderRounds';
import { watchLostStops, type ListedOrders } from './lostStops';

/** What the cancels of a screen need of the outside. */
export interface CancellingRoad {
  user: ExitUser;
  cancelSigned(order: OrderRef): Promise<Pick<CancelOrderOutcome, 'status'>>;
  cancelAllSigned(request: CancelAllRequest): Promise<CancelAllOutcome>;
  /** The orders as the venue has listed them last. */
  listed(): ListedOrders;
  /** These are gone, whatever lists still say. */
  onCancelled(oids: readonly number[]): void;
  t: Translate;
  say: Say;
}

/** An order as it is called where its card isn't seen. */
export interface NamedOrder extends OrderRef {
  name: string;
}

/** One that had ended before leaves the screen as well. */
export async function cancelOne(
  { name, ...order }: NamedOrder,
  { user, cancelSigned, listed, onCancelled, t, ...road }: CancellingRoad,
): Promise<void> {
  const say = sayAbout(road.say, t('qel:terminal.cancel'), order.symbol);
  const oids = [Number(order.venueOrderId)];
  const tellLostStops = await watchLostStops(listed(), user.walletAddress, t, oids);
  try {
    const { status } = await cancelSigned(order);
    const isCancelled = status === 'cancelled';
    onCancelled(oids);
    if (isCancelled) road.say('ok', t('qel:terminal.orderCancelled', { order: name }));
    else say('info', t('qel:terminal.orderAlreadyTerminal'));
    // It may have been cancelled by a first request, of which nobody has heard.
    void tellLostStops(isCancelled ? oids : [], !isCancelled);
  } catch (error) {
    say('err', userMessage(error, t, t('qel:terminal.somethingWentWrong')));
    void tellLostStops([], isVenueResponseLoss(error));
  }
}

export interface CancelAllPlan {
  kind: 'basic' | 'trigger';
  /** Orders on screen that have an id at the venue, and those that have none yet. */
  cancellable: number;
  unconfirmed: number;
  symbol?: string;
  dexes: readonly string[];
}

/** What a cancel of all that is listed can reach now, and what it cannot yet. */
export function reachOfCancel(
  kind: CancelAllPlan['kind'],
  { listed, venueOnly, conditional }: Pick<ShownOrders, 'listed' | 'venueOnly' | 'conditional'>,
): Pick<CancelAllPlan, 'kind' | 'cancellable' | 'unconfirmed'> {
  if (kind === 'trigger') return { kind, cancellable: conditional.length, unconfirmed: 0 };
  const unconfirmed = listed.filter(({ venueOrderId }) => !venueOrderId).length;
  return { kind, cancellable: listed.length - unconfirmed + venueOnly.length, unconfirmed };
}

/** At the venue all orders of the kind are cancelled that it holds by then. */
export async function cancelAllOfKind(
  { kind, cancellable: count, unconfirmed, symbol, dexes }: CancelAllPlan,
  { user, cancelAllSigned, listed, onCancelled, t, ...road }: CancellingRoad,
): Promise<void> {
  const say = sayAbout(road.say, t('qel:terminal.cancelAll'), symbol);
  const note =
    unconfirmed > 0 ? t('qel:terminal.cancelAllUnconfirmedNote', { count: unconfirmed }) : '';
  if (count === 0) {
    if (note) say('err', note);
    return;
  }
  const question = t(
    kind === 'trigger' ? 'qel:terminal.cancelAllConditionalBody' : 'qel:terminal.cancelAllBody',
    { count },
  );
  const owner = await confirmExit(user, {
    title: t('qel:terminal.cancelAll'),
    message: note ? `${question}\n${note}` : question,
    confirm: t('qel:terminal.cancelAll'),
  });
  if (!owner) return;
  const tellLostStops = await watchLostStops(listed(), user.walletAddress, t);
  try {
    const outcome = await cancelAllSigned({ scope: { kind, symbol, dexes }, owner });
    const { cancelled: done, failed, attempted, unproven, cancelledOids } = outcome;
    const oids = cancelledOids.map(Number);
    onCancelled(oids);
    void tellLostStops(oids, unproven === true || done + failed < attempted);
    sayCancelled(outcome, say, t);
  } catch (error) {
    say('err', userMessage(error, t, t('qel:terminal.somethingWentWrong')));
    void tellLostStops([], isVenueResponseLoss(error));
  }
}

/** How a cancel of many orders has ended. */
export function sayCancelled(
  { cancelled: done, failed, unproven, firstError }: CancelCounts<unknown>,
  say: Say,
  t: Translate,
): void {
  // An earlier cancel may have done it, whose answer was lost: "0" would make its user doubt that.
  if (failed === 0 && done === 0) return say('info', t('qel:terminal.ordersAlreadyTerminal'));
  if (failed === 0) return say('ok', t('qel:terminal.ordersCancelled', { count: done }));
  const reason = firstError ? userMessage(firstError, t) : '';
  // The rest may be cancelled by now: the reason says so.
  if (unproven && reason) return say('err', reason);
  const partial = t('qel:terminal.cancelAllPartial', { done, total: done + failed });
  say('err', `${partial} ${reason}`.trim());
}
