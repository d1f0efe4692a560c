import { expect, test, vi } from 'vitest';
import { renderHook } from 'vitest-browser-react';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import type { PendingWithdrawal } from '../submission/withdrawEngine';
import type { WithdrawalTerms } from './review';
import { useWithdrawConfirm } from './useWithdrawConfirm';

const world = vi.hoisted(() => ({
  open: null as PendingWithdrawal | null,
  isInFront: false,
  comeBack: () => {},
}));
vi.mock('../submission/withdrawals', () => ({
  hydratePendingWithdrawal: async () => {},
  getPendingWithdrawal: () => world.open,
  checkWithdrawal: async () => ({ ok: true }),
  noteWithdrawalSeen: () => (world.open = null),
}));
vi.mock('@/platform/appState', () => ({
  appState: {
    isActive: () => world.isInFront,
    subscribe: (listener: () => void) => {
      world.comeBack = listener;
      return () => {};
    },
  },
}));
vi.mock('expo-router', () => {
  const navigation = { isFocused: () => true, getState() {} };
  return { useNavigation: () => navigation };
});
vi.mock('@/auth/authContext', () => ({
  useAuth: () => ({ status: 'authenticated', walletAddress: '0xaa' }),
}));
vi.mock('@/execution/session/useLiveIdentity', () => ({ useLiveIdentity: () => ({}) }));
vi.mock('@/funds/withdraw/history/useWithdrawals', () => ({ useWithdrawals: () => ({}) }));
vi.mock('@/markets/useDexLanes', () => ({ useDexLanes: () => [] }));
vi.mock('@/venue/account/balances/useHlUnifiedMargin', () => ({
  useHlUnifiedMargin: () => ({ balances: {} }),
}));
vi.mock('./confirmWithdrawal', () => ({ confirmWithdrawal: null, findOpenWithdrawal: null }));
vi.mock('./useNoWayBack', () => ({ useNoWayBack: () => {} }));

const FRIEND = `0x${'fe'.repeat(20)}`;
const asked: WithdrawalTerms = { destination: FRIEND, amountUsdc: '25', network: 'arbitrum' };

test('an earlier withdrawal makes room for the new one when its user is back to read how it ended', async () => {
  world.open = { owner: '0xaa', destination: FRIEND, amountUsdc: '40', nonce: 1, at: 1 };
  const { result, act } = await renderHook(() => useWithdrawConfirm(asked), {
    wrapper: AppQueryProvider,
  });
  await act(() => result.current.run());
  await expect.poll(() => result.current.isBusy).toBe(false);
  expect(result.current).toMatchObject({ isPending: true, notice: null });
  expect(world.open, 'the phone may end the app before that').not.toBeNull();

  world.isInFront = true;
  await act(() => world.comeBack());
  expect(result.current).toMatchObject({
    isPending: false,
    shown: { amountUsdc: '25' },
    notice: { isGood: true },
  });
  expect(world.open).toBeNull();
});
