import { create } from 'zustand';
import { keyValueStore } from '@/platform/keyValueStore';
import { pushService } from '@/platform/pushService';
import { pushPermissionState } from './pushPermission';

/** Whoever was asked once is never asked again on this device. */
export const ASK_KEYS = {
  deposit: 'vorlo.pushAsk.deposit.v1',
  order: 'vorlo.pushAsk.order.v1',
} as const;

/** False: the user wants no pushes. Null: nobody has asked them yet, or nobody knows. */
export const usePushAllowed = create<{ isAllowed: boolean | null }>(() => ({ isAllowed: null }));

export async function refreshPushAllowed(): Promise<void> {
  const state = pushService.isDevice ? await pushPermissionState() : null;
  if (state === null) return;
  // Android says "denied" also before anybody was asked.
  const isRefused = state === 'blocked' || (state === 'askable' && (await wasEverAsked()));
  usePushAllowed.setState({ isAllowed: state === 'granted' || (isRefused ? false : null) });
}

async function wasEverAsked(): Promise<boolean> {
  try {
    const records = await Promise.all(Object.values(ASK_KEYS).map(keyValueStore.get));
    return records.some((record) => record !== null);
  } catch {
    return false;
  }
}
