import { beforeEach, expect, test, vi } from 'vitest';
import { renderHook } from 'vitest-browser-react';
import { advanceIntentSession } from '@/core/intentSession';
import { tell } from '@/platform/dialogs';
import { useToast } from '@/ui/notices/toast';
import { useMarketSettings, type MarketSettings } from './useMarketSettings';
import { useQuickAssetSettings } from './useQuickAssetSettings';

vi.mock('@/auth/authContext', () => ({ useAuth: () => ({ mode: 'privy' }) }));
vi.mock('@/execution/leverage/useUpdateLeverageSigned', () => ({
  useUpdateLeverageSigned: () => ({}),
}));
vi.mock('@/markets/useMarket', () => ({ useMarket: () => ({}) }));
vi.mock('@/platform/dialogs', () => ({ tell: vi.fn(async () => {}) }));
vi.mock('./useMarketSettings', () => ({ useMarketSettings: vi.fn() }));

const show = vi.fn();
beforeEach(() => {
  vi.clearAllMocks();
  useToast.setState({ show });
});

test.each([
  ['in doubt', { end: async () => ({ kind: 'unconfirmed', movedUsdc: null }), told: tell }],
  ['set', { end: async () => ({ kind: 'set' }), told: show }],
  ['refused', { end: () => Promise.reject(new Error('Insufficient margin')), told: show }],
])(
  'leverage that is %s is told to whoever changed it, not to the next user',
  async (_, { end, told }) => {
    const change = vi.fn(end);
    const settings = { gate: { change }, shown: { type: 'cross', value: 20 }, isKnown: true };
    vi.mocked(useMarketSettings).mockReturnValue(settings as unknown as MarketSettings);
    const { result } = await renderHook(() => useQuickAssetSettings('BTC', true, false));
    await result.current.confirmLeverage(5);
    expect(told).toHaveBeenCalledOnce();
    change.mockImplementation(() => {
      advanceIntentSession();
      return end() as never;
    });
    await result.current.confirmLeverage(5);
    expect(told).toHaveBeenCalledOnce();
  },
);
