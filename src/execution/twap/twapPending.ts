import { createStore } from 'zustand/vanilla';
import { MINUTE_MS } from '@/lib/durations';
import { hlCoin } from '@/lib/venueCoin';
import { clock } from '@/platform/clock';
import { keyValueStore } from '@/platform/keyValueStore';
import { formatHlSize } from '@/signing/actions/venueNumber';
import type { TwapState } from '@/venue/history/twap';
import {
  clearSentTwap,
  readSentTwaps,
  type SentTwap,
  type TwapTerms,
} from '../intents/twapRecords';
import { userLoads } from '../intents/userLoads';
import { EXPIRY_CLOCK_SKEW_MS, venueTimeFor } from '../posting/venueClock';

/** A TWAP whose answer was lost: until it is found or has expired, its market takes no other. */
export interface TwapPendingHold extends SentTwap {
  /**
   * It has expired unseen, and holds nothing back any more. It may run all the same: the phone was
   * offline, perhaps.
   */
  isLapsed?: true;
}

/** The venue may have stamped a TWAP this much before the tap, by the clocks' inaccuracy. */
const TWAP_PENDING_TIMESTAMP_SLACK_MS = 5000;

type Holds = ReadonlyMap<string, TwapPendingHold>;

/**
 * By user and market. Signing out ends none: the same person may come back before the lost request
 * is dead.
 */
const holds = createStore<Holds>(() => new Map());

/** TWAPs that are known to be another tap's: the same order twice in a row looks the same. */
const accountedFor = new Set<number>();

const keyOf = (wallet: string, symbol: string) => `${wallet.toLowerCase()}:${symbol}`;

export function twapPendingFor(wallet: string, symbol: string): TwapPendingHold | undefined {
  const hold = holds.getState().get(keyOf(wallet, symbol));
  return hold && !hold.isLapsed && !hasExpired(hold) ? hold : undefined;
}

export const subscribeTwapPending = (listener: () => void): (() => void) =>
  holds.subscribe(listener);

export const holdTwap = (hold: TwapPendingHold): void =>
  holds.setState((all) => new Map(all).set(keyOf(hold.wallet, hold.symbol), hold), true);

/** It is known what became of it. */
export async function releaseTwap(
  { wallet, symbol }: Pick<SentTwap, 'wallet' | 'symbol'>,
  device = keyValueStore,
): Promise<void> {
  const left = new Map(holds.getState());
  if (left.delete(keyOf(wallet, symbol))) holds.setState(left, true);
  await clearSentTwap({ wallet, symbol }, device);
}

const loads = userLoads(async (wallet, device) => {
  for (const twap of await readSentTwaps(wallet, device)) {
    // What this run knows of a market is newer than its record.
    if (!holds.getState().has(keyOf(wallet, twap.symbol))) holdTwap(twap);
  }
});

/** Loads what earlier runs of the app have left in doubt, once. Fails when the store does. */
export const hydrateTwapHolds = (wallet: string, device = keyValueStore): Promise<void> =>
  loads.once(wallet, device);

export const noteStartedTwap = (twapId: number): void => void accountedFor.add(twapId);

export function hasLapsedTwap(wallet: string, symbol: string): boolean {
  const hold = holds.getState().get(keyOf(wallet, symbol));
  return hold !== undefined && !twapPendingFor(wallet, symbol) && !isOver(hold);
}

/** It would have ended by now, had it run: it must not pass for the next one. */
function isOver({ expiresAfter, minutes }: TwapPendingHold): boolean {
  const now = clock.now();
  return (venueTimeFor(now) ?? now) > expiresAfter + minutes * MINUTE_MS;
}

/**
 * What became of the one that has lapsed, which is then forgotten. Undefined: it was never started.
 * @param known all TWAPs of the user, also those that have ended
 */
export function settleLapsedTwap(
  wallet: string,
  symbol: string,
  known: readonly TwapState[],
): TwapTerms | undefined {
  const hold = holds.getState().get(keyOf(wallet, symbol));
  const state = hold && known.find((one) => twapPendingMatches(hold, one));
  if (state) accountedFor.add(state.twapId);
  void releaseTwap({ wallet, symbol });
  return state && hold;
}

/**
 * Lifts the holds of this user's TWAPs that run, and answers them; and lets all lapse that have
 * expired.
 * @param running all that the venue lists of the user
 */
export function resolveTwapPending(
  wallet: string,
  running: readonly TwapState[],
): TwapPendingHold[] {
  const found: TwapPendingHold[] = [];
  const before = holds.getState();
  const left = new Map(before);
  for (const [key, hold] of before) {
    const state =
      key === keyOf(wallet, hold.symbol) && running.find((one) => twapPendingMatches(hold, one));
    if (state) {
      accountedFor.add(state.twapId);
      found.push(hold);
      left.delete(key);
      void clearSentTwap(hold);
    } else if (!hold.isLapsed && hasExpired(hold)) left.set(key, { ...hold, isLapsed: true });
  }
  if ([...before].some(([key, hold]) => left.get(key) !== hold)) holds.setState(left, true);
  return found;
}

const twapPendingMatches = (hold: TwapPendingHold, state: TwapState): boolean =>
  !accountedFor.has(state.twapId) &&
  state.coin === hlCoin(hold.symbol) &&
  state.side === (hold.side === 'long' ? 'B' : 'A') &&
  state.minutes === hold.minutes &&
  formatHlSize(state.sz, hold.szDecimals) === hold.size &&
  state.timestamp >= hold.tapAt - TWAP_PENDING_TIMESTAMP_SLACK_MS;

function hasExpired({ expiresAfter }: TwapPendingHold): boolean {
  const now = clock.now();
  const venueNow = venueTimeFor(now);
  return venueNow === null
    ? now > expiresAfter + 2 * EXPIRY_CLOCK_SKEW_MS
    : venueNow > expiresAfter + EXPIRY_CLOCK_SKEW_MS;
}
