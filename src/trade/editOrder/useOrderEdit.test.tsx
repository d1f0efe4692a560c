import { expect, test, vi } from 'vitest';
import { renderHook } from 'vitest-browser-react';
import type { SettingsGate } from '../settings/settingsGate';
import { editOrder, type EditRoad, type OrderEdit } from './editOrder';
import { useOrderEdit } from './useOrderEdit';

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
  useOrderSession: () => () => ({ owner: { wallet: '0xaa' } }),
}));
vi.mock('../placing/useSetUp', () => ({ useSetUp: () => null }));
vi.mock('./editOrder', () => ({ editOrder: vi.fn() }));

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
