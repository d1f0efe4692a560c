/*
 * Builds the drawing of a chart from its candles, its view and its settings, and keeps the same
 * object until one of those inputs changes. The model is wrapped together with the coin, candles
 * and flags it was made from, so that a drawing can still be understood after the chart has moved
 * on to other inputs.
 */
import { useMemo } from 'react';
import { priceDecimals } from '@/lib/priceFormat';
import { isVenueSpotCoin } from '@/lib/venueCoin';
import type { Candles } from '@/venue/candles/candle';
import type { ChartView } from '../gestures/chartGestures';
import type { IntervalItem } from '../intervals/intervals';
import { buildChartModel } from '../model/chartModel';
import type { MainIndicator, SubIndicator } from '../model/mainStudies';
import type { Drawing } from '../waiting/useKeptDrawing';
import { axisStepSeconds } from '../window/slotTime';

interface ChartModelNeeds extends Pick<ChartView, 'offset' | 'bars'> {
  coin: string;
  baseLabel?: string;
  item: IntervalItem;
  candles: Candles;
  historyEnd: boolean;
  mainInds: readonly MainIndicator[];
  subInd: SubIndicator;
  decimals: number;
  width: number;
  paneHeight: number;
  subPaneHeight: number;
}

/** The picture of what is in view: another one only when something of it has changed. */
export function useChartModel({
  coin,
  baseLabel,
  item,
  candles,
  historyEnd,
  mainInds,
  subInd,
  decimals,
  width,
  offset,
  bars,
  paneHeight,
  subPaneHeight,
}: ChartModelNeeds): Drawing | null {
  // By identity: whatever is drawn of a picture is drawn again with another one.
  return useMemo(() => {
    const line = item.line === true;
    // An interval that is missing from LONG_BARS counts as intraday, so a new one of a day or more
    // has to be added there.
    const intraday = !LONG_BARS.includes(item.tf);
    const axisStep = axisStepSeconds(item);
    // The names are sorted for the key, so the order of choosing makes no difference: B, A and A,
    // B both give "A,B". The copy keeps the sort from reordering the caller's array.
    const model = buildChartModel({
      candles,
      width,
      offset,
      bars,
      historyEnd,
      mainKey: [...mainInds].sort().join(','),
      subInd,
      line,
      intraday,
      axisStep,
      coin,
      baseLabel,
      decimals,
      paneHeight,
      subPaneHeight,
    });
    // Without a model there is no drawing either, not one with an empty model.
    return model && { coin, model, line, intraday, subInd, candles, axisStep };
  }, [
    coin,
    baseLabel,
    item,
    candles,
    historyEnd,
    mainInds,
    subInd,
    decimals,
    width,
    offset,
    bars,
    paneHeight,
    subPaneHeight,
  ]);
}

/**
 * Compared with case, so "1M" does not match "1m".
 */
const LONG_BARS: readonly string[] = ['1D', '3D', '1w', '1M'];

/** Of a coin's prices. */
export const chartDecimals = (coin: string, price: number): number =>
  priceDecimals(price, undefined, isVenueSpotCoin(coin) ? 'spot' : 'perp');
