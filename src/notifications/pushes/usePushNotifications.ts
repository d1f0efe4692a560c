import type { Href } from 'expo-router';
import { useEffect } from 'react';
import { invalidate } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { appState } from '@/platform/appState';
import { pushService } from '@/platform/pushService';
import type { ArrivedPush, PushTap } from '@/platform/pushService.types';
import { invalidateBalances } from '@/portfolio/balances/invalidateBalances';
import { isMoneyNotification } from '@/portfolio/balances/moneyNotifications';
import { openRoute } from '@/ui/frame/openRoute';
import { useNotificationReads } from '../inbox/notificationReads';
import { sendRead } from '../inbox/useMarkNotifications';
import { showHeadsUp } from './headsUp';
import { tapToFollow } from './pushTaps';

/** The first page has to stand before another one is put on top of it. */
const LAUNCH_MS = 400;

let isLaunchRead = false;

/** Follows the pushes that arrive and those that are tapped, for as long as somebody is signed in. */
export function usePushNotifications(): void {
  useEffect(() => {
    pushService.showWhen(() => !appState.isActive());
    void followLaunch();
    const endTaps = pushService.onTap((tap) => void follow(tap));
    const endArrivals = pushService.onArrival(receive);
    return () => {
      endTaps();
      endArrivals();
    };
  }, []);
}

/** Once for each start of the app: a second person to sign in did not tap it. */
async function followLaunch(): Promise<void> {
  if (isLaunchRead) return;
  isLaunchRead = true;
  const tap = await pushService.launchTap().catch(() => null);
  if (tap) await follow(tap, LAUNCH_MS);
}

async function follow(tap: PushTap, waitMs = 0): Promise<void> {
  const target = await tapToFollow(tap);
  if (!target) return;
  if (target.notificationId) void markTappedRead(target.notificationId);
  if (!target.link) return;
  if (waitMs > 0) await new Promise((resolve) => setTimeout(resolve, waitMs));
  openRoute(target.link as Href);
}

async function markTappedRead(id: string): Promise<void> {
  const { markRead, unmark } = useNotificationReads.getState();
  markRead(id);
  await sendRead({ id }).catch(() => unmark([id]));
  invalidate(queryKeys.notifications);
}

function receive(push: ArrivedPush): void {
  const { type } = push.data;
  invalidate(queryKeys.notifications);
  if (isMoneyNotification(type)) void invalidateBalances();
  if (type === 'market.price_alert') invalidate(queryKeys.priceAlerts);
  if (appState.isActive()) void showHeadsUp(push);
}
