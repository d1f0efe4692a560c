import { setI18n } from 'react-i18next';
import { afterEach, expect, test, vi } from 'vitest';
import { renderHook } from 'vitest-browser-react';
import { cancelOutcome } from '@/execution/cancelling/cancelledOrders';
import { i18n } from '@/i18n/translator';
import { answerDialog, dialogStore, dismissAllDialogs } from '@/platform/dialogs';
import { useSpotCancelling } from './useSpotCancelling';

const mutateAsync = vi.hoisted(() => vi.fn());
vi.mock('@/auth/authContext', () => ({ useAuth: () => ({ walletAddress: '0xaa' }) }));
vi.mock('@/execution/spot/useCancelSpotOrders', () => ({
  useCancelSpotOrders: () => ({ mutateAsync }),
}));
afterEach(dismissAllDialogs);

test('nobody reads that orders are still open after an answer that says nothing of them', async () => {
  mutateAsync.mockResolvedValue(cancelOutcome([1, 2], { kind: 'unproven', message: '' }));
  setI18n(i18n);
  const say = vi.fn();
  const { result, act } = await renderHook(() => useSpotCancelling(say, String));
  await act(() => result.current.cancelAll(2));
  await expect.poll(() => dialogStore.getState().open).toHaveLength(1);
  await act(() => answerDialog(dialogStore.getState().open[0]!.id, 'confirm'));
  await expect.poll(() => say.mock.calls).toHaveLength(1);
  expect(say.mock.calls[0]![1]).toMatch(/^The venue didn't confirm these cancels/);
});
