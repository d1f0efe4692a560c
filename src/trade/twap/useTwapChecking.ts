import { useEffect, useEffectEvent, useSyncExternalStore } from 'react';
import { useAuth } from '@/auth/authContext';
import { clearSure, sureInterval } from '@/core/timers/sureTimers';
import {
  hydrateTwapHolds,
  resolveTwapPending,
  subscribeTwapPending,
  twapPendingFor,
} from '@/execution/twap/twapPending';
import { twapFeedsOf } from './feeds/useTwapFeeds';

/** A lost one ends by the clock, too. */
const LOOK_EVERY_MS = 1000;

/**
 * True while it is not known whether the last TWAP of this market runs. Needs somebody who follows
 * the running ones.
 * @param onFound it runs: nothing may invite to start it again
 */
export function useTwapChecking(symbol: string, onFound: () => void): boolean {
  const { mode, walletAddress } = useAuth();
  const wallet = (mode === 'privy' && walletAddress) || undefined;
  const { lanes } = twapFeedsOf(wallet);
  const isChecking = useSyncExternalStore(
    subscribeTwapPending,
    () => wallet !== undefined && twapPendingFor(wallet, symbol) !== undefined,
  );

  useEffect(() => {
    // Where the device fails now, the tap that needs it says so.
    if (wallet) hydrateTwapHolds(wallet).catch(() => {});
  }, [wallet]);
  const look = useEffectEvent(() => {
    if (!wallet) return;
    const running = [...lanes.getState().values()].flatMap((lane) => lane.running);
    const found = resolveTwapPending(wallet, running);
    if (found.some((twap) => twap.symbol === symbol)) onFound();
  });
  useEffect(() => lanes.subscribe(() => look()), [lanes]);
  useEffect(() => {
    if (!isChecking) return undefined;
    // The venue may have shown it before its answer was given up.
    look();
    const timer = sureInterval(() => look(), LOOK_EVERY_MS);
    return () => clearSure(timer);
  }, [isChecking]);
  return isChecking;
}
