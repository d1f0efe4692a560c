/*
 * Checks that the funding chip takes its colour from the sign of the rate.
 */
import { expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { stage } from '@/ui/testStage';
import { qel } from '@/ui/tokens';
import { MetricCell } from './MetricCell';

/**
 * The change is positive, so the negative rate would get the wrong colour if the chip went by the
 * change.
 */
const ROW = { symbol: 'BTC', name: 'Bitcoin', price: 1, change24hPct: 5, isFavorite: false };

test.each([
  [0.0001, qel.up],
  [-0.0001, qel.down],
])('a funding rate of %f has its own colour, not that of the price', async (rate, color) => {
  await stage(<MetricCell row={{ ...ROW, fundingRate: rate }} metric="funding" stale={false} />);
  const chip = page.getByText(/%/).element().parentElement;
  await expect.element(chip).toHaveStyle({ backgroundColor: color });
});
