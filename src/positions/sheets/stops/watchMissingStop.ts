import { currentIntentSessionGeneration, sessionWatch } from '@/core/intentSession';
import { sureSleep } from '@/core/timers/sureSleep';
import {
  forgetMissingStop,
  isStillMissing,
  readMissingStops,
  type MissingStop,
} from '@/execution/missingStops/missingStops';
import { bracketKindOf, liveTriggers } from '@/execution/stops/bracketTriggers';
import { t } from '@/i18n/translator';
import { MINUTE_MS } from '@/lib/durations';
import { dNum } from '@/lib/exactDecimal';
import { splitSymbol } from '@/lib/priceFormat';
import { dexOf, hlCoin } from '@/lib/venueCoin';
import { clock } from '@/platform/clock';
import { tell } from '@/platform/dialogs';
import { fillEnd } from '@/portfolio/today/coinStretches';
import { LIVE_ACCOUNT_READ } from '@/venue/account/liveRead';
import type { UserFill } from '@/venue/history/fills';
import type { TriggerOrderRow } from '@/venue/orders/openOrderRows';
import {
  fetchDexAccountWithPosition,
  fetchFrontendOpenOrders,
  fetchUserFillsSince,
} from '@/venue/userAccount';
import { trimPrice } from '../sheetNumber';

export interface MissingStopRoad {
  now(): number;
  wait(ms: number): Promise<void>;
  readTriggers(user: string, symbol: string): Promise<readonly TriggerOrderRow[]>;
  /** In coins: negative for a short, 0 without a position. */
  readSize(user: string, symbol: string): Promise<number>;
  readTrades(user: string, since: number): Promise<readonly UserFill[]>;
}

// In a crash there are several stops to look after: closes and cancels keep their room.
const missingStopRoad: MissingStopRoad = {
  now: () => clock.now(),
  wait: sureSleep,
  async readTriggers(user, symbol) {
    const orders = await fetchFrontendOpenOrders(user, dexOf(symbol), LIVE_ACCOUNT_READ);
    return liveTriggers(orders, hlCoin(symbol));
  },
  async readSize(user, symbol) {
    const dex = dexOf(symbol) ?? '';
    const coin = hlCoin(symbol);
    const { position } = await fetchDexAccountWithPosition(user, dex, coin, LIVE_ACCOUNT_READ);
    return position?.szi ?? 0;
  },
  async readTrades(user, since) {
    return (await fetchUserFillsSince(user, since, { priority: 'essential', poll: true })).fills;
  },
};

/** A new stop that was sent before the app ended stands by then. */
const ARRIVED_AFTER_MS = 20_000;
/** A cancel whose answer was lost has no end at the venue, but comes no later than this. */
const CANCELLED_AFTER_MS = 60_000;
const LOOK_EVERY_MS = 15_000;
/** Its user may have closed the position elsewhere by then, and opened another one. */
const LONG_AGO_MS = 10 * MINUTE_MS;
const GATHER_MS = 500;
/** Its user believes that they are out of the market. */
const LOOK_FOR_FIRED_EVERY_MS = 5_000;
/** While the venue does not answer. */
const LOOK_AT_LEAST_EVERY_MS = 60_000;

/** For what earlier runs of the app have left open. Never fails. */
export async function watchStopsLeftOpen(user: string, road = missingStopRoad): Promise<void> {
  const isSameUser = sessionWatch();
  const stops = await readMissingStops(user).catch(() => []);
  if (isSameUser()) await Promise.all(stops.map((stop) => watchMissingStop(stop, road)));
}

const watched = new Set<string>();

/**
 * Looks until the venue has told whether another stop has taken the place of this one. If none has,
 * its user is warned: they believe that the position is protected.
 */
export async function watchMissingStop(
  stop: MissingStop,
  road: MissingStopRoad = missingStopRoad,
): Promise<void> {
  const isSameUser = sessionWatch();
  const { user, symbol, kind, triggerPx, at, hasFired } = stop;
  const watch = [currentIntentSessionGeneration(), user, symbol, kind, triggerPx, at].join();
  if (watched.has(watch)) return;
  watched.add(watch);
  const everyMs = hasFired ? LOOK_FOR_FIRED_EVERY_MS : LOOK_EVERY_MS;
  let waitMs = everyMs;
  try {
    // One that has fired may not have been written down: a device can be full.
    while (isSameUser() && (hasFired || (await isStillMissing(stop).catch(() => true)))) {
      const state = await lookAt(stop, road).catch(() => null);
      if (!isSameUser()) return;
      const age = road.now() - at;
      // No other is on its way after one that has fired.
      const settledMs = hasFired && state === 'lost' ? 0 : state && SETTLED_AFTER_MS[state];
      if (settledMs !== null && (age < 0 || age >= settledMs)) {
        if (state === 'lost') await warn(stop, road);
        if (isSameUser()) await forgetMissingStop(stop);
        return;
      }
      await road.wait(settledMs === null ? waitMs : Math.min(everyMs, settledMs - age));
      waitMs = state ? everyMs : Math.min(2 * waitMs, LOOK_AT_LEAST_EVERY_MS);
    }
  } finally {
    watched.delete(watch);
  }
}

/** "stands": the old stop itself is there, and its cancel may still come. */
type StopState = 'stands' | 'lost' | 'settled';

const SETTLED_AFTER_MS: Readonly<Record<StopState, number>> = {
  stands: CANCELLED_AFTER_MS,
  lost: ARRIVED_AFTER_MS,
  settled: 0,
};

async function lookAt(stop: MissingStop, road: MissingStopRoad): Promise<StopState> {
  const { user, symbol, side, kind, triggerPx, at, hasFired, parentOid } = stop;
  const { now, readTriggers, readSize, readTrades } = road;
  const triggers = await readTriggers(user, symbol);
  const isWaiting = ({ pendingParentOid }: TriggerOrderRow) => pendingParentOid === parentOid;
  if (parentOid !== undefined && triggers.some(isWaiting)) return 'stands';
  // One that stood beside it when it fired protects a part of its own.
  const armed = triggers.find(
    (trigger) => bracketKindOf(trigger) === kind && !(hasFired && trigger.timestamp <= at),
  );
  if (armed)
    return !hasFired && Number(armed.triggerPx) === Number(triggerPx) ? 'stands' : 'settled';
  const size = await readSize(user, symbol);
  if (!isOnSide(side, size)) return 'settled';
  if (now() - at < LONG_AGO_MS) return 'lost';
  const trades = await readTrades(user, at);
  const hasEnded = (fill: UserFill) =>
    isOnSide(side, fill.startPosition) && !isOnSide(side, dNum(fillEnd(fill)));
  return trades.some((fill) => fill.coin === hlCoin(symbol) && hasEnded(fill)) ? 'settled' : 'lost';
}

const isOnSide = (side: MissingStop['side'], size: number): boolean =>
  side === 'long' ? size > 0 : size < 0;

let gathered: { lines: string[]; isRead: Promise<void> } | null = null;

/** A crash takes several at once, and a cancelled order both of its stops: one dialog tells of all. */
function warn(stop: MissingStop, road: MissingStopRoad): Promise<void> {
  gathered ??= { lines: [], isRead: tellGathered(road) };
  gathered.lines.push(lineOf(stop));
  return gathered.isRead;
}

async function tellGathered({ wait }: MissingStopRoad): Promise<void> {
  const isSameUser = sessionWatch();
  await wait(GATHER_MS);
  const { lines } = gathered!;
  gathered = null;
  if (!isSameUser()) return;
  const message = lines.join('\n\n');
  const title = t('qel:tpsl.title');
  await tell({ title, message, button: t('qel:orderForm.ok'), dismissible: false });
}

const lineOf = ({ symbol, kind, triggerPx, hasFired }: MissingStop): string =>
  t(hasFired ? 'qel:tpsl.neverFilled' : 'qel:tpsl.neverReplaced', {
    coin: splitSymbol(symbol).base,
    stop: t(kind === 'tp' ? 'qel:tpsl.takeProfit' : 'qel:tpsl.stopLoss'),
    px: trimPrice(Number(triggerPx)),
  });
