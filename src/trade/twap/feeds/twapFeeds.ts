import { createStore } from 'zustand/vanilla';
import type { VenueConnection } from '@/venue/connection/createConnection';
import { fillKey } from '@/venue/history/fills';
import {
  collapseTwapHistory,
  type TwapHistoryRow,
  type TwapSliceFill,
  type TwapState,
} from '@/venue/history/twap';
import type { ReadableStore } from '@/venue/live';
import type { userAccount } from '@/venue/userAccount';
import {
  decodeTwapHistory,
  decodeTwapSliceFills,
  noteSilentLane,
  readTwapStatesFrame,
} from './twapFrames';

/** A dex that says nothing for so long after the main one counts as empty; also the first read's delay. */
export const TWAP_WS_ANSWER_DEADLINE_MS = 5000;
export const TWAP_INFO_FALLBACK_POLL_MS = 15_000;
/** After so much silence of the account's streams, its history is read. */
export const TWAP_WS_SILENCE_MS = 15_000;
export const TWAP_INFO_READ_DEADLINE_MS = 5000;
export const TWAP_SLICE_FILLS_MAX = 2000;

/** The running TWAPs of one dex. */
export interface TwapLane {
  running: readonly TwapState[];
  /** Since it is followed. Before that its list is what was known last. */
  isAnswered: boolean;
  /** It has said nothing, and is not waited for. */
  isSilent: boolean;
}

export interface TwapRecords<Row> {
  /** The newest first. */
  rows: readonly Row[];
  /** Since they are followed. Before that the rows are what was known last: others may be missing. */
  isAnswered: boolean;
}

/**
 * What the venue tells of one user's TWAPs, shared by all screens: a stream that is open already
 * tells a second listener nothing of what it began with.
 */
export interface TwapFeeds {
  /** By dex, "" being the main one. */
  lanes: ReadableStore<ReadonlyMap<string, TwapLane>>;
  history: ReadableStore<TwapRecords<TwapHistoryRow>>;
  slices: ReadableStore<TwapRecords<TwapSliceFill>>;
  /** Each of these answers what ends it. The last who follows closes the stream. */
  followLane(dex: string): () => void;
  followHistory(): () => void;
  followSlices(): () => void;
  /** Follows the running ones anew, and reads the history unless its stream tells it. */
  askAgain(): void;
}

export interface TwapFeedNeeds {
  account: Pick<
    typeof userAccount,
    | 'subscribeTwapStates'
    | 'subscribeUserTwapHistory'
    | 'subscribeUserTwapSliceFills'
    | 'fetchTwapHistory'
    | 'fetchUserTwapSliceFills'
  >;
  connection: Pick<VenueConnection, 'time' | 'accountFeedSilentMs' | 'isAppActive'>;
}

export function createTwapFeeds(user: string, { account, connection }: TwapFeedNeeds): TwapFeeds {
  const { time } = connection;
  const lanes = createStore<ReadonlyMap<string, TwapLane>>(() => new Map());
  const publishLane = (dex: string, change: Partial<TwapLane>) =>
    lanes.setState((all) => {
      const held = all.get(dex) ?? { running: [], isAnswered: false, isSilent: false };
      return new Map(all).set(dex, { ...held, ...change });
    }, true);

  /** Of the dexes that are followed. */
  const listenAgain = new Map<string, () => void>();
  function openLane(dex: string): () => void {
    publishLane(dex, { isAnswered: false, isSilent: false });
    const listen = () =>
      account.subscribeTwapStates(user, dex, (frame) => {
        const running = readTwapStatesFrame(frame);
        if (running) publishLane(dex, { running, isAnswered: true, isSilent: false });
      });
    let endStream = listen();
    listenAgain.set(dex, () => {
      endStream();
      endStream = listen();
    });
    const endWait = dex === '' ? () => {} : waitBesideMainLane(dex);
    return () => {
      listenAgain.delete(dex);
      endStream();
      endWait();
      publishLane(dex, { isAnswered: false });
    };
  }

  /** A dex that the venue does not list never answers. */
  function waitBesideMainLane(dex: string): () => void {
    const giveUp = () => {
      if (lanes.getState().get(dex)?.isAnswered) return;
      publishLane(dex, { isSilent: true });
      noteSilentLane();
      warnOfSilence(user, dex);
    };
    return onceTrue(
      lanes,
      (all) => all.get('')?.isAnswered === true,
      () => {
        const timer = time.timeout(giveUp, TWAP_WS_ANSWER_DEADLINE_MS);
        return () => time.clear(timer);
      },
    );
  }

  const history = createRecords<TwapHistoryRow>({
    connection,
    subscribe: (listener) => account.subscribeUserTwapHistory(user, listener),
    decode: decodeTwapHistory,
    read: (options) => account.fetchTwapHistory(user, options),
    merge: (held, next) =>
      collapseTwapHistory([...next, ...held]).sort(
        (one, other) => other.time - one.time || other.state.twapId - one.state.twapId,
      ),
  });
  const slices = createRecords<TwapSliceFill>({
    connection,
    subscribe: (listener) => account.subscribeUserTwapSliceFills(user, listener),
    decode: (frame) => decodeTwapSliceFills(frame, user),
    read: (options) => account.fetchUserTwapSliceFills(user, options),
    merge: (held, next) =>
      [...new Map([...held, ...next].map((slice) => [fillKey(slice.fill), slice])).values()]
        .sort(({ fill: one }, { fill: other }) => other.time - one.time || other.tid - one.tid)
        .slice(0, TWAP_SLICE_FILLS_MAX),
  });

  const followers = new Map<string, () => () => void>();
  return {
    lanes,
    history: history.state,
    slices: slices.state,
    followLane(dex) {
      const follow = followers.get(dex) ?? shared(() => openLane(dex));
      followers.set(dex, follow);
      return follow();
    },
    followHistory: shared(history.open),
    followSlices: shared(slices.open),
    askAgain() {
      listenAgain.forEach((listen) => listen());
      history.ask();
    },
  };
}

interface RecordsNeeds<Row> {
  connection: TwapFeedNeeds['connection'];
  subscribe(listener: (frame: unknown) => void): () => void;
  decode(frame: unknown): Row[] | null;
  read(options: { deadlineMs: number }): Promise<Row[]>;
  /** Keeps one row of each, the newest first. */
  merge(held: readonly Row[], next: readonly Row[]): Row[];
}

/** Follows a stream, and reads the same where that says nothing. */
function createRecords<Row>({
  connection: { time, accountFeedSilentMs, isAppActive },
  subscribe,
  decode,
  read,
  merge,
}: RecordsNeeds<Row>) {
  const state = createStore<TwapRecords<Row>>(() => ({ rows: [], isAnswered: false }));

  let ask = () => {};

  function open(): () => void {
    let hasSnapshot = false;
    let isReading = false;
    let isEnded = false;
    const publish = (held: readonly Row[], next: readonly Row[]) =>
      state.setState({ rows: merge(held, next), isAnswered: true });

    const endStream = subscribe((frame) => {
      const rows = decode(frame);
      if (!rows) return;
      if ((frame as { isSnapshot?: unknown }).isSnapshot === true) {
        hasSnapshot = true;
        publish([], rows);
      } else if (rows.length > 0) {
        publish(state.getState().rows, rows);
      }
    });

    async function readUnlessTold() {
      const isTold = hasSnapshot && accountFeedSilentMs() < TWAP_WS_SILENCE_MS;
      if (isTold || isReading || !isAppActive()) return;
      isReading = true;
      const rows = await read({ deadlineMs: TWAP_INFO_READ_DEADLINE_MS }).catch(() => null);
      isReading = false;
      if (rows && !isEnded) publish(state.getState().rows, rows);
    }
    ask = () => void readUnlessTold();
    const first = time.timeout(ask, TWAP_WS_ANSWER_DEADLINE_MS);
    const later = time.interval(ask, TWAP_INFO_FALLBACK_POLL_MS);

    return () => {
      isEnded = true;
      endStream();
      time.clear(first);
      time.clear(later);
      ask = () => {};
      state.setState({ isAnswered: false });
    };
  }
  return { state, open, ask: () => ask() };
}

/** Open for as long as anybody follows. One screen may take over from another without a gap. */
function shared(open: () => () => void): () => () => void {
  let followers = 0;
  let close: (() => void) | null = null;
  return () => {
    followers += 1;
    close ??= open();
    return () => {
      followers -= 1;
      queueMicrotask(() => {
        if (followers > 0) return;
        close?.();
        close = null;
      });
    };
  };
}

/** Runs once, as soon as the store says so. Answers what ends the wait, or what was begun. */
function onceTrue<T>(
  store: ReadableStore<T>,
  isTrue: (state: T) => boolean,
  run: () => () => void,
): () => void {
  if (isTrue(store.getState())) return run();
  let end = store.subscribe((state) => {
    if (!isTrue(state)) return;
    end();
    end = run();
  });
  return () => end();
}

const warned = new Set<string>();

function warnOfSilence(user: string, dex: string): void {
  const lane = `${user} ${dex}`;
  if (warned.has(lane)) return;
  warned.add(lane);
  console.warn(
    `[twap] twapStates lane "${dex}" answered nothing within ${TWAP_WS_ANSWER_DEADLINE_MS} ms of the main lane — treated as empty until it answers (a dex the venue does not list never answers)`,
  );
}
