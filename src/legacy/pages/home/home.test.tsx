import type { ServerPositionRow } from '@contract/backend';
import { NavigationContext } from 'expo-router/react-navigation';
import { act } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { queryClient } from '@/core/cache/queryClient';
import { useDevFixtures } from '@/core/preview/devFixtures';
import { SAMPLE_POSITION } from '@/core/preview/fixtureRows';
import { answerReads } from '@/core/testing/answerReads';
import { haptics } from '@/platform/haptics';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { press, stage, takePictures } from '@/ui/testStage';
import { TicketContext } from '../../opening/useTicket';
import type { AnomalySignal } from './anomalySignals';
import { AnomalyTicker } from './AnomalyTicker';
import { MarginWatch } from './MarginWatch';
import { PortfolioCard } from './PortfolioCard';

const button = (name: string) => page.getByRole('button', { name, exact: true });

beforeEach(() => {
  queryClient.clear();
  answerReads({ '/v1/markets': [] });
});

const signal = (symbol: string): AnomalySignal => ({
  id: symbol,
  kind: symbol === 'SOL' ? 'move-down' : 'move-up',
  symbol,
  sentence: `${symbol} up 12.34% in 24h`,
  chip: `${symbol} ▲12.3%`,
});

test('a strip of notices moves where it is too long, and only in front', async () => {
  const listeners: Record<string, () => void> = {};
  const navigation = {
    isFocused: () => true,
    addListener: (event: string, listener: () => void) => {
      listeners[event] = listener;
      return () => {};
    },
  };
  const strip = (...symbols: string[]) => (
    <NavigationContext value={navigation as never}>
      <SafeScreenView>
        <AnomalyTicker signals={symbols.map(signal)} asOf="09:05:07" />
      </SafeScreenView>
    </NavigationContext>
  );
  const chips = () => document.querySelectorAll('[aria-label="BTC up 12.34% in 24h"]');
  const offset = () => {
    const row = chips()[0]!.closest('[style*="translateX"]') as HTMLElement;
    return new DOMMatrix(getComputedStyle(row).transform).m41;
  };
  const { rerender } = await stage(strip('BTC', 'ETH', 'SOL', 'kPEPE', 'xyz:TSLA'));
  await expect.poll(() => chips().length).toBe(2);
  await expect.poll(offset).toBeLessThan(0);
  await takePictures('ticker');
  act(() => listeners.blur!());
  await expect.poll(offset).toBe(0);

  await rerender(strip('BTC'));
  await expect.poll(() => chips().length).toBe(1);
});

const position = (symbol: string, liquidationPrice: string): ServerPositionRow => ({
  ...SAMPLE_POSITION,
  id: symbol,
  symbol,
  side: 'long',
  liquidationPrice,
});

test('a position that gets near its liquidation is felt, and the sheet leads to it', async () => {
  const warning = vi.spyOn(haptics, 'warning');
  const openManage = vi.fn();
  const watch = (positions: ServerPositionRow[] | null) => (
    <AppQueryProvider>
      <TicketContext value={{ openManage, openTicket: vi.fn() }}>
        <SafeScreenView>
          <MarginWatch positions={positions} />
        </SafeScreenView>
      </TicketContext>
    </AppQueryProvider>
  );
  const [near, far] = [[position('SOL', '95')], [position('SOL', '80')]];
  const { rerender } = await stage(watch(null));
  await rerender(watch(near));
  expect(warning).not.toHaveBeenCalled();
  await rerender(watch(far));
  await rerender(watch(near));
  expect(warning).toHaveBeenCalledTimes(1);

  await rerender(watch([...near, position('kPEPE', '80'), position('BTC', '')]));
  act(() => useDevFixtures.getState().requestMarginSheet());
  const line = button('Manage SOL, liquidation 5 percent away');
  await expect.element(line).toBeVisible();
  await takePictures('margin');
  await press(button('Reduce position'));
  expect(openManage).toHaveBeenCalledWith('SOL');
});

test('who has money is not asked for some before it is known', async () => {
  const { rerender } = await stage(<PortfolioCard />);
  await expect.element(button('Hide balance')).toHaveTextContent('—');
  expect(page.getByRole('button', { name: /Deposit/ }).query()).toBeNull();
  await rerender(<PortfolioCard total={0} today={{ pnlAbs: 0, pnlPct: 0 }} />);
  await expect.element(button('Deposit funds')).toBeVisible();
  await rerender(<PortfolioCard total={1234.5} today={{ pnlAbs: -3, pnlPct: -0.001 }} />);
  await expect.element(page.getByText('0.00%', { exact: true })).toBeVisible();
  await press(button('Hide balance'));
  await expect.element(button('Show balance')).toHaveTextContent('••••••');
  expect(page.getByText('−$3.00').query()).toBeNull();
});
