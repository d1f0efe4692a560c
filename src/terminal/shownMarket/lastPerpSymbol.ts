import { create } from 'zustand';
import { keepPreference, readPreference } from '@/core/preferences';
import { parsedJson } from '@/lib/parsedJson';
import { isRecord } from '@/lib/record';

export const LAST_PERP_SYMBOL_KEY = 'vorlo.tradeLastPerp.v1';
const MAX_LENGTH = 64;

interface LastPerpSymbol {
  symbol: string | null;
  /** The device was asked for it, whatever came of that. */
  read: boolean;
}

export const useLastPerpSymbolStore = create<LastPerpSymbol>(() => ({ symbol: null, read: false }));

/** The user has chosen a market since the start: what the device holds is older. */
let isRemembered = false;

/** A step of the start. Never fails. */
export async function hydrateLastPerpSymbol(): Promise<void> {
  const stored = await readPreference(LAST_PERP_SYMBOL_KEY);
  const symbol = parseLastPerpSymbol(stored);
  const isWanted = symbol !== null && !isRemembered;
  useLastPerpSymbolStore.setState({ read: true, ...(isWanted && { symbol }) });
}

export function parseLastPerpSymbol(text: string | null): string | null {
  const stored = parsedJson(text);
  const symbol = isRecord(stored) ? stored.symbol : null;
  return isUsable(symbol) ? symbol : null;
}

export const readLastPerpSymbol = (): string | null => useLastPerpSymbolStore.getState().symbol;

export function rememberLastPerpSymbol(symbol: string): void {
  if (!isUsable(symbol)) return;
  isRemembered = true;
  if (symbol === readLastPerpSymbol()) return;
  useLastPerpSymbolStore.setState({ symbol });
  keepPreference(LAST_PERP_SYMBOL_KEY, JSON.stringify({ symbol }));
}

const isUsable = (symbol: unknown): symbol is string =>
  typeof symbol === 'string' &&
  symbol !== '' &&
  symbol.length <= MAX_LENGTH &&
  symbol.trim() === symbol;
