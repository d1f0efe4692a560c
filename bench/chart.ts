import { buildChartModel } from '@/chart/model/chartModel';
import { hourlyCandles } from '@/chart/testing/candles';
import { modelInput } from '@/chart/testing/modelInput';
import { timesAsLong, type Bench } from './bench';

const benches: Bench[] = [
  { name: 'chart-frame', mark: 4, measure: chartFrame },
  // Indicators look at all candles, a step of panning at those in view.
  { name: 'chart-history', mark: 1.5, measure: chartHistory },
];

export default benches;

/** The main thread's time for a frame of panning over 240 candles, against one changing number. */
async function chartFrame(): Promise<number> {
  const { startVitest } = await import('vitest/node');
  const vitest = await startVitest('test', ['src/chart/view/panFrames.test.tsx'], {
    project: 'screens',
    watch: false,
    reporters: [{}],
  });
  const ratios = vitest.state
    .getTestModules()
    .flatMap(({ children }) => [...children.allTests()])
    .map((test) => test.meta().panPerNumber);
  await vitest.close();
  return ratios[0] ?? NaN;
}

/** A step of panning with 2,000 candles loaded, against one with 300. */
function chartHistory(): number {
  const pan = (count: number) => {
    const candles = hourlyCandles(count);
    const mainKey = 'AVL,BOLL,EMA,MA,SAR,SUPER';
    return () => {
      for (let offset = 0; offset < 200; offset += 1) {
        buildChartModel(modelInput({ candles, offset, mainKey, subInd: 'MACD' }));
      }
    };
  };
  return timesAsLong(pan(2000), pan(300));
}
