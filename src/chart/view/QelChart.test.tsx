/*
 * Tests the chart in a real browser against a fake venue, mainly for what is drawn again and what
 * is requested. Four components are spied on but still render, so their calls count as drawings.
 * Most tests call `show` first, which waits until the legend proves that candles have arrived, and
 * then act through fingers, clicks, stream messages or the setters that `Host` hands out.
 */
import { act, useState } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { HOUR_MS } from '@/lib/durations';
import { finger, stage, takePictures, until } from '@/ui/testStage';
import { fakeBrowserVenue } from '@/venue/testing/fakeBrowserVenue';
import { useChartPrefs } from '../intervals/chartPrefs';
import { CandlePlot } from './CandlePlot';
import { IndicatorRow } from './IndicatorRow';
import { IntervalRow } from './IntervalRow';
import { LastPriceLine } from './LastPriceLine';
import { QelChart } from './QelChart';

// With `spy` the real component keeps running and its calls are recorded. A plain mock would leave
// nothing on screen to touch or to look for.
vi.mock('./CandlePlot', { spy: true });
vi.mock('./IndicatorRow', { spy: true });
vi.mock('./IntervalRow', { spy: true });
vi.mock('./LastPriceLine', { spy: true });

const venue = fakeBrowserVenue();
const { pass, say } = venue;

interface SnapshotRequest {
  coin: string;
  startTime: number;
  endTime: number;
}

/** Rises and falls, and never repeats itself within a view. */
const candleAt = (t: number) => {
  // The sine turns once in about 56 hours, and the small steady rise keeps one wave from equalling
  // the next. The price depends on the time alone, so a candle that is asked for twice comes back
  // the same.
  const price = 100 + 10 * Math.sin(t / HOUR_MS / 9) + (t / HOUR_MS) * 0.001;
  const text = (value: number) => value.toFixed(3);
  return {
    t,
    o: text(price),
    h: text(price + 1),
    l: text(price - 1),
    c: text(price + 0.5),
    v: '5',
  };
};

function candlesFor({ startTime, endTime }: SnapshotRequest) {
  // Rounds the start up to a full hour and includes the end. From 0.5 h to 3.2 h the first candle
  // is at 1 h and the length is floor(2.2) + 1 = 3, giving 1, 2 and 3 h.
  const first = Math.ceil(startTime / HOUR_MS) * HOUR_MS;
  return Array.from({ length: Math.floor((endTime - first) / HOUR_MS) + 1 }, (_, i) =>
    candleAt(first + i * HOUR_MS),
  );
}

beforeEach(() => {
  // The store outlives a single test, so `byCoin` is replaced as a whole here. Otherwise an
  // interval chosen in one test would carry over to the next.
  useChartPrefs.setState({ byCoin: { BTC: { interval: '1h' }, ETH: { interval: '1h' } } });
  venue.answerWith(({ type, req }) =>
    type === 'candleSnapshot' ? candlesFor(req as SnapshotRequest) : {},
  );
});

/**
 * Lets a test reach into the mounted `Host`. The empty setters are replaced at its first render.
 */
const host = { drawn: 0, setPrice: (_: number) => {}, setCoin: (_: string) => {} };

function Host({ onDrawn }: { onDrawn: () => void }) {
  const [price, setPrice] = useState(100);
  const [coin, setCoin] = useState('BTC');
  // Called while rendering, so it counts each drawing of the page itself.
  onDrawn();
  Object.assign(host, { setPrice, setCoin });
  return <QelChart coin={coin} price={price} />;
}

const drawn = {
  host: () => host.drawn,
  candles: () => vi.mocked(CandlePlot).mock.calls.length,
  rows: () => vi.mocked(IntervalRow).mock.calls.length + vi.mocked(IndicatorRow).mock.calls.length,
  lastPrice: () => vi.mocked(LastPriceLine).mock.calls.length,
};

/** What is drawn again while this happens. */
async function drawnBy(happen: () => Promise<unknown>) {
  // The counts must be cleared right before the action, or the drawings of the first load would be
  // included. The result lists names in the order of `drawn`, which the expected arrays rely on.
  vi.clearAllMocks();
  host.drawn = 0;
  await happen();
  return Object.entries(drawn)
    .filter(([, count]) => count() > 0)
    .map(([part]) => part);
}

async function show() {
  await stage(<Host onDrawn={() => (host.drawn += 1)} />);
  await pass(1000);
  // The legend is written only from a model, so its text shows that the candles have been loaded
  // and drawn.
  await until(() => expect(page.getByText('MA(7):').query()).not.toBeNull());
}

test('a trade draws the last price, and not the candles', async () => {
  await show();
  const trade = () => act(async () => host.setPrice(101));
  // The host is in the list because it holds the price in its own state.
  expect(await drawnBy(trade)).toEqual(['host', 'lastPrice']);
});

test('a pan draws neither the page nor the rows around the chart', async () => {
  await show();
  const pan = async () => {
    const { x, y } = page.getByTestId('chart').element().getBoundingClientRect();
    await finger.down(x + 100, y + 100);
    // Four moves of the finger, at 10, 30, 50 and 70 pixels from where it went down.
    for (let moved = 10; moved < 90; moved += 20) await finger.move(x + 100 + moved, y + 100);
    await pass(20);
    await finger.up();
    await pass(20);
  };
  expect(await drawnBy(pan)).toEqual(['candles']);
});

test('an older page that fails is asked for again while the view stands at the edge', async () => {
  await show();
  const olderPages = () => venue.reads('candleSnapshot').length;
  const before = olderPages();
  venue.answerWith(() => new Response(null, { status: 500 }));
  const { x, y } = page.getByTestId('chart').element().getBoundingClientRect();
  // Each pan drags 300 pixels towards the past. The loop ends as soon as another request is seen,
  // and after 20 pans at the latest, so a missing request fails the test instead of hanging it.
  for (let pan = 0; pan < 20 && olderPages() === before; pan += 1) {
    await finger.down(x + 20, y + 100);
    for (let moved = 50; moved <= 300; moved += 50) await finger.move(x + 20 + moved, y + 100);
    await pass(20);
    await finger.up();
    await pass(500);
  }
  const asked = olderPages();
  expect(asked).toBeGreaterThan(before);
  await pass(2000);
  // Exactly one more within two seconds: the page is asked for again with no further touch, but
  // not over and over.
  expect(olderPages()).toBe(asked + 1);
});

test('each interval is read once, and the stream keeps it up', async () => {
  await show();
  const reads = venue.reads('candleSnapshot').length;
  expect(reads).toBeLessThanOrEqual(1);
  for (let second = 0; second < 60; second += 1) {
    // The same current candle is sent each second for a minute, in which no further snapshot may
    // be read.
    say('candle', { ...candleAt(Math.floor(Date.now() / HOUR_MS) * HOUR_MS), s: 'BTC', i: '1h' });
    await pass(1000);
  }
  expect(venue.reads('candleSnapshot')).toHaveLength(reads);
});

test('another market shows nothing of the last one, another interval keeps its picture', async () => {
  await show();
  await takePictures('chart');
  // A promise that never settles holds the new interval in its loading state, so only the kept
  // picture can be on screen.
  venue.answerWith(() => new Promise(() => {}));
  await act(() => page.getByRole('button', { name: '4h', exact: true }).click());
  expect(page.getByText('MA(7):').query()).not.toBeNull();
  // After this wait the kept picture has expired: the legend is gone, while the drawing itself
  // remains.
  await pass(1100);
  expect(page.getByText('MA(7):').query()).toBeNull();
  expect(document.querySelector('[data-testid=chart] svg')).not.toBeNull();

  await act(async () => host.setCoin('SOL'));
  expect(document.querySelector('[data-testid=chart] svg')).toBeNull();
});

test('in a sheet no legend takes room from the chart, however long it is', async () => {
  const mainInds = ['MA', 'EMA', 'BOLL', 'SAR', 'AVL', 'SUPER'];
  useChartPrefs.setState({ byCoin: { BTC: { interval: '1h', mainInds } } });
  await stage(<QelChart coin="BTC" price={100} compact paneHeightPx={90} />);
  await pass(1000);
  await until(() => expect(page.getByText('EMA(99):').query()).not.toBeNull());
  await pass(1000);
  // The compact chart has no lower pane, so its frame must be exactly the 90 pixels asked for.
  expect(page.getByTestId('chart').element().clientHeight).toBe(90);
});
