import { ScrollView } from 'react-native';
import { beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { api } from '@/core/backend/api';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { queryClient } from '@/core/cache/queryClient';
import { finger, press, stage, takePictures } from '@/ui/testStage';
import { colors } from '@/ui/tokens';
import type { Candle } from '@/venue/candles/candle';
import { useHlCandles } from '@/venue/candles/useHlCandles';
import { ChartView } from './ChartView';
import { loadChartPage } from './loadChartPage';

vi.mock('@/venue/candles/useHlCandles');
vi.mock('./loadChartPage', { spy: true });

const AVATAR = `data:image/svg+xml,${encodeURIComponent(
  '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 2 2"><path fill="#c60" d="M0 0h2v2H0z"/></svg>',
)}`;

/** A quiet wave around a price. */
const waveAround = (price: number): Candle[] =>
  Array.from({ length: 120 }, (_, index) => {
    const open = price * (1 + Math.sin(index / 9) / 50);
    const close = price * (1 + Math.sin((index + 1) / 9) / 50);
    const [low = 0, high = 0] = [open, close].sort((one, other) => one - other);
    const time = 1_790_000_100 + 900 * index;
    return { time, open, close, low: low * 0.997, high: high * 1.003, volume: 5 + (index % 7) };
  });

beforeEach(() => {
  queryClient.clear();
  const markets = [
    { symbol: 'BTC', szDecimals: 5 },
    { symbol: 'kPEPE', szDecimals: 0 },
  ];
  vi.spyOn(api, 'GET').mockResolvedValue({ data: markets, response: new Response() } as never);
  vi.mocked(useHlCandles).mockImplementation(
    (symbol) => ({ candles: waveAround(symbol === 'BTC' ? 61_234 : 0.0098) }) as never,
  );
});

const chartsReady = (count: number) =>
  new Promise<void>((resolve) => {
    addEventListener('message', ({ data }) => {
      if (data === '{"type":"ready"}' && --count === 0) resolve();
    });
  });

test('who rests a finger on the chart reads its candle, until the finger leaves', async () => {
  const ready = chartsReady(2);
  await stage(
    <AppQueryProvider>
      <ScrollView
        style={{ backgroundColor: colors.bg.base }}
        contentContainerStyle={{ padding: 16, gap: 16 }}
      >
        <ChartView
          symbol="BTC"
          risk={{ entry: 61_000, liq: 60_200, tp: 62_300, sl: 60_500 }}
          entryAvatar={AVATAR}
        />
        <ChartView
          symbol="kPEPE"
          minimal
          risk={{ entry: 0.0098, liq: 0.0097, tp: 0.00995 }}
          entryAvatar={AVATAR}
        />
      </ScrollView>
    </AppQueryProvider>,
  );
  const chart = page.getByTestId('chart-touches');
  const { x, y } = chart.first().element().getBoundingClientRect();
  const readout = page.getByText(/^O \$6\d,\d{3}\.\d\d$/);

  await ready;
  await finger.down(x + 100, y + 100);
  await expect.element(readout).toBeVisible();
  await takePictures('chart');
  await finger.up();
  await expect.element(readout).not.toBeInTheDocument();
});

test('a chart whose code did not load says so, and can be tried again', async () => {
  vi.mocked(loadChartPage).mockRejectedValueOnce(new Error('Offline.'));
  await stage(
    <AppQueryProvider>
      <ChartView symbol="BTC" />
    </AppQueryProvider>,
  );
  await expect.element(page.getByText("The chart didn't load — try again.")).toBeVisible();
  await takePictures('chart-failed');
  await press(page.getByRole('button', { name: 'Try again' }));
  await expect.element(page.getByTitle('Chart of BTC')).toBeVisible();
});
