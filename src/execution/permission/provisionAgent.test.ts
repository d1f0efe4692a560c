import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { ProvisionSteps } from './provisionAgent';

const KEY = `0x${'ab'.repeat(20)}` as const;

let done: string[];
const approvedKey = { status: 'approved', address: KEY.toUpperCase().replace('0X', '0x') } as const;
const fee = { status: 'approved', unifiedNewUsers: true } as never;

const steps = (changes: Partial<ProvisionSteps> = {}): ProvisionSteps => {
  const step = (name: string) => async () => void done.push(name);
  return {
    assertStillOwner: () => {},
    readAgent: async () => approvedKey,
    judgeAccountType: step('judge'),
    approveAgent: step('approve key'),
    readBuilderFee: async () => fee,
    approveBuilderFee: step('approve fee'),
    attachReferral: step('referral'),
    switchAccountType: step('switch'),
    ...changes,
  };
};

beforeEach(() => {
  vi.resetModules();
  done = [];
});
afterEach(() => void vi.unstubAllEnvs());

async function provision(changes?: Partial<ProvisionSteps>, network = 'true') {
  vi.stubEnv('EXPO_PUBLIC_HL_TESTNET', network);
  const { getAgentWalletStore } = await import('@/signing/keys/agentWalletStore');
  vi.spyOn(getAgentWalletStore(), 'peekAddress').mockResolvedValue(KEY);
  const { provisionAgent } = await import('./provisionAgent');
  return provisionAgent(steps(changes));
}

test.each<[string, Partial<ProvisionSteps>, string[]]>([
  ['this device is approved', {}, ['judge', 'referral', 'switch']],
  [
    'another phone is approved',
    { readAgent: async () => ({ status: 'approved', address: `0x${'cd'.repeat(20)}` }) },
    ['judge', 'approve key', 'referral', 'switch'],
  ],
  [
    'the fee waits for its approval',
    { readBuilderFee: async () => ({ status: 'none', unifiedNewUsers: false }) as never },
    ['judge', 'approve fee', 'referral'],
  ],
  [
    'the wallet refuses the fee',
    {
      readBuilderFee: async () => ({ status: 'none', unifiedNewUsers: true }) as never,
      approveBuilderFee: () => Promise.reject(new Error('refused')),
    },
    ['judge', 'referral', 'switch'],
  ],
  [
    'the fee cannot be read',
    { readBuilderFee: () => Promise.reject(new Error('503')) },
    ['judge', 'referral'],
  ],
])('when %s', async (_, changes, taken) => {
  expect(await provision(changes)).toBe('approved');
  expect(done).toEqual(taken);
});

test('nothing is approved on a guess', async () => {
  expect(await provision({ readAgent: async () => null })).toBe('pending');
  const none = { status: 'none', address: '' } as const;
  const approveAgent = () => Promise.reject(new Error('Must deposit before performing actions'));
  await expect(provision({ readAgent: async () => none, approveAgent })).rejects.toThrow('deposit');
  expect(done).toEqual(['judge']);
});

test('a key that has run out is replaced at once', async () => {
  const none = { status: 'none', address: '' } as const;
  const approveAgent = vi
    .fn(async () => {})
    .mockImplementationOnce(async () => {
      const { VorloApiError } = await import('@/core/backend/api');
      throw new VorloApiError({
        code: 'AGENT_KEY_REUSED',
        message: 'Used before.',
        retryable: true,
      });
    });
  expect(await provision({ readAgent: async () => none, approveAgent })).toBe('approved');
  expect(approveAgent).toHaveBeenCalledTimes(2);
});

test('a sign-out ends the run before anything is signed for somebody else', async () => {
  const assertStillOwner = () => {
    throw new Error('changed');
  };
  await expect(provision({ assertStillOwner })).rejects.toThrow('changed');
  expect(done).toEqual(['judge']);
});

test('a build that may not execute names its setting', async () => {
  await expect(provision({}, '')).rejects.toThrow(
    'Refusing to sign the provisioning bundle (agent + builder fee): Execution disabled: HL_TESTNET',
  );
  expect(done).toEqual([]);
});
