import { create } from 'zustand';
import { keepPreference, readPreference } from '@/core/preferences';
import { parsedJson } from '@/lib/parsedJson';
import { isRecord } from '@/lib/record';

export const QUICK_ORDER_PREFS_KEY = 'vorlo.quickOrderType.v1';

export type QuickOrderType = 'Market' | 'Limit';

export const DEFAULT_QUICK_ORDER_TYPE: QuickOrderType = 'Market';

interface QuickOrderPrefs {
  /** Chosen last in the quick order sheet. */
  type: QuickOrderType;
  setType: (type: QuickOrderType) => void;
}

export const useQuickOrderPrefs = create<QuickOrderPrefs>((set, get) => ({
  type: DEFAULT_QUICK_ORDER_TYPE,
  setType(type) {
    if (type === get().type) return;
    keepPreference(QUICK_ORDER_PREFS_KEY, JSON.stringify({ type }));
    set({ type });
  },
}));

/** A step of the start. Never fails. */
export async function hydrateQuickOrderPrefs(): Promise<void> {
  const type = parseQuickOrderPrefs(await readPreference(QUICK_ORDER_PREFS_KEY));
  if (type) useQuickOrderPrefs.setState({ type });
}

export function parseQuickOrderPrefs(text: string | null): QuickOrderType | null {
  const stored = parsedJson(text);
  if (!isRecord(stored)) return null;
  const { type } = stored;
  return type === 'Limit' || type === 'Market' ? type : null;
}
