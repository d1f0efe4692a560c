import type { ChartModelInput } from '../model/chartModel';
import { hourlyCandles } from './candles';

/** A full chart of 300 hours on a phone. */
export const modelInput = (changes: Partial<ChartModelInput> = {}): ChartModelInput => ({
  candles: hourlyCandles(300),
  width: 390,
  offset: -6,
  bars: 56,
  historyEnd: false,
  mainKey: 'MA',
  subInd: 'VOL',
  line: false,
  intraday: true,
  axisStep: 3600,
  coin: 'BTC',
  decimals: 1,
  paneHeight: 300,
  subPaneHeight: 80,
  ...changes,
});
