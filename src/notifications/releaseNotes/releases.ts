import type { ReleaseNotes } from '@contract/backend';
import { releaseItems, releaseTitleKey, type BuiltInRelease } from '@/i18n/keyFamilies';
import type { Translate } from '@/i18n/keys';
import { LOCALES } from '@/i18n/locales';

export interface WhatsNewRelease {
  id: string;
  /** Of a release whose notes are built in. */
  i18nKey?: BuiltInRelease;
  /** For whoever trades spot alone. */
  requiresSpot?: boolean;
  /** The backend's own, by language. */
  notes?: ReleaseNotes['notes'];
}

/** Like every list of releases, from the oldest to the newest. */
export const WHATS_NEW_RELEASES: readonly WhatsNewRelease[] = [
  { id: '2026-09-09-b53', i18nKey: 'b53' },
  { id: '2026-09-10-b54', i18nKey: 'b54' },
  { id: '2026-09-10-b55', i18nKey: 'b55' },
  { id: '2026-09-10-b56', i18nKey: 'b56' },
  { id: '2026-09-10-b57', i18nKey: 'b57' },
  { id: '2026-09-10-b58', i18nKey: 'b58' },
  { id: '2026-09-11-b59', i18nKey: 'b59' },
  { id: '2026-09-11-b60', i18nKey: 'b60', requiresSpot: true },
  { id: '2026-09-11-b61', i18nKey: 'b61' },
];

/** With the backend's notes in place of the built-in ones, and its own releases at the end. */
export function mergeWhatsNewReleases(
  builtIn: readonly WhatsNewRelease[],
  server: readonly ReleaseNotes[],
): WhatsNewRelease[] {
  const notes = new Map(server.map((release) => [release.id, release.notes]));
  const ownIds = new Set(builtIn.map(({ id }) => id));
  return [
    ...builtIn.map((release) =>
      notes.has(release.id) ? { ...release, notes: notes.get(release.id) } : release,
    ),
    ...server.filter(({ id }) => !ownIds.has(id)),
  ];
}

interface SeenAndPublished {
  releases: readonly WhatsNewRelease[];
  lastSeenId: string | null;
  published: string | null;
}

/** What this user has not read yet, newest first. Nothing that is not published, and nothing twice. */
export function whatsNewReleasesToShow({
  releases,
  lastSeenId,
  published,
  spotEnabled,
}: SeenAndPublished & { spotEnabled: boolean }): WhatsNewRelease[] {
  const last = indexOf(releases, published);
  const seen = indexOf(releases, lastSeenId);
  // One that no list knows any more: what came after it cannot be told.
  if (last < 0 || (lastSeenId !== null && seen < 0)) return [];
  return releases
    .slice(seen + 1, last + 1)
    .filter(({ requiresSpot }) => spotEnabled || !requiresSpot)
    .reverse();
}

/** Of the release with which a new user begins; null when they have seen a newer one. */
export function whatsNewFreshInstallRecordId({
  releases,
  lastSeenId,
  published,
}: SeenAndPublished): string | null {
  const last = indexOf(releases, published);
  const seen = indexOf(releases, lastSeenId);
  return last >= 0 && seen >= last ? null : published;
}

const indexOf = (releases: readonly WhatsNewRelease[], id: string | null): number =>
  releases.findIndex((release) => release.id === id);

interface ShownNotes {
  title: string;
  items: readonly string[];
}

export function releaseNotes(
  { id, i18nKey, notes }: WhatsNewRelease,
  language: string,
  translate: Translate,
): ShownNotes {
  const own = notesIn(notes, language);
  if (own) return own;
  // Built-in notes in the user's language are worth more than newer ones in English.
  if (!i18nKey) return notes?.en ?? { title: id, items: [] };
  return { title: translate(releaseTitleKey(i18nKey)), items: releaseItems(i18nKey, translate) };
}

/** In this language, else in another form of it. */
function notesIn(notes: WhatsNewRelease['notes'], language: string): ShownNotes | undefined {
  const baseOf = (code: string) => code.split('-')[0]!.toLowerCase();
  const kin = LOCALES.map(({ code }) => code).filter((code) => baseOf(code) === baseOf(language));
  const served = [language, ...kin].find((code) => notes && Object.hasOwn(notes, code));
  return served === undefined ? undefined : notes?.[served];
}
