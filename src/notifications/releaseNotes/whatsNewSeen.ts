import { create } from 'zustand';
import { createSequence } from '@/core/inSequence';
import { keepPreference } from '@/core/preferences';
import { parsedJson } from '@/lib/parsedJson';
import { isRecord } from '@/lib/record';
import { keyValueStore } from '@/platform/keyValueStore';
import { WHATS_NEW_RELEASES } from './releases';

const WHATS_NEW_SEEN_KEY = 'vorlo.whatsNew.seen.v1';

interface SeenRecord {
  /** The last release that the user has seen; null when none is known. */
  lastSeenId: string | null;
  /** A new install: what came with it is no news to anybody. */
  freshInstall: boolean;
}

/** `hydrated`: the device has told what it remembers. */
export const useWhatsNewSeen = create<SeenRecord & { hydrated: boolean }>(() => ({
  lastSeenId: null,
  freshInstall: false,
  hydrated: false,
}));

const latestId = WHATS_NEW_RELEASES.at(-1)?.id ?? null;
const inSequence = createSequence();

/**
 * Boot step, and the first of those that touch the device: whether the app is new here shows in what
 * others have left on it.
 */
export async function hydrateWhatsNewSeen(): Promise<void> {
  try {
    const [keys, text] = await Promise.all([
      keyValueStore.keys(),
      keyValueStore.get(WHATS_NEW_SEEN_KEY),
    ]);
    const stored = parseSeen(text);
    const isUsed = keys.some((key) => key.startsWith('vorlo.') && key !== WHATS_NEW_SEEN_KEY);
    const seen = classifyFirstHydration(stored, isUsed);
    useWhatsNewSeen.setState({ ...seen, hydrated: true });
    if (seen.lastSeenId !== stored?.lastSeenId || seen.freshInstall !== stored.freshInstall) {
      await persistSeen();
    }
  } catch {
    // Rather no notes than the same ones at each start.
    useWhatsNewSeen.setState({ lastSeenId: latestId, freshInstall: false, hydrated: true });
  }
}

export function classifyFirstHydration(stored: SeenRecord | null, isUsed: boolean): SeenRecord {
  if (!stored) {
    const isFresh = !isUsed && latestId !== null;
    return { lastSeenId: isFresh ? latestId : null, freshInstall: isFresh };
  }
  // With newer code than it began with, the install is a new one no more.
  return { ...stored, freshInstall: stored.freshInstall && stored.lastSeenId === latestId };
}

/** Resolves when the device has it, or has refused it. */
export async function markSeen(id: string): Promise<void> {
  if (useWhatsNewSeen.getState().lastSeenId === id) return;
  useWhatsNewSeen.setState({ lastSeenId: id });
  await persistSeen();
}

export async function clearFreshInstall(): Promise<void> {
  if (!useWhatsNewSeen.getState().freshInstall) return;
  useWhatsNewSeen.setState({ freshInstall: false });
  await persistSeen();
}

/** One write after the other, each of what holds by then: an older one never comes last. */
const persistSeen = (): Promise<void> =>
  inSequence(async () => {
    const { lastSeenId, freshInstall } = useWhatsNewSeen.getState();
    if (lastSeenId === null) return;
    const record = { lastSeenId, ...(freshInstall && { freshInstall }) };
    await keepPreference(WHATS_NEW_SEEN_KEY, JSON.stringify(record));
  });

function parseSeen(text: string | null): SeenRecord | null {
  if (text === null) return null;
  const record = parsedJson(text);
  // Unreadable: whoever has one has used the app, and may have read everything.
  if (record === undefined) return { lastSeenId: latestId, freshInstall: false };
  const id = isRecord(record) && record.lastSeenId;
  if (typeof id !== 'string' || id === '') return null;
  return { lastSeenId: id, freshInstall: isRecord(record) && record.freshInstall === true };
}
