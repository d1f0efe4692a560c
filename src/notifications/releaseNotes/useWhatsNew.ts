import { usePathname } from 'expo-router';
import { useEffect, useState } from 'react';
import { useSpotEnabledView, useWhatsNewReleaseView } from '@/spot/flags/useSpotFlags';
import { TAB_PATHS } from '@/ui/frame/tabPaths';
import { useOtaUpdatePending } from '../updates/useOtaUpdatePending';
import {
  mergeWhatsNewReleases,
  WHATS_NEW_RELEASES,
  whatsNewFreshInstallRecordId,
  whatsNewReleasesToShow,
  type WhatsNewRelease,
} from './releases';
import { useServerNotes } from './serverNotes';
import { clearFreshInstall, markSeen, useWhatsNewSeen } from './whatsNewSeen';

const OPEN_DELAY_MS = 600;

/** What the sheet shows from its opening to its end. */
interface Snapshot {
  ids: readonly string[];
  /** Counts as seen once the notes were read; null without any. */
  recordId: string | null;
}

export interface WhatsNew {
  isOpen: boolean;
  releases: readonly WhatsNewRelease[];
  recordId: string | null;
  /** An update waits for a restart. */
  offersUpdate: boolean;
  close: () => void;
}

/** Decides when there is something new to tell, and remembers what was told. */
export function useWhatsNew(): WhatsNew {
  const { hydrated, lastSeenId, freshInstall } = useWhatsNewSeen();
  const published = useWhatsNewReleaseView();
  const spotEnabled = useSpotEnabledView();
  const releases = mergeWhatsNewReleases(WHATS_NEW_RELEASES, useServerNotes());
  const { pending, updateId } = useOtaUpdatePending();
  const isOnTab = TAB_PATHS.includes(usePathname());
  const [laterFor, setLaterFor] = useState<string | null>(null);
  const [snapshot, setSnapshot] = useState<Snapshot>({ ids: [], recordId: null });
  const [isOpen, setIsOpen] = useState(false);

  useFreshInstall(releases, published);

  const unseen =
    hydrated && !freshInstall
      ? whatsNewReleasesToShow({ releases, lastSeenId, published, spotEnabled })
      : [];
  const ids = unseen.map(({ id }) => id).join('\n');
  const update = updateId ?? 'session';
  const offersUpdate = hydrated && pending && update !== laterFor;
  const isWanted = isOnTab && (ids !== '' || offersUpdate);
  if (isOpen && !isWanted) setIsOpen(false);

  useEffect(() => {
    if (!isWanted) return undefined;
    const opening = setTimeout(() => {
      setSnapshot(
        ids ? { ids: ids.split('\n'), recordId: published } : { ids: [], recordId: null },
      );
      setIsOpen(true);
    }, OPEN_DELAY_MS);
    return () => clearTimeout(opening);
  }, [isWanted, ids, published, offersUpdate]);

  return {
    isOpen: isOpen && isWanted,
    releases: snapshot.ids.flatMap((id) => releases.find((release) => release.id === id) ?? []),
    recordId: snapshot.recordId,
    offersUpdate,
    close() {
      setIsOpen(false);
      if (offersUpdate) setLaterFor(update);
      else if (snapshot.recordId) void markSeen(snapshot.recordId);
    },
  };
}

/** A new user begins with the published release, and never reads about it. */
function useFreshInstall(releases: readonly WhatsNewRelease[], published: string | null): void {
  const { hydrated, lastSeenId, freshInstall } = useWhatsNewSeen();
  const isKnown = releases.some(({ id }) => id === published);
  useEffect(() => {
    if (!hydrated || !freshInstall || !isKnown) return;
    const id = whatsNewFreshInstallRecordId({
      releases: WHATS_NEW_RELEASES,
      lastSeenId,
      published,
    });
    if (id) void markSeen(id);
    void clearFreshInstall();
  }, [hydrated, freshInstall, isKnown, lastSeenId, published]);
}
