import { useLayoutEffect, useState } from 'react';
import { useDelayedFlag } from '@/ui/loading/useDelayedFlag';
import type { Candles } from '@/venue/candles/candle';
import type { ChartModel } from '../model/chartModel';
import type { SubIndicator } from '../model/mainStudies';

/** How long the last interval's picture stays as it was while another one loads. Then it is dimmed. */
export const KEPT_MARK_AFTER_MS = 1000;

/** A picture of a chart, with all that it was made of. */
export interface Drawing {
  coin: string;
  model: ChartModel;
  line: boolean;
  /** Its bars are shorter than a day. */
  intraday: boolean;
  subInd: SubIndicator;
  candles: Candles;
  axisStep: number | null;
}

/**
 * The last picture of the same coin, for as long as its next one loads.
 *
 * @param drawing the present one, if there is one
 * @param isLoading nothing is known yet of what will come
 */
export function useKeptDrawing(coin: string, drawing: Drawing | null, isLoading: boolean) {
  // What is kept changes without a drawing of its own, which the compiler cannot see.
  'use no memo';
  const [memory] = useState(createMemory);
  const kept = !drawing && isLoading ? memory.of(coin) : null;
  useLayoutEffect(() => memory.keep(drawing ?? kept));
  return { kept, isExpired: useDelayedFlag(kept !== null, KEPT_MARK_AFTER_MS) };
}

function createMemory() {
  let last: Drawing | null = null;
  return {
    of: (coin: string) => (last?.coin === coin ? last : null),
    keep(drawing: Drawing | null) {
      last = drawing;
    },
  };
}
