import { expect, test, vi } from 'vitest';
import { renderHook } from 'vitest-browser-react';
import { currentIntentSessionGeneration } from '@/core/intentSession';
import { fakeDevice } from '@/execution/testing/fakeDevice';
import type { SettingsGate } from '../settings/settingsGate';
import { editOrder, type EditRoad, type OrderEdit } from './editOrder';
import { useOrderEdit } from './useOrderEdit';
import { watchReplacedOrder } from './watchReplacedOrders';

const venue = vi.hoisted(() => {
  const priceOf: Record<string, number> = { BTC: 60_000, ETH: 3000 };
  /** One record for all coins, as the hook has it. */
  const best = { current: null as object | null };
  const follow = (coin: string) => {
    const price = priceOf[coin];
    best.current = price ? { bid: { price }, ask: { price: price + 1 } } : null;
    return best;
  };
  return { follow };
});
vi.mock('@/venue/book/useHlBboRef', () => ({ useHlBboRef: venue.follow }));
vi.mock('@/auth/authContext', () => ({ useAuth: () => ({ walletAddress: '0xaa' }) }));
vi.mock('@/execution/cancelling/useCancelSignedOrder', () => ({
  useCancelSignedOrder: () => ({}),
}));
vi.mock('@/execution/order/useSubmitSignedOrder', () => ({ useSubmitSignedOrder: () => ({}) }));
vi.mock('@/execution/permission/useOrderSession', () => ({
  useOrderSession: () => () => ({
    owner: { wallet: '0xaa', generation: currentIntentSessionGeneration() },
  }),
}));
vi.mock('../placing/useSetUp', () => ({ useSetUp: () => null }));
vi.mock('./editOrder', () => ({ editOrder: vi.fn() }));
vi.mock('./watchReplacedOrders', () => ({ watchReplacedOrder: vi.fn() }));

test('an order is not judged by the prices of the market whose sheet was opened since', async () => {
  let road!: EditRoad;
  vi.mocked(editOrder).mockImplementation((_, given) => {
    road = given;
    return new Promise(() => {});
  });
  const options = { gate: {} as SettingsGate, onCancelled() {}, say() {} };
  const { result, act } = await renderHook(() => useOrderEdit(options));
  const open = (symbol: string) =>
    act(() => result.current.open({ symbol, venueOrderId: '7', isBuy: true }));

  await open('ETH');
  await act(() => result.current.confirm({ seen: { oid: 7 } } as OrderEdit));
  expect(road.bestPrices()).toEqual({ bid: 3000, ask: 3001 });
  await open('BTC');
  expect(road.bestPrices()).toEqual({ bid: 0, ask: 0 });
});

test('an old order that may go yet is looked after, and stays so when a second tap is refused', async () => {
  const device = fakeDevice();
  vi.mocked(editOrder)
    .mockImplementationOnce(async (_, { noteReplaced }) => {
      await noteReplaced();
      return { kind: 'refused', text: 'Lost.', mayGo: true };
    })
    .mockResolvedValueOnce({ kind: 'refused', text: 'Updating your orders.' });
  const options = { gate: {} as SettingsGate, onCancelled() {}, say() {} };
  const { result, act } = await renderHook(() => useOrderEdit(options));
  await act(() => result.current.open({ symbol: 'ETH', venueOrderId: '7', isBuy: true }));
  for (const text of ['Lost.', 'Updating your orders.']) {
    await act(() => result.current.confirm({ seen: { oid: 7 } } as OrderEdit));
    await expect.poll(() => result.current.refusal?.text).toBe(text);
  }
  expect(watchReplacedOrder).toHaveBeenCalledExactlyOnceWith(
    expect.objectContaining({ user: '0xaa', symbol: 'ETH', seen: { oid: 7 } }),
  );
  expect(device.size).toBe(1);
});
