import { act } from 'react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { stage, until } from '@/ui/testStage';
import { UsMarketBadge } from './UsMarketBadge';

beforeEach(() => {
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true);
  vi.stubGlobal('fetch', () => new Promise(() => {}));
});
afterEach(() => vi.useRealTimers());

const badge = page.getByTestId('us-market-badge');
const passUntil = (at: string) =>
  act(() => vi.advanceTimersByTimeAsync(Date.parse(at) - Date.now()));

test('the badge changes with the exchanges, and into a holiday and a weekend', async () => {
  vi.useFakeTimers({ now: Date.parse('2026-07-02T07:00Z') });
  await stage(<UsMarketBadge symbol="xyz:TSLA" />);
  await until(() => expect(badge.query()).not.toBeNull());
  for (const [before, after, text] of [
    ['2026-07-02T07:59:59Z', '2026-07-02T08:00:01Z', 'Pre-market · 24/7 here'],
    ['2026-07-02T13:29:59Z', '2026-07-02T13:30:01Z', 'US market open'],
    ['2026-07-02T19:59:59Z', '2026-07-02T20:00:01Z', 'After-hours · 24/7 here'],
    ['2026-07-02T23:59:59Z', '2026-07-03T00:00:01Z', 'US market closed · 24/7 here'],
    // These no schedule announces: they are found within six hours.
    ['2026-07-03T03:59:59Z', '2026-07-03T10:00:01Z', 'US holiday · 24/7 here'],
    ['2026-07-04T03:59:59Z', '2026-07-04T10:00:01Z', 'Weekend · 24/7 here'],
  ] as const) {
    await passUntil(before);
    expect(badge.element().textContent).not.toBe(text);
    await passUntil(after);
    expect(badge.element().textContent).toBe(text);
  }
});

test('other markets say nothing', async () => {
  await stage(
    <>
      <UsMarketBadge symbol="BTC" />
      <UsMarketBadge symbol="xyz:SMSN" />
    </>,
  );
  expect(badge.query()).toBeNull();
});
