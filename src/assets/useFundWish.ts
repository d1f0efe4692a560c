import { router } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { sureTimeout } from '@/core/timers/sureTimers';
import { PUSH_GUARD_MS } from '@/ui/frame/pushGuarded';
import { useRouteParams } from '@/ui/frame/useRouteParams';

/**
 * For whoever was sent to this tab to add funds ("/qassets?action=fund"). A wish that has been
 * served leaves the address: else the next one would change nothing there, and a reload would
 * repeat it.
 */
export function useFundWish(addFunds: () => void): void {
  const isWanted = useRouteParams().action === 'fund';
  const serve = useEffectEvent(() => addFunds());
  useEffect(() => {
    if (!isWanted) return;
    router.setParams({ action: undefined });
    // The sheet may lead straight to a page, and this one has only just been opened.
    sureTimeout(() => serve(), PUSH_GUARD_MS);
  }, [isWanted]);
}
