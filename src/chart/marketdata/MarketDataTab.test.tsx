/*
 * Runs the market data tab in a real browser page inside an expo-router tree, with the venue and
 * the backend replaced by fakes. The fake backend notes each series request in `asked`, and the
 * tests let time pass with `pass` and then compare what was asked. The variables `status`, `asked`
 * and `isBackendDown` steer the fakes and are reset before each test; a test that needs another
 * `status` or `isBackendDown` must set it before `open`.
 */
import { ExpoRoot, router, Stack } from 'expo-router';
import { act, useState, type ComponentType } from 'react';
import { Button } from 'react-native';
import { beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { AuthContext, type AuthContextValue, type AuthStatus } from '@/auth/authContext';
import { api } from '@/core/backend/api';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { HOUR_MS } from '@/lib/durations';
import { stage } from '@/ui/testStage';
import { ScreenRest } from '@/venue/screen/ScreenRest';
import { fakeBrowserVenue } from '@/venue/testing/fakeBrowserVenue';
import { MarketDataTab } from './MarketDataTab';
import { useMarketDataPrefs } from './series/marketDataPrefs';

const { pass, answerWith } = fakeBrowserVenue();
const DATA = '/v1/markets/{symbol}/data';

let status: AuthStatus = 'authenticated';
let asked: string[] = [];
let isBackendDown = false;

/**
 * The button unmounts the tab while the page itself stays, which is a different way of leaving
 * than pushing another route.
 */
function Shown() {
  const [isShown, setIsShown] = useState(true);
  return (
    <ScreenRest>
      <Button title="Other tab" onPress={() => setIsShown(!isShown)} />
      {isShown && <MarketDataTab symbol="BTC" fundingRate={0.0001} />}
    </ScreenRest>
  );
}

const screens: Record<string, ComponentType> = {
  './_layout.tsx': () => (
    <AuthContext value={{ status } as AuthContextValue}>
      <AppQueryProvider>
        <Stack screenOptions={{ headerShown: false }} />
      </AppQueryProvider>
    </AuthContext>
  ),
  './index.tsx': Shown,
  './other.tsx': () => null,
};
/**
 * Has the shape of a bundler's require context, which ExpoRoot expects: a function that loads a
 * file, with `keys`, `resolve` and `id`.
 */
const files = Object.assign((file: string) => ({ default: screens[file] }), {
  keys: () => Object.keys(screens),
  resolve: (file: string) => file,
  id: 'test',
});

beforeEach(() => {
  queryClient.clear();
  useMarketDataPrefs.setState(useMarketDataPrefs.getInitialState());
  // With this flag at false BackendSections leaves out TakerSection, so the expected requests are
  // for basis and oi alone.
  queryClient.setQueryData(queryKeys.builderFee, { takerVolumeEnabled: false });
  status = 'authenticated';
  asked = [];
  isBackendDown = false;
  // Three hourly rows, the oldest first, from 0.00003 down to 0.00001.
  answerWith(() =>
    [3, 2, 1].map((ago) => {
      return { time: Date.now() - ago * HOUR_MS, fundingRate: `0.0000${ago}`, premium: '0' };
    }),
  );
  vi.spyOn(api, 'GET').mockImplementation((async (path: string, options: never) => {
    // Other paths get an answer too, but are not noted in `asked`.
    if (path !== DATA) return { data: { takerVolumeEnabled: false } };
    const { metric, interval } = (options as { params: { query: Record<string, string> } }).params
      .query;
    asked.push(`${metric} ${interval}`);
    // The failure is returned as a value, not thrown. It comes after the note, so failed requests
    // count as asked.
    if (isBackendDown) return { error: {} };
    // Points from ten, five and zero minutes ago, the same for each metric and interval.
    const points = [2, 1, 0].map((ago) => {
      const t = new Date(Date.now() - ago * 300_000).toISOString();
      return { t, oi: `${10 + ago}`, mark: `${100 + ago}`, index: '100' };
    });
    return { data: { points } };
  }) as never);
});

async function open() {
  await stage(<ExpoRoot context={files as never} location="/" />);
  await pass(3000);
}

/**
 * Empties the list as it reads it, so each call tells only what was asked since the last one.
 * Sorted, because the order of the requests does not matter.
 */
const news = () => asked.splice(0).sort();
/**
 * SectionCard draws a legend only together with a plot, so this count shows whether the basis
 * chart is there.
 */
const legends = () => page.getByText('Index Price').elements().length;

async function tap(name: string) {
  await act(() => page.getByRole('button', { name, exact: true }).click());
  await pass(1000);
}

async function choose(change: (prefs: ReturnType<typeof useMarketDataPrefs.getState>) => void) {
  act(() => change(useMarketDataPrefs.getState()));
  await pass(1000);
}

test('each series is read once a minute, and only while it is looked at', async () => {
  await open();
  expect(news()).toEqual(['basis 5m', 'oi 5m']);
  await pass(60_000);
  expect(news()).toEqual(['basis 5m', 'oi 5m']);

  // The mode changes only how the points are drawn, so no request may follow.
  await choose(({ setOiMode }) => setOiMode('double'));
  expect(news()).toEqual([]);
  // Going back to 5m and then to 1h again must be answered from the cache: three switches, one
  // request.
  for (const interval of ['1h', '5m', '1h'] as const) {
    await choose(({ setInterval }) => setInterval('basis', interval));
  }
  expect(news()).toEqual(['basis 1h']);

  // Ninety seconds is longer than the minute between reads, so a series still being read would
  // show up.
  act(() => router.push('/other'));
  await pass(90_000);
  expect(news()).toEqual([]);
  act(() => router.back());
  await pass(1000);
  expect(news()).toEqual(['basis 1h', 'oi 5m']);
  await tap('Other tab');
  await pass(90_000);
  expect(news()).toEqual([]);
});

test('signed out only the venue is asked', async () => {
  status = 'unauthenticated';
  await open();
  expect(asked).toEqual([]);
  await expect.element(page.getByText('Funding Rate (1h): 0.0100%')).toBeVisible();
  // Each card is a group; only the funding card is left, as its history comes from the venue.
  expect(page.getByRole('group').elements()).toHaveLength(1);
});

test('charts appear by themselves once the backend is back', async () => {
  isBackendDown = true;
  await open();
  expect(legends()).toBe(0);
  const dates = page.getByText(/^\d\d-\d\d$/); // of the funding's chart
  // The browser tells the width of a chart in its own time.
  await expect.element(dates.first()).toBeVisible();
  expect(dates.elements()).toHaveLength(3);
  isBackendDown = false;
  // Nobody taps or reloads: the next read, a minute later, has to bring the chart.
  await pass(60_000);
  expect(legends()).toBe(1);
});
