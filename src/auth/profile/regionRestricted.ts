import { create } from 'zustand';
import { isRecord } from '@/lib/record';

/** The region flag of the signed-in account; order and deposit actions ask it. */
export const useRegionStore = create<{ restricted: boolean }>(() => ({ restricted: false }));

/** From the backend's record of the user. */
export const regionRestrictedOf = (me: unknown): boolean =>
  isRecord(me) && me.regionRestricted === true;

export function publishRegionRestricted(restricted: boolean): void {
  if (useRegionStore.getState().restricted !== restricted) useRegionStore.setState({ restricted });
}

export const resetRegionRestricted = (): void => publishRegionRestricted(false);

export const useRegionRestricted = (): boolean => useRegionStore((state) => state.restricted);
