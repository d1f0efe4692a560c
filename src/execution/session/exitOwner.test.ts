/*
 * Checks that a confirmed exit goes ahead only for the person who confirmed it. Each case compares
 * the confirmed owner with the live identity, the key scope and the session generation, and a
 * mismatch in one of them is enough to throw.
 */
import { beforeEach, expect, test } from 'vitest';
import { advanceIntentSession, currentIntentSessionGeneration } from '@/core/intentSession';
import { setAgentKeyScope } from '@/signing/keys/agentKeyScope';
import { assertExitOwner } from './exitOwner';

const ann = { subject: 'ann', wallet: '0xAA' };
const bob = { subject: 'bob', wallet: '0xBB' };
const confirmedBy = (user: typeof ann) => ({
  ...user,
  generation: currentIntentSessionGeneration(),
});

beforeEach(() => setAgentKeyScope(ann));

test('an exit goes on while the same person is signed in', async () => {
  const owner = confirmedBy(ann);
  assertExitOwner(owner, ann);
  assertExitOwner(undefined, {});
  // Spaces and letter case do not make another wallet.
  await setAgentKeyScope({ ...ann, wallet: ' 0xaa ' });
  assertExitOwner(owner, ann);
});

test.each<[string, () => unknown]>([
  ['another wallet', () => assertExitOwner(confirmedBy(ann), { ...ann, wallet: bob.wallet })],
  ['another user', () => assertExitOwner(confirmedBy(ann), { ...ann, subject: bob.subject })],
  ['nobody', () => assertExitOwner(confirmedBy(ann), {})],
  ['the key of another user', () => assertExitOwner(confirmedBy(bob), bob)],
  [
    'the same person anew',
    () => {
      // Wallet and subject still match here; the exit fails because the generation moved on after
      // the confirmation.
      const owner = confirmedBy(ann);
      advanceIntentSession();
      assertExitOwner(owner, ann);
    },
  ],
])('it ends with %s', (_, check) => {
  expect(check).toThrow(expect.objectContaining({ name: 'IntentSessionChangedError' }));
});
