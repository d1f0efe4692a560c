import { beforeEach, expect, test, vi } from 'vitest';
import { advanceIntentSession } from '@/core/intentSession';
import {
  submitAgentSetAbstraction,
  submitUserSetAbstraction,
} from '@/execution/posting/venueSubmits';
import { fakeDevice } from '@/execution/testing/fakeDevice';
import { dialogStore, dismissQuestions } from '@/platform/dialogs';
import { keyValueStore } from '@/platform/keyValueStore';
import { fetchAccountModeRaw } from '@/venue/userAccount';
import { offerUnifiedSwitch, switchEmbeddedToUnifiedNow } from './offerUnifiedSwitch';
import { readUnifiedPrompt } from './unifiedPrompt';

vi.mock('@/execution/posting/venueSubmits', { spy: true });
vi.mock('@/venue/userAccount', { spy: true });
vi.mock('@/signing/keys/agentWalletStore', () => ({
  getAgentWalletStore: () => ({ signer: () => ({ signAction: vi.fn() }) }),
}));

const sign = vi.fn();
const byAgent = vi.mocked(submitAgentSetAbstraction);
const byUser = vi.mocked(submitUserSetAbstraction);
const submits = () => byAgent.mock.calls.length + byUser.mock.calls.length;
let user = '';
let users = 0;

beforeEach(() => {
  vi.clearAllMocks();
  fakeDevice();
  user = `0xA${users++}`;
  byAgent.mockResolvedValue({ ok: true });
  byUser.mockResolvedValue({ ok: true });
  vi.mocked(fetchAccountModeRaw).mockResolvedValue('disabled');
});

const yes = async () => 'switch' as const;

test('an account that once chose is switched by its wallet, one that never did by the device', async () => {
  expect(await switchEmbeddedToUnifiedNow(user, sign)).toBe('switched');
  expect(byUser).toHaveBeenCalledWith(user, sign);
  expect(await switchEmbeddedToUnifiedNow(user, sign)).toBe('already');
  vi.mocked(fetchAccountModeRaw).mockResolvedValue('default');
  expect(await offerUnifiedSwitch('0xB', sign, yes)).toBe('switched');
  expect(byAgent).toHaveBeenCalledTimes(1);
  expect(submits()).toBe(2);
});

test('nothing is signed for a choice that cannot be kept, or for somebody who has left', async () => {
  vi.spyOn(keyValueStore, 'set').mockRejectedValueOnce(new Error('full'));
  expect(await offerUnifiedSwitch(user, sign, yes)).toBe('refused');
  const leaving = async () => {
    advanceIntentSession();
    return 'switch' as const;
  };
  expect(await offerUnifiedSwitch(user, sign, leaving)).toBe('declined');
  expect(await offerUnifiedSwitch(user, sign, async () => 'later')).toBe('declined');
  expect(submits()).toBe(0);
  expect(await readUnifiedPrompt(user)).toEqual({ choice: 'later', done: false });
});

test('what the venue refuses may be offered again, and what is unified needs no question', async () => {
  byUser.mockResolvedValueOnce({ ok: false, message: 'no' });
  expect(await offerUnifiedSwitch(user, sign, yes)).toBe('refused');
  expect(await readUnifiedPrompt(user)).toEqual({ choice: null, done: false });
  vi.mocked(fetchAccountModeRaw).mockResolvedValue('portfolioMargin');
  const choose = vi.fn(yes);
  expect(await offerUnifiedSwitch(user, sign, choose)).toBe('already');
  expect(choose).not.toHaveBeenCalled();
});

test('whoever is led away from the question has not said "not now"', async () => {
  const offering = offerUnifiedSwitch(user, sign);
  await expect.poll(() => dialogStore.getState().open).toHaveLength(1);
  dismissQuestions();
  expect(await offering).toBe('declined');
  expect(submits()).toBe(0);
  expect(await readUnifiedPrompt(user)).toEqual({ choice: null, done: false });
});
