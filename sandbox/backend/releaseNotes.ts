/*
 * Serves the list of release notes to a user. The whole list goes out each time; the flag
 * whatsNewRelease only adds which release is published, and the field is absent when the flag is
 * not set.
 */
import type { paths, ReleaseNotes } from '@contract/backend';
import type { Calls } from '../server/calls';

/** Newer than all that an installed app can know by itself. */
const RELEASES: ReleaseNotes[] = [
  {
    id: '2026-09-18-b62',
    notes: {
      en: {
        title: 'Quicker and clearer',
        items: ['Price alerts for every market.', 'Deposits show where your money is.'],
      },
      tr: {
        title: 'Daha hızlı, daha anlaşılır',
        items: ['Her piyasa için fiyat alarmı.', 'Para yatırırken paranın nerede olduğu görünür.'],
      },
    },
  },
];

export function addReleaseCalls(calls: Calls<paths>) {
  calls.on('get', '/v1/whats-new', null, (call) => {
    call.user();
    const { whatsNewRelease: published } = call.world.flags;
    return { ...(published && { published }), releases: RELEASES };
  });
}
