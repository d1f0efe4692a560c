/*
 * Draws a chart of 300 made-up candles in a browser and checks that its svg has as many elements
 * with 240 bars in view as with 12. In between it measures what frames of panning cost against
 * frames in which only a number changes, and leaves the ratio in the task's meta without asserting
 * on it. The test steers the mounted Host from outside through the module variable show, so Host
 * has to be staged first.
 */
import { act, useEffect, useState } from 'react';
import { expect, test, vi } from 'vitest';
import { cdp } from 'vitest/browser';
import { QText } from '@/ui/QText';
import { stage } from '@/ui/testStage';
import { hourlyCandles } from '../testing/candles';
import { ChartPicture } from './ChartPicture';
import { useChartModel } from './useChartModel';
import { useChartPlaces } from './useChartPlaces';

// Without it React tells the developer tools nothing of each drawing, which took over half of the
// time, and which no user pays.
vi.hoisted(() => Object.assign(console, { timeStamp: undefined }));

/**
 * Merged into vitest's own interface, so that task.meta accepts the field.
 */
declare module 'vitest' {
  interface TaskMeta {
    /** The main thread's time for a frame of panning, against one in which a number changes. */
    panPerNumber?: number;
  }
}

const FRAMES = 20;
/**
 * The close lies between 3 below and 3 above the open, within the wicks at 9, so rising, falling
 * and level candles all occur.
 */
const CANDLES = hourlyCandles(300).map((candle, i) => {
  const price = 1000 + 50 * Math.sin(i / 9);
  return { ...candle, open: price, high: price + 9, low: price - 9, close: price + (i % 7) - 3 };
});

const INITIAL = { offset: 0, number: 0, bars: 240 };
let show: (change: Partial<typeof INITIAL>) => void;

function Host() {
  const [{ offset, number, bars }, setShown] = useState(INITIAL);
  useEffect(() => {
    // Merges into the latest state, so a change of offset leaves number and bars as they are.
    show = (change) => setShown((shown) => ({ ...shown, ...change }));
  }, []);
  const drawing = useChartModel({
    coin: 'BTC',
    item: HOUR,
    candles: CANDLES,
    historyEnd: false,
    mainInds: MAIN_INDS,
    subInd: 'VOL',
    decimals: 1,
    width: 390,
    offset,
    bars,
    paneHeight: 300,
    subPaneHeight: 80,
  });
  const places = useChartPlaces({
    drawing,
    isExpired: false,
    price: 0,
    decimals: 1,
    compact: false,
  });
  return (
    <>
      <QText>{number}</QText>
      <ChartPicture
        drawing={drawing!}
        isExpired={false}
        rest={0}
        places={places}
        decimals={1}
        crosshair={null}
        hasPill={false}
        legendIndex={0}
      />
    </>
  );
}

/**
 * Both stand outside Host to keep their identity. Made anew in each render, they would defeat the
 * memo in useChartModel, and a frame with a new number would pay for a new model as well.
 */
const HOUR = { label: '1h', tf: '1h' } as const;
const MAIN_INDS = ['MA'] as const;

/** In seconds. */
async function busyTime(draw: (frame: number) => void): Promise<number> {
  const taskTime = async () => {
    const { metrics } = await cdp().send('Performance.getMetrics');
    return metrics.find(({ name }) => name === 'TaskDuration')!.value;
  };
  // The metric is a running total, hence the difference of two readings.
  const begin = await taskTime();
  for (let frame = 0; frame < FRAMES; frame += 1) {
    // One change for each frame; without the wait React could batch them into fewer drawings.
    await new Promise(requestAnimationFrame);
    draw(frame);
  }
  return (await taskTime()) - begin;
}

/**
 * Sorts the given array in place; of 7 times it takes the one at index 3.
 */
const median = (times: number[]): number => times.sort((a, b) => a - b)[times.length >> 1]!;

test('the drawing has as many elements for 240 candles as for 12', async ({ task }) => {
  await stage(<Host />);
  const shapes = () => document.querySelector('svg')!.querySelectorAll('*').length;
  const many = shapes();
  // By the thread's own clock, which stands while another process has the core.
  await cdp().send('Performance.enable', { timeDomain: 'threadTicks' });
  const pans: number[] = [];
  const numbers: number[] = [];
  // Pans and numbers take turns, so a slow spell of the machine weighs on both.
  for (let round = 0; round < 7; round += 1) {
    pans.push(await busyTime((frame) => show({ offset: frame % 50 })));
    numbers.push(await busyTime((frame) => show({ number: frame })));
  }
  task.meta.panPerNumber = median(pans) / median(numbers);
  // act has the new drawing finished before its elements are counted.
  await act(async () => show({ bars: 12 }));
  expect(shapes()).toBe(many);
});
