import type { Leverage } from '@contract/venue';
import { createStore } from 'zustand/vanilla';
import type { LeverageChange } from '@/execution/leverage/updateLeverage';
import { venueTimeFor } from '@/execution/posting/venueClock';
import { UserError } from '@/i18n/userError';
import { hlCoin } from '@/lib/venueCoin';
import { clock } from '@/platform/clock';
import type { ReadableStore } from '@/venue/live';
import { noteConfirmedAssetLeverage } from '@/venue/userAccount';
import { changeSetting, type SettingOutcome } from './changeSetting';
import { watchDoubtfulSettings, type DoubtfulSettings } from './doubtfulSettings';

/** What the gate goes by. After a wait all of it may be different. */
export interface GateView {
  /** False in a preview build, which trades on paper: nothing is ever held there. */
  isLive: boolean;
  wallet: string | undefined;
  /** The market on screen. */
  symbol: string;
  /** Its leverage and margin mode, as the user sees them. */
  shown: Leverage;
  /** The venue has said what they are. */
  isShownKnown: boolean;
}

/** Taken at the tap on an order button, and tested until the order is signed. */
export interface SettingsGatePass {
  symbol: string;
  wallet: string | undefined;
  /** Counts the changes of the market's settings. */
  generation: number;
  /** The order does not depend on the market's setting, or the venue has just confirmed it. */
  settledKnown: boolean;
}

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

const NOTHING_SHOWN: GateView = {
  isLive: true,
  wallet: undefined,
  symbol: '',
  shown: { type: 'cross', value: 1 },
  isShownKnown: false,
};

export type SettingsGate = ReturnType<typeof createSettingsGate>;

/**
 * Keeps an order from opening under a leverage or a margin mode that its user has not seen: while a
 * change of them is on its way or in doubt, no order of that market is let through.
 */
export function createSettingsGate() {
  let view = NOTHING_SHOWN;
  const store = createStore<SettingHolds>(() => NO_HOLDS);
  const generations = new Map<string, number>();
  /** By wallet and market: until when (venue time) a lost change that did not show may still come. */
  const lateUntil = new Map<string, number>();
  let doubtful: DoubtfulSettings | null = null;

  const generationOf = (symbol: string) => generations.get(symbol) ?? 0;
  const isHeld = (symbol: string) => isMarketHeld(store.getState(), symbol);
  const isLoaded = () => isLoadedFor(store.getState(), view.wallet);

  /** Voids all passes of this market. */
  function mark(kind: 'pending' | 'unconfirmed', symbol: string, isOn: boolean) {
    generations.set(symbol, generationOf(symbol) + 1);
    const marked = new Set(store.getState()[kind]);
    if (isOn) marked.add(symbol);
    else marked.delete(symbol);
    store.setState({ [kind]: marked });
  }

  const choose = (symbol: string, setting: Leverage | undefined) =>
    store.setState(({ chosen }) => ({ chosen: { ...chosen, [symbol]: setting } }));

  const settingsGatePassFor = (symbol: string, settledKnown = false): SettingsGatePass => ({
    symbol,
    wallet: view.wallet,
    generation: generationOf(symbol),
    settledKnown,
  });

  /** Also for markets that are not on screen. */
  function settingsGateHolds({ symbol, wallet, generation, settledKnown }: SettingsGatePass) {
    if (!view.isLive) return true;
    const isShownOpen = isLoaded() && (settledKnown || view.isShownKnown);
    return (
      generation === generationOf(symbol) &&
      wallet === view.wallet &&
      !isHeld(symbol) &&
      (symbol !== view.symbol || isShownOpen)
    );
  }

  /** Why no order of this market is let through now. */
  function refusal(symbol: string): UserError {
    const isReady = !isHeld(symbol) && isLoaded() && (symbol !== view.symbol || view.isShownKnown);
    if (!isReady) return oneMoment();
    return new UserError(
      'terminal.settingsChangedToast',
      "This market's leverage/margin setting changed — review and tap again.",
    );
  }

  function lateFlipWatched(symbol: string): boolean {
    const key = lateKey(view.wallet, symbol);
    const until = lateUntil.get(key);
    if (until === undefined) return false;
    const venueNow = venueTimeFor(clock.now());
    if (venueNow === null || venueNow <= until) return true;
    lateUntil.delete(key);
    return false;
  }

  /** Holds all markets until the device's records of this wallet are read, and again after its end. */
  function signIn(wallet: string): () => void {
    store.setState(NO_HOLDS);
    const own = watchDoubtfulSettings(wallet, {
      isHeld,
      onDoubt: (symbol) => mark('unconfirmed', symbol, true),
      onSettled(symbol, watchUntil) {
        if (watchUntil !== null) lateUntil.set(lateKey(wallet, symbol), watchUntil);
        choose(symbol, undefined);
        mark('unconfirmed', symbol, false);
      },
      onRead: () => store.setState({ loadedFor: wallet.toLowerCase() }),
    });
    doubtful = own;
    return () => {
      own.end();
      doubtful = null;
      // A dialog may outlive the screen: what it still lets through must not pass here.
      store.setState(NO_HOLDS);
    };
  }

  /**
   * Shows the setting at once, and sends it. Refuses while the market is held. Null where there is
   * nothing to tell: on paper, or when somebody else is signed in by then.
   */
  async function change(
    symbol: string,
    attempted: Leverage,
    update: (change: LeverageChange) => Promise<unknown>,
  ): Promise<SettingOutcome | null> {
    const { isLive, wallet } = view;
    if (isLive && !(wallet && isLoaded() && settingsGateHolds(settingsGatePassFor(symbol)))) {
      throw oneMoment();
    }
    choose(symbol, attempted);
    if (!isLive || !wallet) return null;

    const own = doubtful;
    mark('pending', symbol, true);
    const outcome = await changeSetting({ user: wallet, symbol, attempted }, update);
    if (outcome.kind === 'set') noteConfirmedAssetLeverage(wallet, hlCoin(symbol), attempted);
    if (own !== doubtful) return null;
    // In doubt first: an order must not slip through between the two.
    if (outcome.kind === 'unconfirmed') own?.doubt(symbol, attempted, outcome.sentAt);
    else choose(symbol, undefined);
    mark('pending', symbol, false);
    return outcome;
  }

  return {
    store: store as ReadableStore<SettingHolds>,
    view: () => view,
    /** Has to follow every change of what is on screen, and of who is signed in. */
    show(next: GateView) {
      view = next;
    },
    signIn,
    settingsGatePassFor,
    settingsGateHolds,
    refusal,
    lateFlipWatched,
    change,
    /** Another screen may have left a change in doubt. Nothing else is held while this looks. */
    readRecords: () => doubtful?.readRecords(),
    /** The user does not want to wait for what holds the market on screen. */
    retry() {
      if (isLoaded()) doubtful?.kick(view.symbol);
      else doubtful?.readRecords();
    },
  };
}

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

export const oneMoment = () => new UserError('terminal.settingsSyncToast', 'One moment…');
