import { useEffect } from 'react';
import { useAuth } from '@/auth/authContext';
import { clearSure, sureInterval } from '@/core/timers/sureTimers';
import { useLiveIdentity } from '@/execution/session/useLiveIdentity';
import { appState } from '@/platform/appState';
import {
  bookPendingWithdrawal,
  drainPendingWithdrawalRecords,
  setWithdrawRecordLiveSubject,
} from './withdrawals';

const DRAIN_EVERY_MS = 60_000;

/**
 * Has every withdrawal booked that was carried out, whatever page is open: who sees the money gone
 * does not withdraw again to find out.
 */
export function useWithdrawRecordDrain(): void {
  const { walletAddress } = useAuth();
  const live = useLiveIdentity();

  useEffect(() => {
    setWithdrawRecordLiveSubject(() => live.current.wallet);
    return () => setWithdrawRecordLiveSubject(null);
  }, [live]);

  useEffect(() => {
    if (!walletAddress) return;
    const run = async () => {
      await bookPendingWithdrawal(walletAddress);
      await drainPendingWithdrawalRecords(walletAddress);
    };
    void run();
    const timer = sureInterval(() => void run(), DRAIN_EVERY_MS);
    const unsubscribe = appState.subscribe((isActive) => {
      if (isActive) void run();
    });
    return () => {
      clearSure(timer);
      unsubscribe();
    };
  }, [walletAddress]);
}
