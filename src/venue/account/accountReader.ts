import { createStore } from 'zustand/vanilla';
import type { AccountVersion } from '../connection/accountVersion';
import type { InfoReadOptions } from '../connection/infoReads';
import type { TimerId, VenueTime } from '../connection/time';
import type { ReadableStore } from '../live';
import { orderSurfaceInFront } from '../screen/orderSurfaces';
import type { SlotKeeper } from './accountSlot';
import {
  ACCOUNT_TICK_SPAN_MS,
  accountInputsFailed,
  accountSnapshotParts,
  NO_SPOT_READ,
  type SpotRead,
} from './accountSnapshot';
import type { SpotReads } from './balances/spotReads';
import { unifiedFigures, type Lanes, type UnifiedMarginState } from './balances/unifiedMargin';
import type { DexAccounts } from './dexAccounts';
import { ACCOUNT_MODE_IDLE_MS, type AccountModes } from './mode/accountModes';
import { createRepeatedRead, type ReadCause } from './repeatedRead';

export const UNIFIED_MARGIN_INTERVAL_MS = 10_000;
/** Quiet after the last event before the account is read: one order may announce several. */
const EVENT_SETTLE_MS = 400;
const RETRY_WAITS_MS = [1000, 2000, 4000, 8000];

/** How live figures of the account are read: ahead of what can wait, but rather not than late. */
export const LIVE_ACCOUNT_READ: InfoReadOptions = { priority: 'essential', poll: true };

export interface AccountReaderNeeds
  extends
    Pick<DexAccounts, 'fetchDexState'>,
    Pick<SpotReads, 'fetchSpotState'>,
    Pick<AccountModes, 'accountModeSnapshot' | 'readAccountMode' | 'subscribeAccountModes'> {
  time: VenueTime;
  accountVersion: Pick<AccountVersion, 'subscribe'>;
  /** Told of each read that was answered or failed, before it is published: a dex, or "spot". */
  onAccountRead(what: string, cause: ReadCause): void;
  /** All dexes of a wallet have answered. */
  onAccountShown(): void;
}

/** The last good answers, by dex and of spot. */
export interface AccountAnswers {
  lanes: Lanes;
  spot: SpotRead;
}

export const NO_ANSWERS: AccountAnswers = { lanes: {}, spot: NO_SPOT_READ };

export interface AccountReader {
  readonly state: ReadableStore<UnifiedMarginState>;
  answers(): AccountAnswers;
  /** Once. */
  start(): void;
  end(): void;
  /** Reads everything now. */
  retry(): void;
  /** Shows what the wallet's slot holds now. */
  refresh(): void;
}

interface AccountScope {
  /** As the user's wallet wrote it. */
  wallet: string;
  /** Builder dexes, sorted. */
  dexes: readonly string[];
  periodMs: number;
  /** What is known before the first read. */
  known: AccountAnswers;
  slot: SlotKeeper;
  /** Of several readers of one wallet only one makes its snapshots and reads its history. */
  isOwner(): boolean;
}

/** Keeps a user's balances and positions current: reads them regularly, and after every event. */
export function createAccountReader(
  { wallet, dexes, periodMs, known, slot, isOwner }: AccountScope,
  needs: AccountReaderNeeds,
): AccountReader {
  const { time, accountVersion, onAccountRead, onAccountShown } = needs;
  const allDexes = ['', ...dexes];
  const currentMode = () => needs.accountModeSnapshot(wallet);

  let lanes: Lanes = Object.fromEntries(
    Object.entries(known.lanes).filter(([dex]) => allDexes.includes(dex)),
  );
  let { spot } = known;
  let ticks = 0;
  let modeSeen = currentMode().mode;
  let catchUpAt = -Infinity;
  let isEventOwed = false;
  let settleTimer: TimerId | null = null;

  let figures = unifiedFigures(currentMode(), dexes, lanes, spot);
  const state = createStore<UnifiedMarginState>(() => ({ ...figures, ...slot.current() }));
  const refresh = () => state.setState({ ...figures, ...slot.current() }, true);

  const reads = () => allDexes.map((dex) => lanes[dex]);
  const parts = () => accountSnapshotParts(currentMode().mode, reads(), spot);

  function publish() {
    const mode = currentMode();
    figures = unifiedFigures(mode, dexes, lanes, spot);
    if (figures.ready) onAccountShown();
    const offer = {
      mode: mode.mode,
      lanes: dexes,
      parts: parts(),
      stale: mode.stale || accountInputsFailed(mode.mode, reads(), spot),
    };
    const isTold = isOwner() && slot.offer(offer);
    if (!isTold) refresh();
  }

  /** A read that came alone may leave the account without a common moment: then all are read. */
  function catchUp(cause: ReadCause) {
    const wasAlone = cause === 'retry' || cause === 'mode';
    if (!wasAlone || !isOwner() || currentMode().mode !== 'unified' || parts() !== 'wait') return;
    const { account } = slot.current();
    if ((account && !account.stale) || time.now() - catchUpAt < periodMs) return;
    catchUpAt = time.now();
    tick('tick');
  }

  const laneReads = allDexes.map((dex) =>
    createRepeatedRead({
      time,
      read: () => needs.fetchDexState(wallet, dex, LIVE_ACCOUNT_READ),
      retryWaitsMs: RETRY_WAITS_MS,
      onAnswer({ account, positions }, asked, cause) {
        const read = { acct: account, error: false, at: time.now(), asked, positions };
        lanes = { ...lanes, [dex]: read };
        readOver(dex, cause);
        catchUp(cause);
      },
      onFailure(_, cause) {
        lanes = { ...lanes, [dex]: { acct: null, at: 0, ...lanes[dex], error: true } };
        readOver(dex, cause);
      },
    }),
  );

  const spotRead = createRepeatedRead({
    time,
    read: () => needs.fetchSpotState(wallet, LIVE_ACCOUNT_READ),
    retryWaitsMs: RETRY_WAITS_MS,
    onAnswer({ usdc, rows }, asked, cause) {
      spot = { row: usdc, error: false, at: time.now(), asked, rows };
      readOver('spot', cause);
      catchUp(cause);
    },
    onFailure(_, cause) {
      spot = { ...spot, error: true };
      readOver('spot', cause);
    },
  });

  const isReadOut = () => [spotRead, ...laneReads].some((read) => read.outSince() !== null);

  function readOver(what: string, cause: ReadCause) {
    onAccountRead(what, cause);
    publish();
    if (isEventOwed && !isReadOut()) tick('event');
  }

  function tick(cause: ReadCause) {
    // On a slow network the venue may have answered what is out before the event.
    if (cause === 'event') isEventOwed = isReadOut();
    const { mode, stale, at } = currentMode();
    const isModeDue =
      cause === 'asked' ||
      cause === 'event' ||
      mode === 'unknown' ||
      stale ||
      orderSurfaceInFront() ||
      time.now() - at >= ACCOUNT_MODE_IDLE_MS - ACCOUNT_TICK_SPAN_MS;
    if (isModeDue) void needs.readAccountMode(wallet, true, LIVE_ACCOUNT_READ);
    if (mode !== 'unknown') spotRead.read(cause);
    laneReads.forEach((lane) => lane.read(cause));
    if (isOwner()) slot.tick(cause, ticks);
  }

  function onMode() {
    const { mode } = currentMode();
    const isNew = mode !== modeSeen;
    modeSeen = mode;
    publish();
    if (mode !== 'unknown' && (isNew || !spot.row)) spotRead.read('mode');
  }

  let endings: (() => void)[] = [];

  return {
    state,
    answers: () => ({ lanes, spot }),
    start() {
      const interval = time.interval(() => {
        ticks += 1;
        tick('tick');
      }, periodMs);
      endings = [
        accountVersion.subscribe(() => {
          time.clear(settleTimer);
          settleTimer = time.timeout(() => tick('event'), EVENT_SETTLE_MS);
        }),
        needs.subscribeAccountModes(onMode),
        () => time.clear(interval),
        () => time.clear(settleTimer),
        spotRead.end,
        ...laneReads.map((lane) => lane.end),
      ];
      tick('start');
    },
    end: () => endings.forEach((end) => end()),
    retry: () => tick('asked'),
    refresh,
  };
}
