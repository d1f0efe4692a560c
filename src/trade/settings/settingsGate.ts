import type { Leverage } from '@contract/venue';
import type { LeverageChange } from '@/execution/leverage/updateLeverage';
import { UserError } from '@/i18n/userError';
import type { SettingOutcome } from './changeSetting';
import { isLoadedFor, walletSettings, type WalletSettings } from './walletSettings';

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
 * change of them is on its way or in doubt, no order of that market is let through. Each screen that
 * places orders has a gate of its own; what holds them belongs to the wallet.
 */
export function createSettingsGate(settings: WalletSettings = walletSettings) {
  let view = NOTHING_SHOWN;

  const isLoaded = () => isLoadedFor(settings.store.getState(), view.wallet);

  const settingsGatePassFor = (symbol: string, settledKnown = false): SettingsGatePass => ({
    symbol,
    wallet: view.wallet,
    generation: settings.generationOf(symbol),
    settledKnown,
  });

  /** Also for markets that are not on screen. */
  function settingsGateHolds({ symbol, wallet, generation, settledKnown }: SettingsGatePass) {
    if (!view.isLive) return true;
    return (
      isLoaded() &&
      generation === settings.generationOf(symbol) &&
      wallet === view.wallet &&
      !settings.isHeld(symbol) &&
      (symbol !== view.symbol || settledKnown || view.isShownKnown)
    );
  }

  /** Why no order of this market is let through now. */
  function refusal(symbol: string): UserError {
    const isReady =
      !settings.isHeld(symbol) && isLoaded() && (symbol !== view.symbol || view.isShownKnown);
    if (!isReady) return oneMoment();
    return new UserError(
      'terminal.settingsChangedToast',
      "This market's leverage/margin setting changed — review and tap again.",
    );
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
    if (!isLive) {
      settings.choose(symbol, attempted);
      return null;
    }
    if (!wallet || !settingsGateHolds(settingsGatePassFor(symbol))) throw oneMoment();
    return settings.change(wallet, symbol, attempted, update);
  }

  return {
    view: () => view,
    /** Has to follow every change of what is on screen, and of who is signed in. */
    show(next: GateView) {
      view = next;
    },
    settingsGatePassFor,
    settingsGateHolds,
    refusal,
    lateFlipWatched: (symbol: string) => settings.lateFlipWatched(view.wallet, symbol),
    change,
    /** The user does not want to wait for what holds the market on screen. */
    retry() {
      if (isLoaded()) settings.kick(view.symbol);
      else settings.readRecords();
    },
  };
}

export const oneMoment = () => new UserError('terminal.settingsSyncToast', 'One moment…');
