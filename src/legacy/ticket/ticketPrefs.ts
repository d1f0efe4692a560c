import { keepPreference, readPreference } from '@/core/preferences';
import { parsedJson } from '@/lib/parsedJson';
import { isRecord } from '@/lib/record';

/** What the ticket remembers of the last order. */
export interface TicketPrefs {
  tpslOn: boolean;
  /** How far the stop loss was from entry, in percent of it. */
  slOffsetPct?: number;
  /** How many times the stop's distance the take profit was away. */
  tpR?: number;
  lastSymbol?: string;
}

export const FACTORY_PREFS: TicketPrefs = { tpslOn: true };

const keyOf = (email: string) => `vorlo.ticket.prefs.${email || 'anon'}`;

export async function loadTicketPrefs(email: string): Promise<TicketPrefs> {
  const stored = parsedJson(await readPreference(keyOf(email)));
  return isRecord(stored) ? { ...FACTORY_PREFS, ...stored } : FACTORY_PREFS;
}

export const saveTicketPrefs = (email: string, prefs: TicketPrefs): Promise<void> =>
  keepPreference(keyOf(email), JSON.stringify(prefs));
