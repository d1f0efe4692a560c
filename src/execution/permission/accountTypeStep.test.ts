import { beforeEach, expect, test, vi } from 'vitest';
import { keyValueStore } from '@/platform/keyValueStore';
import {
  accountTypeStepStorageKey,
  markAccountTypeStepDone,
  readAccountTypeStep,
  setAccountTypeStepEligible,
  writeAccountTypeChoice,
} from './accountTypeStep';

const device = new Map<string, string>();
const get = vi.spyOn(keyValueStore, 'get');
const set = vi.spyOn(keyValueStore, 'set');
beforeEach(() => {
  device.clear();
  get.mockImplementation(async (key) => device.get(key) ?? null);
  set.mockImplementation(async (key, text) => void device.set(key, text));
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
  get.mockRejectedValue(new Error('busy'));
  set.mockRejectedValue(new Error('full'));
  expect(await readAccountTypeStep('0xab')).toBeNull();
  await expect(writeAccountTypeChoice('0xab', 'keep')).rejects.toThrow('full');
  await expect(markAccountTypeStepDone('0xab')).resolves.toBeUndefined();
});
