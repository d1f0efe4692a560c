/*
 * Checks that `still` hands on the awaited value while the owner stays, and rejects once they have
 * gone.
 */
import { expect, test } from 'vitest';
import { advanceIntentSession } from '@/core/intentSession';
import { orderOwner, still } from './orderOwner';

const ann = { wallet: '0xaa', subject: 'ann' };

test.each<[string, (live: { current: object }) => void]>([
  ['has signed out', advanceIntentSession],
  ['uses another wallet', (live) => void (live.current = { ...ann, wallet: '0xbb' })],
])('a wait ends the flow of whoever %s meanwhile', async (_, leave) => {
  const live = { current: ann };
  const owner = orderOwner(live);
  expect(await still(owner, Promise.resolve('list'))).toBe('list');
  // The wait starts before the owner leaves, and the check runs only after it resolves, so the
  // change is noticed.
  const wait = still(owner, Promise.resolve('list'));
  leave(live);
  await expect(wait).rejects.toHaveProperty('name', 'IntentSessionChangedError');
});
