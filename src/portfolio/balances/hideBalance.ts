/*
 * Holds one choice, whether balances are masked, in memory and on the device. `setHidden` changes
 * the store and then writes the new value; `hydrateHideBalance` brings the stored value in at the
 * start. The two can overlap, because the read is asynchronous, and `isChosen` decides which of
 * them wins.
 */
import { create } from 'zustand';
import { keepPreference, readPreference } from '@/core/preferences';
import { parsedJson } from '@/lib/parsedJson';
import { isRecord } from '@/lib/record';

export const HIDE_BALANCE_KEY = 'vorlo.hideBalance.v1';
export const HIDE_BALANCE_DEFAULT = false;

type SetHidden = (next: boolean | ((hidden: boolean) => boolean)) => void;

interface HideBalance {
  hidden: boolean;
  setHidden: SetHidden;
}

/** The user has chosen since the start: what the device holds is older. */
let isChosen = false;

export const useHideBalanceStore = create<HideBalance>((set, get) => ({
  hidden: HIDE_BALANCE_DEFAULT,
  setHidden(next) {
    // Set before the comparison, so that choosing the value already shown still counts as a
    // choice.
    isChosen = true;
    const hidden = typeof next === 'function' ? next(get().hidden) : next;
    if (hidden === get().hidden) return;
    set({ hidden });
    persist(hidden);
  },
}));

/** Whether figures of what the user owns are masked. */
export function useHideBalance(): [hidden: boolean, setHidden: SetHidden] {
  const { hidden, setHidden } = useHideBalanceStore();
  return [hidden, setHidden];
}

/** A step of the start. Never fails. */
export async function hydrateHideBalance(): Promise<void> {
  const stored = parseHideBalance(await readPreference(HIDE_BALANCE_KEY));
  const { hidden } = useHideBalanceStore.getState();
  if (stored === null || stored === hidden) return;
  // With true stored and false chosen during the read, `setHidden` saw no change from the default
  // and wrote nothing, so false is written here.
  if (isChosen) persist(hidden);
  else useHideBalanceStore.setState({ hidden: stored });
}

export function parseHideBalance(text: string | null): boolean | null {
  const stored = parsedJson(text);
  return isRecord(stored) && typeof stored.hidden === 'boolean' ? stored.hidden : null;
}

function persist(hidden: boolean): void {
  keepPreference(HIDE_BALANCE_KEY, JSON.stringify({ hidden }));
}
