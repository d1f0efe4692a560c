import { createStore } from 'zustand/vanilla';
import type { VenueTime } from '../connection/time';
import type { ReadableStore } from '../live';
import type { Reading } from '../reads/keptRead';
import { WHOLE, type AccountFeeds } from './accountFeeds';
import type { SlotKeeper } from './accountSlot';
import {
  ACCOUNT_TICK_SPAN_MS,
  accountInputsFailed,
  accountSnapshotParts,
  neededFrom,
  type LaneRead,
  type SpotRead,
} from './accountSnapshot';
import type { SpotBalance } from './balances/spotBalances';
import type { SpotState } from './balances/spotReads';
import { unifiedFigures, type Lanes, type UnifiedMarginState } from './balances/unifiedMargin';
import type { DexState } from './dexAccounts';
import type { DexMoves } from './dexMoves';
import type { AccountModes } from './mode/accountModes';

/** Between two times at which everything is read only because it was read apart. */
const CATCH_UP_EVERY_MS = 10_000;
/** Longest wait of the other figures for a spot balance that is known to have changed. */
const SPOT_WAIT_MS = 5000;
/** Longest wait after a change for a read that fails: one dex must not hide the whole account. */
const FAILED_WAIT_MS = 10_000;

export interface AccountReaderNeeds extends Pick<
  AccountModes,
  'accountModeSnapshot' | 'subscribeAccountModes'
> {
  time: VenueTime;
  feeds: AccountFeeds;
  isHalfRead: DexMoves['isHalfRead'];
  /** The user's spot balances with each change; answers what ends it. */
  followSpotState(user: string, onBalances: (balances: SpotBalance[]) => void): () => void;
  /** All dexes of a wallet have answered. */
  onAccountShown(): void;
}

export interface AccountReader {
  readonly state: ReadableStore<UnifiedMarginState>;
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
  slot: SlotKeeper;
  /** Of several readers of one wallet only one makes its snapshots. */
  isOwner(): boolean;
}

/** Puts what is read of a user's account together: balances, positions, and both as one moment. */
export function createAccountReader(
  { wallet, dexes, slot, isOwner }: AccountScope,
  { time, feeds, isHalfRead, followSpotState, onAccountShown, ...modes }: AccountReaderNeeds,
): AccountReader {
  const allDexes = ['', ...dexes];
  const currentMode = () => modes.accountModeSnapshot(wallet);
  let catchUpAt = -Infinity;
  let askedFrom = 0;
  let spotChangedAt = -Infinity;

  const lanesNow = (): Lanes =>
    Object.fromEntries(allDexes.map((dex) => [dex, laneRead(feeds.dexes.peek(wallet, dex))]));
  const spotNow = () => spotRead(feeds.spot.peek(wallet, WHOLE));

  let figures = unifiedFigures(currentMode(), dexes, lanesNow(), spotNow());
  const state = createStore<UnifiedMarginState>(() => ({ ...figures, ...slot.current() }));
  const refresh = () => state.setState({ ...figures, ...slot.current() }, true);

  function publish() {
    // USDC on its way would count twice or not at all: what was shown stays.
    if (figures.ready && isOnItsWay()) return;
    const mode = currentMode();
    const lanes = lanesNow();
    const spot = spotNow();
    const reads = allDexes.map((dex) => lanes[dex]);
    const from = neededFrom(slot.current().account, mode, spot);
    const isAwaited = isOlder([mode, spot, ...reads], from);
    if (isAwaited) askOnce(from);
    const isOfOtherKind = isAwaited && from === mode.changedBy;
    const kind = isOfOtherKind ? { ...mode, mode: 'unknown' as const } : mode;
    figures = unifiedFigures(kind, dexes, lanes, spot);
    if (figures.ready) onAccountShown();
    if (!isOwner()) return refresh();

    const parts = isAwaited ? 'wait' : accountSnapshotParts(mode.mode, reads, spot);
    const stale = isAwaited || mode.stale || accountInputsFailed(mode.mode, reads, spot);
    const isTold = slot.offer({ lanes: dexes, parts, stale });
    if (!isTold) refresh();
    if (parts === 'wait' && !isAwaited && figures.ready && spot.row) catchUp();
  }

  /** Between two dexes, or from one to a spot balance that has not been read since. */
  function isOnItsWay(): boolean {
    const { asked, trouble } = feeds.spot.peek(wallet, WHOLE);
    // The phone's clock may be set back meanwhile.
    const isRecent = Math.abs(time.now() - spotChangedAt) < SPOT_WAIT_MS;
    const isSpotAwaited = isRecent && asked < spotChangedAt && !trouble;
    return isSpotAwaited || isHalfRead(wallet, (dex) => feeds.dexes.peek(wallet, dex));
  }

  /** Whether one was read before that. A time that lies ahead is from before the clock was set back. */
  function isOlder(
    reads: readonly ({ asked?: number; error?: boolean } | undefined)[],
    from: number,
  ) {
    const waitedMs = time.now() - from;
    const isWaitedFor = (error = false) => !error || waitedMs < FAILED_WAIT_MS;
    return (
      waitedMs >= 0 &&
      reads.some((read) => read?.asked && read.asked < from && isWaitedFor(read.error))
    );
  }

  /** Once for each change: whatever fails is tried again by itself. */
  function askOnce(from: number) {
    if (from === askedFrom) return;
    askedFrom = from;
    ask(from);
    if (currentMode().asked < from) feeds.mode.ask(wallet, [WHOLE], from);
  }

  /** All has been answered, but not for one moment: then all is read once more, together. */
  function catchUp() {
    const { account } = slot.current();
    const now = time.now();
    if ((account && !account.stale) || isAnyOut()) return;
    if (now - catchUpAt < CATCH_UP_EVERY_MS && now >= catchUpAt) return;
    catchUpAt = now;
    ask(now - ACCOUNT_TICK_SPAN_MS);
  }

  /** A payment from outside is neither an order nor a fill: only the balances tell of it. */
  function noteSpotState(balances: readonly SpotBalance[]) {
    const known = feeds.spot.peek(wallet, WHOLE).answer?.rows;
    // With open positions the balance may move with every price. Then it is read often anyway.
    if (!known || feeds.dexes.held(wallet).length > 0) return;
    if (totalsOf(balances) === totalsOf(known)) return;
    spotChangedAt = time.now();
    feeds.spot.noteChange(wallet, WHOLE);
  }

  const isAnyOut = () =>
    feeds.spot.outSince(wallet, WHOLE) !== null ||
    allDexes.some((dex) => feeds.dexes.outSince(wallet, dex) !== null);

  function ask(asOf: number) {
    feeds.dexes.ask(wallet, allDexes, asOf);
    feeds.spot.ask(wallet, [WHOLE], asOf);
  }

  let endings: (() => void)[] = [];

  return {
    state,
    start() {
      endings = [
        modes.subscribeAccountModes(publish),
        feeds.mode.follow(wallet, [WHOLE], () => {}),
        feeds.spot.follow(wallet, [WHOLE], publish),
        feeds.dexes.follow(wallet, allDexes, publish),
        followSpotState(wallet, noteSpotState),
      ];
    },
    end: () => endings.forEach((end) => end()),
    retry() {
      ask(time.now());
      feeds.mode.ask(wallet);
      feeds.history.ask(wallet);
    },
    refresh,
  };
}

function laneRead({ answer, asked, at, trouble }: Reading<DexState>): LaneRead {
  const error = trouble !== null;
  if (!answer) return { acct: null, at: 0, error };
  return { acct: answer.account, positions: answer.positions, asked, at, error };
}

const spotRead = ({ answer, asked, at, trouble }: Reading<SpotState>): SpotRead => ({
  row: answer?.usdc ?? null,
  rows: answer?.rows ?? null,
  error: trouble !== null,
  asked,
  at,
});

const totalsOf = (balances: readonly SpotBalance[]): string =>
  balances
    .flatMap(({ token, total }) => (total > 0 ? `${token}: ${total}` : []))
    .sort()
    .join();
