import { expect, test, vi } from 'vitest';
import { getAgentWalletStore } from '@/signing/keys/agentWalletStore';
import { ensureExitKey, NO_DEVICE_KEY_MSG } from './exitKey';

test('an exit that may only use the key at hand makes none', async () => {
  const approve = vi.fn(async () => {});
  const owner = { wallet: '', generation: 0, isSignedIn: () => true };
  const session = { owner, ensureAgent: approve };
  const hasKey = vi.spyOn(getAgentWalletStore(), 'hasKey').mockResolvedValue(false);
  await expect(ensureExitKey('existing-only', session)).rejects.toThrow(NO_DEVICE_KEY_MSG);
  hasKey.mockResolvedValue(true);
  await ensureExitKey('existing-only', session);
  expect(approve).not.toHaveBeenCalled();
  await ensureExitKey('approve', session);
  expect(approve).toHaveBeenCalledTimes(1);
});
