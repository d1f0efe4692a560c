import { createStore } from 'zustand/vanilla';
import { hlCoin } from '@/lib/venueCoin';
import { clock } from '@/platform/clock';
import { formatHlSize } from '@/signing/actions/venueNumber';
import type { TwapState } from '@/venue/history/twap';
import { EXPIRY_CLOCK_SKEW_MS, venueTimeFor } from '../posting/venueClock';

/** What was signed for a TWAP. */
export interface TwapTerms {
  symbol: string;
  side: 'long' | 'short';
  /** In coins, as it is signed. */
  size: string;
  szDecimals: number;
  minutes: number;
}

/** A TWAP whose answer was lost: until it is found or has expired, its market takes no other. */
export interface TwapPendingHold extends TwapTerms {
  wallet: string;
  /** On the venue's clock, as far as that is known. */
  tapAt: number;
  /** On the venue's clock: after it the venue takes the request no more. */
  expiresAfter: number;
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

export const noteStartedTwap = (twapId: number): void => void accountedFor.add(twapId);

export const hasLapsedTwap = (wallet: string, symbol: string): boolean =>
  holds.getState().has(keyOf(wallet, symbol)) && !twapPendingFor(wallet, symbol);

/**
 * What became of the one that has lapsed, which is then forgotten. Undefined: it was never started.
 * @param known all TWAPs of the user, also those that have ended
 */
export function settleLapsedTwap(
  wallet: string,
  symbol: string,
  known: readonly TwapState[],
): TwapTerms | undefined {
  const left = new Map(holds.getState());
  const key = keyOf(wallet, symbol);
  const hold = left.get(key);
  const state = hold && known.find((one) => twapPendingMatches(hold, one));
  if (state) accountedFor.add(state.twapId);
  left.delete(key);
  holds.setState(left, true);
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
