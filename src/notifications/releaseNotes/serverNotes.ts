import type { ReleaseNotes } from '@contract/backend';
import { useQuery } from '@tanstack/react-query';
import { answerOf, api } from '@/core/backend/api';
import { isRecord } from '@/lib/record';
import { PREVIEW } from '@/settings/auth';

const FRESH_MS = 60_000;

/** The backend's release notes; none while it is silent. */
export const useServerNotes = (): readonly ReleaseNotes[] =>
  useQuery({
    queryKey: ['whats-new'],
    queryFn: async () => parseServerNotes(await answerOf(api.GET('/v1/whats-new'))),
    enabled: !PREVIEW,
    staleTime: FRESH_MS,
  }).data ?? NONE;

const NONE: readonly ReleaseNotes[] = [];

/** Only whole releases, each once. They are written by hand, so anything may be missing. */
export function parseServerNotes(answer: unknown): ReleaseNotes[] {
  const sent = isRecord(answer) && Array.isArray(answer.releases) ? answer.releases : [];
  const releases = new Map<string, ReleaseNotes>();
  for (const release of sent) {
    if (!isRecord(release) || !isFilled(release.id) || !isRecord(release.notes)) continue;
    const notes = Object.fromEntries(
      Object.entries(release.notes).flatMap(([language, text]) => {
        const parsed = parseText(text);
        return parsed ? [[language, parsed]] : [];
      }),
    );
    if (notes.en && !releases.has(release.id)) releases.set(release.id, { id: release.id, notes });
  }
  return [...releases.values()];
}

function parseText(text: unknown): ReleaseNotes['notes'][string] | null {
  if (!isRecord(text) || !isFilled(text.title) || !Array.isArray(text.items)) return null;
  const items = text.items.filter(isFilled).map((item) => item.trim());
  return items.length > 0 ? { title: text.title.trim(), items } : null;
}

const isFilled = (text: unknown): text is string => typeof text === 'string' && text.trim() !== '';
