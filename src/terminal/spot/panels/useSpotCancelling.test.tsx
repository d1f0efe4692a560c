import { setI18n } from 'react-i18next';
import { afterEach, expect, test, vi } from 'vitest';
import { renderHook } from 'vitest-browser-react';
import { cancelOutcome } from '@/execution/cancelling/cancelledOrders';
import { i18n } from '@/i18n/translator';
import { answerDialog, dialogStore, dismissAllDialogs } from '@/platform/dialogs';
import type { SpotOpenOrder } from '@/venue/spot/spotOpenOrders';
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

test('nobody reads that an order had ended whose cancel was refused without a reason', async () => {
  const refusal = { kind: 'error', message: '' } as const;
  mutateAsync.mockResolvedValue(cancelOutcome([1], { kind: 'legs', legs: [refusal] }));
  setI18n(i18n);
  const say = vi.fn();
  const { result, act } = await renderHook(() => useSpotCancelling(say, String));
  await act(() => result.current.cancel({ pairIndex: 1, oid: 1 } as SpotOpenOrder, 'HYPE'));
  expect(say.mock.lastCall?.slice(0, 2)).toEqual(['err', 'Something went wrong.']);
});
