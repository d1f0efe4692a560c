import { beforeEach, expect, test, vi } from 'vitest';
import { keyValueStore } from '@/platform/keyValueStore';
import { fakeDevice } from '../testing/fakeDevice';
import {
  accountTypeStepStorageKey,
  markAccountTypeStepDone,
  readAccountTypeStep,
  setAccountTypeStepEligible,
  writeAccountTypeChoice,
} from './accountTypeStep';

let device: Map<string, string>;
beforeEach(() => {
  device = fakeDevice();
});

test('each step is kept beside the others, whatever the letter case of the wallet', async () => {
  await setAccountTypeStepEligible('0xAB', true);
  await writeAccountTypeChoice('0xab', 'continue');
  await markAccountTypeStepDone('0xAb');
  expect(await readAccountTypeStep('0xAB')).toEqual({
    choice: 'continue',
    done: true,
    eligible: true,
  });
});

const unjudged = { choice: null, done: false, eligible: null };
test.each([
  ['{"choice":null,"done":true}', { ...unjudged, done: true }],
  ['{"choice":"switch","done":true}', unjudged],
  ['[]', unjudged],
  ['{', null],
])('the record %s reads as %o', async (text, step) => {
  device.set(accountTypeStepStorageKey('0xab'), text);
  expect(await readAccountTypeStep('0xab')).toEqual(step);
});

test('a store that fails is told from an empty one', async () => {
  vi.mocked(keyValueStore.get).mockRejectedValue(new Error('busy'));
  vi.mocked(keyValueStore.set).mockRejectedValue(new Error('full'));
  expect(await readAccountTypeStep('0xab')).toBeNull();
  await expect(writeAccountTypeChoice('0xab', 'keep')).rejects.toThrow('full');
  await expect(markAccountTypeStepDone('0xab')).resolves.toBeUndefined();
});
