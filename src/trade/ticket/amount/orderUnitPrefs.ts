import { create } from 'zustand';
import { keepPreference, readPreference } from '@/core/preferences';
import { parsedJson } from '@/lib/parsedJson';
import { isRecord } from '@/lib/record';
import type { SizingUnit } from '../intent';

export const ORDER_UNIT_PREFS_KEY = 'vorlo.orderUnit.v1';

/** How the user enters amounts, in every ticket. */
export interface OrderUnitPrefs {
  unit: 'usdc' | 'coin';
  /** Whether an amount in USDC is the order's value or its margin. */
  sizeMode: SizeMode;
}

export type SizeMode = 'orderSize' | 'initialMargin';

export const DEFAULT_ORDER_UNIT_PREFS: OrderUnitPrefs = { unit: 'usdc', sizeMode: 'orderSize' };

export const SIZE_MODE_LABEL_KEY = {
  orderSize: 'qel:orderForm.unitPrefOrderSize',
  initialMargin: 'qel:orderForm.unitPrefInitialMargin',
} as const;

interface OrderUnitStore extends OrderUnitPrefs {
  setUnitPref: (unit: OrderUnitPrefs['unit'], sizeMode: SizeMode) => void;
}

export const useOrderUnitPrefs = create<OrderUnitStore>((set, get) => ({
  ...DEFAULT_ORDER_UNIT_PREFS,
  setUnitPref(unit, sizeMode) {
    const now = get();
    if (unit === now.unit && sizeMode === now.sizeMode) return;
    keepPreference(ORDER_UNIT_PREFS_KEY, JSON.stringify({ unit, sizeMode }));
    set({ unit, sizeMode });
  },
}));

/** A step of the start. Never fails. */
export async function hydrateOrderUnitPrefs(): Promise<void> {
  const prefs = parseOrderUnitPrefs(await readPreference(ORDER_UNIT_PREFS_KEY));
  if (prefs) useOrderUnitPrefs.setState(prefs);
}

/** One unreadable field falls back alone. */
export function parseOrderUnitPrefs(text: string | null): OrderUnitPrefs | null {
  const stored = parsedJson(text);
  if (!isRecord(stored)) return null;
  return {
    unit: stored.unit === 'coin' ? 'coin' : 'usdc',
    sizeMode: stored.sizeMode === 'initialMargin' ? 'initialMargin' : 'orderSize',
  };
}

export const useOrderSizingUnit = (): SizingUnit =>
  useOrderUnitPrefs(({ unit, sizeMode }) => sizingUnitFor(unit, sizeMode));

export function sizingUnitFor(unit: OrderUnitPrefs['unit'], sizeMode: SizeMode): SizingUnit {
  if (unit === 'coin') return 'coin';
  return sizeMode === 'initialMargin' ? 'margin' : 'usdc';
}
