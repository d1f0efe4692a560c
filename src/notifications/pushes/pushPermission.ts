import { pushService } from '@/platform/pushService';

/** "askable": the system may still put the question. */
export type PushPermissionState = 'granted' | 'askable' | 'blocked';

/** Null when the phone does not say. */
export async function pushPermissionState(): Promise<PushPermissionState | null> {
  try {
    const { isGranted, canAsk } = await pushService.permission();
    return isGranted ? 'granted' : canAsk ? 'askable' : 'blocked';
  } catch {
    return null;
  }
}

export async function requestPushPermission(): Promise<boolean> {
  try {
    return (await pushService.askPermission()).isGranted;
  } catch {
    return false;
  }
}

/** The token that was read last, for a moment at which the push service may not answer. */
let lastToken: string | null = null;

export const lastPushToken = (): string | null => lastToken;

/** This device's address at the push service; null without permission, and when it is not told. */
export async function peekPushToken(): Promise<string | null> {
  if ((await pushPermissionState()) !== 'granted') return null;
  return readToken();
}

/** The same, and makes sure that the phone knows the kinds of messages that will arrive. */
export async function getPushToken(): Promise<string | null> {
  if ((await pushPermissionState()) !== 'granted') return null;
  try {
    await pushService.createChannels();
  } catch {
    return null;
  }
  return readToken();
}

async function readToken(): Promise<string | null> {
  try {
    const token = await pushService.token();
    if (token) lastToken = token;
    return token || null;
  } catch {
    return null;
  }
}

export async function setAppIconBadge(count: number): Promise<void> {
  try {
    await pushService.setBadge(Math.max(0, Math.floor(count)));
  } catch {
    // Not every launcher has badges.
  }
}

/** For the end of a session: what one user was told is not for the next one to read. */
export async function clearShownPushes(): Promise<void> {
  await setAppIconBadge(0);
  try {
    await pushService.dismissAll();
  } catch {
    // Then its reader has to take it away.
  }
}
