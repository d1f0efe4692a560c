import { beforeEach, expect, test, vi } from 'vitest';
import { t } from '@/i18n/translator';
import {
  mergeWhatsNewReleases,
  releaseNotes,
  WHATS_NEW_RELEASES,
  whatsNewFreshInstallRecordId,
  whatsNewReleasesToShow,
} from './releases';
import { parseServerNotes } from './serverNotes';

const records = vi.hoisted(() => new Map<string, string>());
vi.mock('@/platform/keyValueStore', () => ({
  keyValueStore: {
    keys: async () => [...records.keys()],
    get: async (key: string) => records.get(key) ?? null,
    set: async (key: string, text: string) => void records.set(key, text),
  },
}));

beforeEach(() => {
  records.clear();
  vi.resetModules();
});

const idOf = (build: string | null) =>
  WHATS_NEW_RELEASES.find(({ i18nKey }) => i18nKey === build)?.id ?? build;

test.each([
  ['b57', 'b61', false, 'b61 b59 b58'],
  ['b57', 'b61', true, 'b61 b60 b59 b58'],
  ['b59', 'b55', false, ''],
  ['b61', 'b61', false, ''],
  [null, 'b54', false, 'b54 b53'],
  ['withdrawn', 'b61', false, ''],
  ['b57', 'unheard of', false, ''],
  ['b57', null, false, ''],
])('after %s, with %s published and spot %s: "%s"', (seen, published, spotEnabled, shown) => {
  const releases = whatsNewReleasesToShow({
    releases: WHATS_NEW_RELEASES,
    lastSeenId: idOf(seen),
    published: idOf(published),
    spotEnabled,
  });
  expect(releases.map(({ i18nKey }) => i18nKey).join(' ')).toBe(shown);
});

test('a new install never goes back to an older release', () => {
  const record = (seen: string, published: string) =>
    whatsNewFreshInstallRecordId({
      releases: WHATS_NEW_RELEASES,
      lastSeenId: idOf(seen),
      published: idOf(published),
    });
  expect(record('b61', 'b59')).toBeNull();
  expect(record('b58', 'b59')).toBe(idOf('b59'));
  expect(record('b61', 'newer')).toBe('newer');
});

const text = (title: string) => ({ title, items: [' One thing ', '', 3] });

test('of the notes of the backend only whole ones count, in place of the built-in ones', () => {
  const server = parseServerNotes({
    releases: [
      { id: idOf('b61'), notes: { en: text('New'), vi: text('Mới') } },
      { id: idOf('b61'), notes: { en: text('Again') } },
      { id: 'only-vi', notes: { vi: text('Mới') } },
      { id: 'no-items', notes: { en: { title: 'Empty', items: [' '] } } },
      { id: 'b62', notes: { en: text('Next'), 'zh-Hant': text('下一個') } },
      null,
    ],
  });
  const releases = mergeWhatsNewReleases(WHATS_NEW_RELEASES, server);
  expect(releases).toHaveLength(WHATS_NEW_RELEASES.length + 1);
  const titleOf = (id: string | null, language: string) =>
    releaseNotes(
      releases.find((release) => release.id === id)!,
      language,
      t,
    ).title;
  expect(releaseNotes(releases.at(-1)!, 'en', t)).toEqual({ title: 'Next', items: ['One thing'] });
  expect(titleOf(idOf('b61'), 'en')).toBe('New');
  expect(titleOf(idOf('b61'), 'vi')).toBe('Mới');
  expect(titleOf(idOf('b61'), 'tr')).toBe('Build 61');
  expect(titleOf('b62', 'zh-Hans')).toBe('下一個');
  expect(titleOf('b62', 'tr')).toBe('Next');
  expect(parseServerNotes([])).toEqual([]);
});

const SEEN_KEY = 'vorlo.whatsNew.seen.v1';
const latest = idOf('b61');
const stored = (lastSeenId: string | null, more = {}) => JSON.stringify({ lastSeenId, ...more });

test.each([
  ['a new install', {}, latest, true, stored(latest, { freshInstall: true })],
  ['one used before there were notes', { 'vorlo.x': '1' }, null, false, undefined],
  ['an old record', { [SEEN_KEY]: stored('a') }, 'a', false, stored('a')],
  [
    'a new install that was updated',
    { [SEEN_KEY]: stored('a', { freshInstall: true }) },
    'a',
    false,
    stored('a'),
  ],
  ['an unreadable record', { [SEEN_KEY]: '{' }, latest, false, '{'],
])('%s', async (_, device, lastSeenId, freshInstall, written) => {
  for (const [key, record] of Object.entries(device)) records.set(key, record);
  const { hydrateWhatsNewSeen, useWhatsNewSeen } = await import('./whatsNewSeen');
  await hydrateWhatsNewSeen();
  expect(useWhatsNewSeen.getState()).toEqual({ lastSeenId, freshInstall, hydrated: true });
  expect(records.get(SEEN_KEY)).toBe(written);
});

test('of two changes at once the device keeps both', async () => {
  const { hydrateWhatsNewSeen, markSeen, clearFreshInstall } = await import('./whatsNewSeen');
  await hydrateWhatsNewSeen();
  await Promise.all([markSeen('b62'), clearFreshInstall()]);
  expect(records.get(SEEN_KEY)).toBe(stored('b62'));
});
