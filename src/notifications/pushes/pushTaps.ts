import type { NotificationData } from '@contract/backend';
import { keyValueStore } from '@/platform/keyValueStore';
import type { PushTap } from '@/platform/pushService.types';
import { deeplinkOf, targetOf, withdrawalLinkOf } from '../inbox/notificationTargets';

const LAST_TAP_KEY = 'vorlo.lastPushTap.v1';

interface FollowedTap {
  link: string | null;
  notificationId: string | null;
}

/** The platform may hand over one tap twice: as what started the app, and to its listener. */
const followed = new Set<string>();

/** Where a tapped push leads; null when it leads nowhere or was followed before. */
export async function tapToFollow(tap: PushTap): Promise<FollowedTap | null> {
  const link = linkOfPush(tap.data);
  const { notificationId: id } = tap.data;
  const notificationId = (typeof id === 'string' && id.trim()) || null;
  if (!link && !notificationId) return null;
  const key = tapKey(tap, link);
  if (key === null) return { link, notificationId };
  // Before any wait: the second handing-over may be on its way.
  if (followed.has(key)) return null;
  followed.add(key);
  return (await wasFollowedEarlier(key)) ? null : { link, notificationId };
}

/** A phone hands the last tap over again whenever the app's code starts anew. */
async function wasFollowedEarlier(key: string): Promise<boolean> {
  try {
    if ((await keyValueStore.get(LAST_TAP_KEY)) === key) return true;
    await keyValueStore.set(LAST_TAP_KEY, key);
  } catch {
    // Better one page too many than a tap that does nothing.
  }
  return false;
}

export function tapKey({ id, action, date }: PushTap, link: string | null): string | null {
  if (id) return `${id}:${action}`;
  return link && Number.isFinite(date) ? `content:${link}|${date}:${action}` : null;
}

export const linkOfPush = (data: NotificationData): string | null =>
  withdrawalLinkOf(data.type, data) ?? deeplinkOf(data) ?? alertedMarket(data);

/** Whoever taps a price alert wants to see its market, also where the backend names no page. */
const alertedMarket = (data: NotificationData): string | null =>
  data.type === 'market.price_alert' ? targetOf({ type: data.type, data }) : null;
