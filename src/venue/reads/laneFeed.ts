import { clamp } from '@/lib/clamp';
import { dexOf } from '@/lib/venueCoin';
import type { AccountVersion, ChangedCoins } from '../connection/accountVersion';
import type { VenueTime } from '../connection/time';
import type { UserEvents } from '../connection/userEvents';
import type { EventPace } from './eventPace';
import {
  createKeptRead,
  NO_READING,
  type KeptRead,
  type ReadCause,
  type Reading,
} from './keptRead';
import type { ReadRounds } from './readRounds';

/** One order may announce several events: they are read together. */
const EVENT_SETTLE_MS = 400;
/** What nobody follows is looked at so often, whether it is still fresh. */
const KEPT_LOOK_MS = 10_000;
/** Between dexes that hold nothing, when all of them have to be read. */
const SPREAD_MS = 500;

/**
 * Keeps one kind of answer current for each dex of a user ("" being the main one), for as long as
 * somebody follows it. However many do, each dex is read once.
 */
export interface LaneFeed<T> {
  /** Told after each read of one of these dexes. Answers what ends it. */
  follow(user: string, dexes: readonly string[], listener: () => void): () => void;
  peek(user: string, dex: string): Reading<T>;
  /** Those of the dexes followed on which the user holds something. */
  held(user: string): string[];
  /** False when the answer may be old: the last read failed, or something was announced since. */
  isCurrent(user: string, dex: string): boolean;
  /** When the read that is out was sent, or null. */
  outSince(user: string, dex: string): number | null;
  /** Reads these, or all that are followed, unless a read was sent at that time or later. */
  ask(user: string, dexes?: readonly string[], asOf?: number): void;
  /** Somebody else has read this dex, and asked for it at that time. */
  take(user: string, dex: string, answer: T, asked: number): void;
  /** Reads again whatever has failed, as soon as it may be read. */
  retryFailed(): void;
  /** Something has changed there, though the venue may not announce it. */
  noteChange(user: string, dex: string): void;
  /** The app has come back to the front. */
  resume(): void;
  /** What `calmMs` or `isNeeded` go by has changed. */
  look(): void;
  /** The session ends: what nobody follows any more is forgotten. */
  forget(): void;
}

export interface LaneFeedNeeds<T> {
  time: VenueTime;
  accountVersion: Pick<AccountVersion, 'subscribe'>;
  onUserEventsBegun: UserEvents['onUserEventsBegun'];
  rounds: ReadRounds;
  pace: EventPace;
  read(user: string, dex: string): Promise<T>;
  /** The user holds something there. */
  hasRows(answer: T): boolean;
  calmMs(lane: { user: string; dex: string; reading: Reading<T>; holds: boolean }): number;
  /**
   * The events after which a dex is read: none, those of its own coins, with "shared" also those of
   * others while the user holds something there, or all.
   */
  hears: 'none' | 'own' | 'shared' | 'all';
  /** While nobody needs a dex, it is read only when it is asked for; always, unless told otherwise. */
  isNeeded?(user: string, dex: string): boolean;
  /** When the first read of a dex may go; at once, unless told otherwise. */
  firstReadAt?(user: string, dex: string): number;
  retryWaitsMs?: readonly number[];
  /** Told of each read that was answered or failed, before its followers are. */
  onRead(dex: string, cause: ReadCause): void;
}

interface Follower {
  readonly dexes: ReadonlySet<string>;
  tell(): void;
}

interface User<T> {
  readonly lanes: Map<string, KeptRead<T>>;
  readonly followers: Set<Follower>;
  /** The session has ended: nothing is kept for a later follower. */
  isOver: boolean;
}

export function createLaneFeed<T>(needs: LaneFeedNeeds<T>): LaneFeed<T> {
  const { time, accountVersion, onUserEventsBegun, rounds, pace, hears, hasRows, onRead } = needs;
  /** By address, in lower case. */
  const users = new Map<string, User<T>>();
  let stopListening: (() => void) | null = null;

  const laneOf = (user: string, dex: string) => users.get(user.toLowerCase())?.lanes.get(dex);

  const holds = ({ answer }: Reading<T>) => answer !== null && hasRows(answer);

  function open(user: string, dex: string, { followers }: User<T>): KeptRead<T> {
    const kept: KeptRead<T> = createKeptRead<T>({
      time,
      pace,
      isNeeded: () => needs.isNeeded?.(user, dex) ?? true,
      firstReadAt: () => needs.firstReadAt?.(user, dex) ?? 0,
      retryWaitsMs: needs.retryWaitsMs,
      read: () => needs.read(user, dex),
      calmMs: (reading) => needs.calmMs({ user, dex, reading, holds: holds(reading) }),
      onReading(cause) {
        onRead(dex, cause);
        rounds.look();
        for (const { dexes, tell } of [...followers]) if (dexes.has(dex)) tell();
      },
    });
    rounds.add(kept);
    return kept;
  }

  function noteEvent(coins: ChangedCoins) {
    const touched = coins && new Set(coins.map((coin) => dexOf(coin) ?? ''));
    for (const { lanes } of users.values()) {
      let idle = 0;
      for (const [dex, lane] of lanes) {
        const isMeant = touched?.has(dex) || hears === 'all';
        if (isMeant || (holds(lane.reading()) && (!touched || hears === 'shared'))) {
          lane.noteChange(EVENT_SETTLE_MS);
        } else if (!touched) {
          idle += 1;
          lane.noteChange(EVENT_SETTLE_MS + idle * SPREAD_MS);
        }
      }
    }
    rounds.look();
  }

  /** What was read before may lack a change that nobody has announced. */
  function noteEventsBegun(user: string) {
    const now = time.now();
    for (const lane of users.get(user.toLowerCase())?.lanes.values() ?? []) {
      const sentAt = lane.outSince() ?? lane.reading().asked;
      if (sentAt < now) lane.noteChange(0);
    }
    rounds.look();
  }

  function listen() {
    const endings = [accountVersion.subscribe(noteEvent), onUserEventsBegun(noteEventsBegun)];
    return () => endings.forEach((end) => end());
  }

  /** What no event changes may be shown again for as long as it is fresh. */
  function freshMs(lane: KeptRead<T>, { isOver }: User<T>): number {
    if (hears !== 'none' || isOver || lane.reading().trouble) return 0;
    return clamp(lane.due().at - time.now(), 0, KEPT_LOOK_MS);
  }

  /** Once nobody follows them in this turn: a screen that learns of one more dex follows all anew. */
  function closeUnwanted(key: string, user: User<T>) {
    for (const [dex, lane] of user.lanes) {
      if ([...user.followers].some(({ dexes }) => dexes.has(dex))) continue;
      rounds.remove(lane);
      const keptMs = freshMs(lane, user);
      if (keptMs > 0) {
        time.timeout(() => closeUnwanted(key, user), keptMs);
        continue;
      }
      lane.end();
      user.lanes.delete(dex);
    }
    if (user.lanes.size > 0 || users.get(key) !== user) return;
    users.delete(key);
    if (users.size > 0) return;
    stopListening?.();
    stopListening = null;
  }

  return {
    follow(address, dexes, listener) {
      const key = address.toLowerCase();
      const user = users.get(key) ?? { lanes: new Map(), followers: new Set(), isOver: false };
      users.set(key, user);
      if (hears !== 'none') stopListening ??= listen();
      const follower = { dexes: new Set(dexes), tell: listener };
      user.followers.add(follower);
      for (const dex of follower.dexes) {
        const kept = user.lanes.get(dex);
        if (kept) rounds.add(kept);
        else user.lanes.set(dex, open(address, dex, user));
      }
      return () => {
        user.followers.delete(follower);
        queueMicrotask(() => closeUnwanted(key, user));
      };
    },
    peek: (user, dex) => laneOf(user, dex)?.reading() ?? NO_READING,
    held: (user) =>
      [...(users.get(user.toLowerCase())?.lanes ?? [])].flatMap(([dex, lane]) =>
        holds(lane.reading()) ? dex : [],
      ),
    isCurrent: (user, dex) => laneOf(user, dex)?.isCurrent() === true,
    outSince: (user, dex) => laneOf(user, dex)?.outSince() ?? null,
    ask(user, dexes, asOf = time.now()) {
      const wanted = dexes ?? users.get(user.toLowerCase())?.lanes.keys() ?? [];
      for (const dex of wanted) laneOf(user, dex)?.ask(asOf);
      rounds.look();
    },
    take: (user, dex, answer, asked) => laneOf(user, dex)?.take(answer, asked),
    retryFailed() {
      for (const { lanes } of users.values()) for (const lane of lanes.values()) lane.retryNow();
      rounds.look();
    },
    noteChange(user, dex) {
      laneOf(user, dex)?.noteChange(EVENT_SETTLE_MS);
      rounds.look();
    },
    look: rounds.look,
    forget() {
      for (const [key, user] of [...users]) {
        user.isOver = true;
        closeUnwanted(key, user);
      }
    },
    resume() {
      for (const { lanes } of users.values()) {
        for (const lane of lanes.values()) {
          if (holds(lane.reading())) lane.noteChange(0);
        }
      }
      rounds.look();
    },
  };
}
