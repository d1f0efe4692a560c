import { create } from 'zustand';
import { keepPreference, readPreference } from '@/core/preferences';
import { parsedJson } from '@/lib/parsedJson';
import { MOST_ENTRIES, withNewest } from './historyEntries';

export const SEARCH_HISTORY_KEY = 'vorlo.searchHistory.v1';

interface SearchHistory {
  /** The newest first. */
  queries: readonly string[];
  /** The device has been read, whatever came of that. */
  loaded: boolean;
  load: () => Promise<void>;
  add: (text: string) => void;
  clear: () => void;
}

let reading: Promise<void> | null = null;

/** What was chosen in the search. It belongs to the device, whoever is signed in. */
export const useSearchHistory = create<SearchHistory>((set, get) => ({
  queries: [],
  loaded: false,

  load: () => (reading ??= read()),

  add(text) {
    set({ queries: withNewest(get().queries, text) });
    if (get().loaded) persist();
  },

  clear() {
    // Also what the device may still be about to tell.
    set({ queries: [], loaded: true });
    persist();
  },
}));

async function read(): Promise<void> {
  const stored = await readPreference(SEARCH_HISTORY_KEY);
  const { queries: chosenMeanwhile, loaded } = useSearchHistory.getState();
  if (loaded) return;
  const queries = chosenMeanwhile.reduceRight(withNewest, parseSearchHistory(stored));
  useSearchHistory.setState({ queries, loaded: true });
  if (chosenMeanwhile.length > 0) persist();
}

/** A list that cannot be read counts as empty. */
function parseSearchHistory(text: string | null): readonly string[] {
  const stored = parsedJson(text);
  if (!Array.isArray(stored)) return [];
  return stored
    .filter((entry) => typeof entry === 'string')
    .slice(0, MOST_ENTRIES)
    .reduceRight<readonly string[]>(withNewest, []);
}

function persist(): void {
  const { queries } = useSearchHistory.getState();
  keepPreference(SEARCH_HISTORY_KEY, JSON.stringify(queries));
}
