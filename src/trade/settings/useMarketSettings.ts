import type { Leverage } from '@contract/venue';
import { useEffect, useLayoutEffect, useState } from 'react';
import { useStore } from 'zustand';
import { useAuth } from '@/auth/authContext';
import type { ShownMarketFacts } from '@/markets/useShownMarket';
import { useHlAssetLeverage } from '@/venue/account/useHlAssetLeverage';
import { useScreenFocusChange } from '@/venue/screen/useScreenFocusChange';
import { createSettingsGate, type SettingsGate } from './settingsGate';
import { isLoadedFor, isMarketHeld, walletSettings } from './walletSettings';

/** Before the venue has said what is in force, and in a preview build. */
export const FIRST_SETTING: Leverage = { type: 'cross', value: 5 };

export interface MarketSettings {
  gate: SettingsGate;
  /** What the user sees, and orders are sized with. */
  shown: Leverage;
  isKnown: boolean;
  /** A change is under way or in doubt, or nobody knows yet whether one is: orders wait. */
  isHeld: boolean;
  /** Waiting cannot be cut short: a change is on its way. */
  isPending: boolean;
}

/** Leverage and margin mode of the market on screen, and the gate that orders pass. */
export function useMarketSettings({
  symbol,
  coin,
  maxLeverage = Infinity,
}: Pick<ShownMarketFacts, 'symbol' | 'coin' | 'maxLeverage'>): MarketSettings {
  const { mode, walletAddress: wallet } = useAuth();
  const isLive = mode === 'privy';
  const atVenue = useHlAssetLeverage(isLive ? wallet : null, coin);
  const [gate] = useState(() => createSettingsGate());
  const holds = useStore(walletSettings.store);

  const { type, value } = holds.chosen[symbol] ?? atVenue.value ?? FIRST_SETTING;
  const shown = { type, value: Math.max(1, Math.min(value, maxLeverage)) };
  const isKnown = !isLive || atVenue.settled;

  useLayoutEffect(() => gate.show({ isLive, wallet, symbol, shown, isShownKnown: isKnown }));
  useEffect(() => {
    if (isLive && wallet) walletSettings.signIn(wallet);
  }, [isLive, wallet]);
  useScreenFocusChange((isFocused) => {
    if (isFocused) walletSettings.readRecords();
  });

  return {
    gate,
    shown,
    isKnown,
    isHeld: isLive && (isMarketHeld(holds, symbol) || !isLoadedFor(holds, wallet)),
    isPending: holds.pending.has(symbol),
  };
}
