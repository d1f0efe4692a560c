import type { Leverage } from '@contract/venue';
import { createStore } from 'zustand/vanilla';
import type { LeverageChange } from '@/execution/leverage/updateLeverage';
import { venueTimeFor } from '@/execution/posting/venueClock';
import { hlCoin } from '@/lib/venueCoin';
import { clock } from '@/platform/clock';
import type { ReadableStore } from '@/venue/live';
import { noteConfirmedAssetLeverage } from '@/venue/userAccount';
import { changeSetting, type SettingOutcome } from './changeSetting';
import { watchDoubtfulSettings, type DoubtfulSettings } from './doubtfulSettings';

export interface SettingHolds {
  /** Markets with a change on its way to the venue. */
  pending: ReadonlySet<string>;
  /** Markets with a change that may or may not have been applied. */
  unconfirmed: ReadonlySet<string>;
  /** The wallet, in lower case, whose records on this device were read. Until then all is held. */
  loadedFor: string | null;
  /** What the user has chosen and the venue has not confirmed, by market. */
  chosen: Readonly<Record<string, Leverage | undefined>>;
}

const NO_HOLDS: SettingHolds = {
  pending: new Set(),
  unconfirmed: new Set(),
  loadedFor: null,
  chosen: {},
};

export type WalletSettings = ReturnType<typeof createWalletSettings>;

/**
 * The changes of leverage and margin mode that a wallet has under way or in doubt. Every screen goes
 * by the same: an order must wait whichever of them made the change, and also when that one has gone.
 */
export function createWalletSettings() {
  const store = createStore<SettingHolds>(() => NO_HOLDS);
  const generations = new Map<string, number>();
  /** By wallet and market: until when (venue time) a lost change that did not show may still come. */
  const lateUntil = new Map<string, number>();
  let owner = '';
  let doubtful: DoubtfulSettings | null = null;

  const generationOf = (symbol: string) => generations.get(symbol) ?? 0;
  const isHeld = (symbol: string) => isMarketHeld(store.getState(), symbol);

  function mark(kind: 'pending' | 'unconfirmed', symbol: string, isOn: boolean) {
    generations.set(symbol, generationOf(symbol) + 1);
    const marked = new Set(store.getState()[kind]);
    if (isOn) marked.add(symbol);
    else marked.delete(symbol);
    store.setState({ [kind]: marked });
  }

  const choose = (symbol: string, setting: Leverage | undefined) =>
    store.setState(({ chosen }) => ({ chosen: { ...chosen, [symbol]: setting } }));

  function signOut() {
    doubtful?.end();
    doubtful = null;
    owner = '';
    // A dialog may outlive the screen: what it still lets through must not pass here.
    store.setState(NO_HOLDS);
  }

  /** Holds all markets until the device's records of this wallet are read. Once for each wallet. */
  function signIn(wallet: string) {
    if (owner === wallet.toLowerCase()) return;
    signOut();
    owner = wallet.toLowerCase();
    doubtful = watchDoubtfulSettings(wallet, {
      isHeld,
      onDoubt: (symbol) => mark('unconfirmed', symbol, true),
      onSettled(symbol, watchUntil) {
        if (watchUntil !== null) lateUntil.set(lateKey(wallet, symbol), watchUntil);
        choose(symbol, undefined);
        mark('unconfirmed', symbol, false);
      },
      onRead: () => store.setState({ loadedFor: wallet.toLowerCase() }),
    });
  }

  /** Shows the setting at once, and sends it. Null when somebody else is signed in by the answer. */
  async function change(
    user: string,
    symbol: string,
    attempted: Leverage,
    update: (change: LeverageChange) => Promise<unknown>,
  ): Promise<SettingOutcome | null> {
    const own = doubtful;
    choose(symbol, attempted);
    mark('pending', symbol, true);
    const outcome = await changeSetting({ user, symbol, attempted }, update);
    if (outcome.kind === 'set') noteConfirmedAssetLeverage(user, hlCoin(symbol), attempted);
    if (own !== doubtful) return null;
    // In doubt first: an order must not slip through between the two.
    if (outcome.kind === 'unconfirmed') own?.doubt(symbol, attempted, outcome.sentAt);
    else choose(symbol, undefined);
    mark('pending', symbol, false);
    return outcome;
  }

  /** A lost change was not applied yet when the market was set free, and may still be. */
  function lateFlipWatched(wallet: string | undefined, symbol: string): boolean {
    const key = lateKey(wallet, symbol);
    const until = lateUntil.get(key);
    if (until === undefined) return false;
    const venueNow = venueTimeFor(clock.now());
    if (venueNow === null || venueNow <= until) return true;
    lateUntil.delete(key);
    return false;
  }

  return {
    store: store as ReadableStore<SettingHolds>,
    /** Counts the changes of the market's settings, and what was found out about them. */
    generationOf,
    isHeld,
    lateFlipWatched,
    choose,
    change,
    signIn,
    signOut,
    /** An earlier run may have left a change in doubt. Nothing else is held while this looks. */
    readRecords: () => doubtful?.readRecords(),
    /** Asks the venue about this market now. */
    kick: (symbol: string) => doubtful?.kick(symbol),
  };
}

/** Of whoever is signed in. */
export const walletSettings = createWalletSettings();

export const isMarketHeld = (
  { pending, unconfirmed }: Pick<SettingHolds, 'pending' | 'unconfirmed'>,
  symbol: string,
): boolean => pending.has(symbol) || unconfirmed.has(symbol);

export const isLoadedFor = (
  { loadedFor }: Pick<SettingHolds, 'loadedFor'>,
  wallet: string | undefined,
): boolean => wallet !== undefined && loadedFor === wallet.toLowerCase();

const lateKey = (wallet: string | undefined, symbol: string) =>
  `${wallet?.toLowerCase()}:${symbol}`;
