/*
 * Follows one user's account at a venue and reports it as short texts under names. Each update of
 * the account or of its open orders rebuilds all the texts. Nothing is reported while reads are
 * awaited; then the whole is handed over once, and after that only what differs from the time
 * before. Requests are counted by type on their way out and reported each minute.
 */
import { fmtNum, fmtSignedUsd, fmtUsd } from '@/lib/numberFormat';
import { unifiedLaneKey } from '@/venue/account/accountReaders';
import type { VenueConnection } from '@/venue/connection/createConnection';
import { createUserAccount } from '@/venue/createUserAccount';
import type { UserFill } from '@/venue/history/fills';
import type { ReadCause } from '@/venue/reads/keptRead';
import { connectVenue } from './venueConnection';

/** What is known of the account, each fact under its name. */
export type AccountFacts = ReadonlyMap<string, string>;

interface AccountWatchEvents {
  /** Everything has been answered since the start, or since the last `readAll`. */
  onWhole(facts: AccountFacts): void;
  /** One fact is different, new or gone. */
  onChange(name: string, now: string | undefined, before: string | undefined, cause: string): void;
  /**
   * Called once for each fill, also when several arrive together.
   */
  onFill(fill: UserFill): void;
  /** At the end of each minute: what was read in it, and what the venue has counted for it. */
  onMinute(reads: ReadonlyMap<string, number>, weight: number): void;
}

export interface AccountWatch {
  readAll(): void;
  lastFills(count: number): Promise<UserFill[]>;
  end(): void;
}

/** Follows a user's account with the same objects that stand behind the screens. */
export function watchAccount(
  origin: string,
  user: string,
  dexes: readonly string[],
  { onWhole, onChange, onFill, onMinute }: AccountWatchEvents,
): AccountWatch {
  // Names of the reads still unanswered. Only `awaitAll` fills it, and always together with a
  // whole being owed.
  const awaited = new Set<string>();
  const awaitAll = () => ['', ...dexes, 'spot', 'orders'].forEach((what) => awaited.add(what));
  let cause: ReadCause = 'start';
  let facts: AccountFacts = new Map();

  const venue = connectVenue(origin);
  let reads = new Map<string, number>();
  const connection: VenueConnection = {
    ...venue,
    postInfoBounded(url, request, options) {
      // Counted before it is sent, so a request that fails counts as well.
      reads.set(request.type, (reads.get(request.type) ?? 0) + 1);
      return venue.postInfoBounded(url, request, options);
    },
  };
  const account = createUserAccount({
    connection,
    // Only the latest cause is kept: a change is reported under the read that was answered last.
    onRead(what, why) {
      awaited.delete(what);
      cause = why;
    },
  });
  const orders = account.liveOpenOrders({ user, dexes });
  const scope = { wallet: user, laneKey: unifiedLaneKey(dexes) };

  function look() {
    const before = facts;
    // Replaced even when nothing is reported below. What changes while reads are awaited therefore
    // shows up in the next whole, not as single changes.
    facts = factsOf();
    // While the kind of account cannot be read, the balances are not asked for.
    if (account.accountModeSnapshot(user).stale) awaited.delete('spot');
    if (awaited.size > 0) return;
    if (isWholeOwed) {
      isWholeOwed = false;
      onWhole(facts);
      return;
    }
    // Names from both sides, or facts that are gone would be missed: an order that was filled has
    // a text before and undefined now, a new one the reverse.
    for (const name of new Set([...before.keys(), ...facts.keys()])) {
      const [now, then] = [facts.get(name), before.get(name)];
      if (now !== then) onChange(name, now, then, cause);
    }
  }

  // Compared as text later on, so a move too small to alter the formatted figure is no change.
  function factsOf(): AccountFacts {
    const { balances, lanes, account: snapshot } = account.readers.peek(scope);
    const open = orders.state.getState();
    const positions = Object.values(lanes).flatMap((lane) => lane.positions ?? []);
    return new Map([
      ['account', balances.model],
      ['figures', balances.stale ? 'old' : 'current'],
      ['available', fmtUsd(balances.available ?? undefined)],
      ['equity', fmtUsd(balances.equity ?? undefined)],
      ...(snapshot?.spotRows ?? []).map(({ coin, totalText, holdText }): Fact => [
        `spot ${coin}`,
        `${totalText}, on hold ${holdText}`,
      ]),
      ...positions.map((position): Fact => [
        `position ${position.coin}`,
        `${fmtNum(position.szi, 8)} at ${fmtNum(position.entryPx, 6)}, ${position.leverage}x ${position.isolated ? 'isolated' : 'cross'}, profit ${fmtSignedUsd(position.unrealizedPnl)}`,
      ]),
      ['orders', open.stale ? 'old' : 'current'],
      ...[...open.basicRows, ...open.triggers].map((order): Fact => [
        `order ${order.oid}`,
        `${order.isBuy ? 'buy' : 'sell'} ${order.sz} ${order.coin} at ${order.limitPx}, ${order.orderType}`,
      ]),
    ]);
  }

  awaitAll();
  // Has to be set before the subscriptions below, since `look` reads it and would throw if called
  // earlier.
  let isWholeOwed = true;
  const minutes = setInterval(() => {
    onMinute(reads, venue.venueLedgerWeight());
    // A new map rather than a cleared one: the receiver may keep the old one, and the counting
    // above picks up the new.
    reads = new Map();
  }, 60_000);
  // Building this list starts everything, and each entry is what stops it again. `look` is
  // subscribed before the orders start, so their first answer is not missed.
  const endings = [
    () => clearInterval(minutes),
    account.subscribeNewFills(user, {
      onFills: (fills) => fills.forEach(onFill),
      onMissed() {},
    }),
    orders.state.subscribe(look),
    orders.start(),
    account.readers.follow(scope, look),
  ];

  return {
    readAll() {
      // Both marks come before the reads, or an answer given at once would be reported as a change
      // instead of as part of the whole.
      awaitAll();
      isWholeOwed = true;
      account.readers.retry(scope);
      orders.state.getState().refetch();
    },
    // Fetches the history first and cuts it afterwards; a shorter history gives fewer fills than
    // asked for.
    lastFills: async (count) => (await account.fetchUserFillsHistory(user)).slice(0, count),
    end: () => endings.forEach((end) => end()),
  };
}

/**
 * Named as the return type of the callbacks above, which would otherwise be taken to give
 * `string[]`, and that does not fit the entries of a Map.
 */
type Fact = [name: string, value: string];
