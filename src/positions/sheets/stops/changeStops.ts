import type { ServerPositionRow } from '@contract/backend';
import { currentIntentSessionGeneration, sessionWatch } from '@/core/intentSession';
import { isRelayTimeoutError } from '@/core/timers/deadlines';
import type { CancelAllOutcome } from '@/execution/cancelling/cancelAll';
import { cancelOutcome } from '@/execution/cancelling/cancelledOrders';
import type { CancelAllRequest } from '@/execution/cancelling/useCancelAllSigned';
import { isPositionClosedError } from '@/execution/closing/positionClosed';
import {
  forgetMissingStop,
  persistMissingStops,
  type MissingStop,
} from '@/execution/missingStops/missingStops';
import { noteCancelledHere } from '@/execution/order/ownOrderAcks';
import { isVenueResponseLoss } from '@/execution/posting/venueErrors';
import { confirmExit, type ExitUser } from '@/execution/session/confirmExit';
import type { ExitOwner } from '@/execution/session/exitOwner';
import type { SetStopsOutcome, SetStopsRequest, StopLeg } from '@/execution/stops/setStops';
import type { Translate } from '@/i18n/keys';
import { userMessage } from '@/i18n/userMessage';
import { clock } from '@/platform/clock';
import { tell } from '@/platform/dialogs';
import { tapName } from '@/trade/toast/sayAbout';
import type { TriggerOrderRow } from '@/venue/orders/openOrderRows';
import { markRowAction, rowActionBusy } from '../../actions/rowActions';
import { trimPrice } from '../sheetNumber';
import { stopBeyondLiquidation, type TpslPlan } from './stopPlan';
import { stopRefusal } from './stopRefusal';
import type { ArmedStop, StopsWish } from './stopsChange';

export interface StopsChange extends Pick<StopsWish, 'removed' | 'replaced'> {
  position: Pick<ServerPositionRow, 'id' | 'symbol' | 'side'>;
  /** None: stops only go. */
  plans: readonly TpslPlan[];
  /** 0: none, or not known. */
  liquidationPx: number;
  /** As it was read last, for when no price comes in. */
  mark: number;
}

/** What a change of stops needs of the outside. */
export interface StopsRoad {
  user: ExitUser;
  cancel(request: CancelAllRequest): Promise<CancelAllOutcome>;
  arm(request: SetStopsRequest): Promise<SetStopsOutcome>;
  /** The stops of a market as the venue holds them now. */
  readArmed(wallet: string, symbol: string): Promise<readonly Pick<TriggerOrderRow, 'oid'>[]>;
  /** It arms the stops. */
  isBackendWell(): Promise<boolean>;
  /** The market's mark now; 0 while it is not known. */
  markOf(symbol: string): Promise<number>;
  /** Finds out later whether a position has lost a stop for good. */
  watch(stop: MissingStop): Promise<void>;
  /** All that could be asked before has been asked: the sheet may go. */
  onSend(): void;
  /** All is as it was asked for. */
  onChanged(): void;
  // For a sheet that asks and tells in its own place. Where it is gone, a dialog does.
  /** Whether a stop is meant that may never execute. */
  confirmBeyondLiq?(liquidationPx: number): Promise<ExitOwner | null> | undefined;
  /** Why something is not as it was asked for. Resolves once the user has read it. */
  onTrouble?(text: string): Promise<void> | undefined;
  t: Translate;
}

/**
 * Changes the stops of a position. The venue takes no second stop of a kind, so the old one has to
 * go first. What may keep the new one away is therefore found out before.
 * Answers what kept it from starting; how it ended is told in a dialog.
 */
export async function changeStops(change: StopsChange, road: StopsRoad): Promise<string | null> {
  const { user, t } = road;
  const isSameUser = sessionWatch();
  let owner: ExitOwner | null = {
    wallet: user.walletAddress,
    subject: user.subject,
    generation: currentIntentSessionGeneration(),
  };
  const isBeyond = isBeyondLiquidation(change);
  if (isBeyond)
    owner = await confirmBeyondLiquidation(change.position.symbol, change.liquidationPx, road);
  if (!owner) return null;
  if (change.plans.length > 0 && change.replaced.length > 0) {
    const isWell = await road.isBackendWell().catch(() => false);
    if (!isWell) return t('qel:terminal.venueUnreachableNothingSent');
  }
  const { symbol, side } = change.position;
  const mark = change.replaced.length > 0 ? (await road.markOf(symbol)) || change.mark : 0;
  if (!isSameUser()) return null;
  // An earlier change has yet to arm its stops: they would be missing from this one.
  if (rowActionBusy('tpsl', [symbol])) return t('qel:state.oneMoment');
  if (change.replaced.length > 0) {
    const refusal = stopRefusal(change.plans, side, mark);
    if (refusal) return userMessage(refusal, t);
  }
  const records = replacedStops(change, owner);
  try {
    await persistMissingStops(records);
  } catch (error) {
    return userMessage(error, t);
  }
  if (!isSameUser()) return null;

  road.onSend();
  const release = markRowAction('tpsl', symbol);
  try {
    const ending = await replaceStops(change, owner, isBeyond, road);
    // Who has gone meanwhile is told when they are back.
    if (isSameUser()) void conclude(symbol, ending, records, road);
  } finally {
    release();
  }
  return null;
}

const replacedStops = (
  { position: { symbol, side }, replaced }: StopsChange,
  { wallet: user = '' }: ExitOwner,
): MissingStop[] =>
  replaced.map(({ kind, triggerPx }) => ({ user, symbol, side, kind, triggerPx, at: clock.now() }));

interface Ending {
  trouble: Trouble;
  /** Old stops that may go yet, or are gone without a word: there are no new ones in their place. */
  open: readonly ArmedStop[];
}

/**
 * What the user has to read; null when all went well. There is nothing to read for whoever has thought
 * better of a stop that was new.
 */
type Trouble = readonly string[] | null;

async function conclude(
  symbol: string,
  { trouble, open }: Ending,
  records: readonly MissingStop[],
  { watch, t, onChanged, onTrouble }: StopsRoad,
): Promise<void> {
  const isSameUser = sessionWatch();
  const isOpen = (record: MissingStop) => open.some(({ kind }) => kind === record.kind);
  records.filter(isOpen).forEach((record) => void watch(record));
  if (!trouble) onChanged();
  else if (trouble.length > 0) {
    const text = trouble.join('\n\n');
    const title = titleOf(symbol, t);
    await (onTrouble?.(text) ?? tell({ title, message: text, button: t('qel:orderForm.ok') }));
  }
  if (!isSameUser()) return;
  await Promise.all(records.filter((record) => !isOpen(record)).map(forgetMissingStop));
}

async function replaceStops(
  { position, removed, replaced, plans }: StopsChange,
  owner: ExitOwner,
  confirmBeyondLiq: boolean,
  road: StopsRoad,
): Promise<Ending> {
  const { t } = road;
  const { id: positionId, symbol, side } = position;
  const oids = [...removed, ...replaced].map(({ oid }) => String(oid));
  const trouble: string[] = [];
  let isDone = true;
  let lost = replaced;
  let open: readonly ArmedStop[] = [];
  if (oids.length > 0) {
    noteCancelledHere(oids);
    try {
      const stops = { symbol, oids, plans };
      const { goneOids, firstError, unproven } = await cancelStops(stops, owner, road);
      // What had ended by itself, filled perhaps, is news only to those who wanted it gone.
      if (firstError !== undefined && (goneOids.length < oids.length || plans.length === 0)) {
        trouble.push(userMessage(firstError, t, t('qel:tpsl.failed')));
      }
      lost = replaced.filter(({ oid }) => goneOids.includes(String(oid)));
      if (unproven) open = replaced.filter((stop) => !lost.includes(stop));
      isDone = !unproven;
    } catch (error) {
      return { trouble: [failureText(error, t)], open };
    }
  }
  // A stop that could not be taken away keeps its place. The others get their new ones: the position
  // must not stay without them.
  const isFree = ({ tpsl }: StopLeg) =>
    !replaced.some((stop) => stop.kind === tpsl && !lost.includes(stop));
  for (const { size, legs: planned } of plans) {
    const legs = planned.filter(isFree);
    if (legs.length === 0) continue;
    const request = { positionId, symbol, side, size, legs, confirmBeyondLiq, owner };
    const earlier = lost.filter(({ kind }) => legs.some(({ tpsl }) => tpsl === kind));
    const told = await armStops(request, earlier, road);
    isDone &&= told === null;
    trouble.push(...(told ?? []));
  }
  return { trouble: isDone && trouble.length === 0 ? null : trouble, open };
}

interface CancelledStops extends Pick<CancelAllOutcome, 'firstError' | 'unproven'> {
  /** Also those that had ended before. */
  goneOids: readonly string[];
}

/** Where the answer doesn't tell of each stop whether it is gone, the venue's own list does. */
async function cancelStops(
  { symbol, oids, plans }: { symbol: string; oids: readonly string[] } & Pick<StopsChange, 'plans'>,
  owner: ExitOwner,
  { cancel, readArmed }: StopsRoad,
): Promise<CancelledStops> {
  const orders = oids.map((venueOrderId) => ({ symbol, venueOrderId }));
  const arms = plans.flatMap(({ legs }) => legs.map(({ tpsl }) => tpsl));
  const outcome = await cancel({ oids: orders, arms, owner }).catch((error: unknown) => {
    if (!isVenueResponseLoss(error)) throw error;
    return cancelOutcome(oids, { kind: 'unproven', message: '' });
  });
  const { cancelledOids, failed, firstError, unproven } = outcome;
  if (cancelledOids.length === oids.length) return { goneOids: oids };
  if (failed === 0) return { goneOids: oids, firstError };
  const armed = owner.wallet && (await readArmed(owner.wallet, symbol).catch(() => null));
  if (!armed) return { goneOids: cancelledOids, firstError, unproven: true };
  const goneOids = oids.filter((id) => !armed.some(({ oid }) => String(oid) === id));
  return { goneOids, ...(goneOids.length < oids.length && { firstError, unproven }) };
}

async function armStops(
  request: SetStopsRequest,
  replaced: readonly ArmedStop[],
  road: StopsRoad,
): Promise<Trouble> {
  const { arm, t } = road;
  let liquidationPx: number;
  try {
    const outcome = await arm(request);
    if (outcome.status === 'armed') return null;
    if (outcome.status === 'partial') {
      const { stopLossError, takeProfitError } = outcome;
      const errors = { sl: stopLossError, tp: takeProfitError };
      const lost = replaced.filter(({ kind }) => errors[kind] !== undefined);
      const reason = stopLossError ?? takeProfitError;
      return [userMessage(reason, t, t('qel:tpsl.failed')), ...lostLines(lost, t)];
    }
    liquidationPx = Number(outcome.liquidationPrice);
  } catch (error) {
    // Without a position there is nothing to protect.
    const lost = isPositionClosedError(error) ? [] : replaced;
    return [failureText(error, t), ...lostLines(lost, t)];
  }
  // The backend reckons with another liquidation price than the sheet did.
  const owner = request.confirmBeyondLiq
    ? null
    : await confirmBeyondLiquidation(request.symbol, liquidationPx, road);
  if (owner) return armStops({ ...request, owner, confirmBeyondLiq: true }, replaced, road);
  return lostLines(replaced, t);
}

const isBeyondLiquidation = ({ plans, position: { side }, liquidationPx }: StopsChange): boolean =>
  plans
    .flatMap(({ legs }) => legs)
    .some(
      ({ tpsl, triggerPx }) =>
        tpsl === 'sl' && stopBeyondLiquidation({ side, stopPx: Number(triggerPx), liquidationPx }),
    );

function confirmBeyondLiquidation(
  symbol: string,
  liquidationPx: number,
  { user, t, confirmBeyondLiq }: StopsRoad,
): Promise<ExitOwner | null> {
  const inSheet = confirmBeyondLiq?.(liquidationPx);
  if (inSheet) return inSheet;
  return confirmExit(user, {
    title: titleOf(symbol, t),
    message: t('qel:tpsl.beyondLiqBody'),
    confirm: t('qel:tpsl.armAnyway'),
  });
}

const failureText = (error: unknown, t: Translate): string =>
  isRelayTimeoutError(error)
    ? t('qel:terminal.venueMayStillComplete')
    : userMessage(error, t, t('qel:tpsl.failed'));

/** Nobody may believe in a stop that is no more. */
const lostLines = (stops: readonly ArmedStop[], t: Translate): string[] =>
  stops.map(({ kind, triggerPx }) =>
    t('qel:tpsl.noLongerArmed', {
      stop: t(kind === 'tp' ? 'qel:tpsl.takeProfit' : 'qel:tpsl.stopLoss'),
      px: trimPrice(Number(triggerPx)),
    }),
  );

/** By then the sheet has gone, and its user may look at another position. */
const titleOf = (symbol: string, t: Translate): string => tapName(t('qel:tpsl.title'), symbol);
