/*
 * Puts together the whole chart of one market: interval row, legend, picture, touches, quick order
 * pill and indicator row. The user's choices name a series, its candles are loaded, and with the
 * current view they become a model that the picture and the legend are drawn from. While a new
 * series loads, the previous drawing of the same market may stand in for it. The placeholder,
 * error and retry states are shown only while there is no model. A view that nears the oldest
 * candle loads more of them.
 */
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { fmtPrice } from '@/lib/priceFormat';
import { Dimmed } from '@/ui/loading/Dimmed';
import { FadeIn } from '@/ui/loading/FadeIn';
import { SLOT_DENSE_BELOW } from '@/ui/loading/slotSizes';
import { StateSlot } from '@/ui/loading/StateSlot';
import { useQuietStuck } from '@/ui/loading/useQuietStuck';
import { useChartTouches } from '../gestures/useChartTouches';
import { useChartView } from '../gestures/useChartView';
import { PRICE_SCALE_WIDTH_PX, TIME_AXIS_HEIGHT_PX } from '../model/chartModel';
import type { ChartOverlays, Tone } from '../overlays/chartOverlays';
import { quickOrderPill } from '../overlays/quickOrderPill';
import { ChartPlaceholder } from '../waiting/ChartPlaceholder';
import { useChartStuckWatch } from '../waiting/useChartStuckWatch';
import { useKeptDrawing } from '../waiting/useKeptDrawing';
import { nearOldestLoaded } from '../window/visibleWindow';
import { ChartLegend, ChartLegendLine } from './ChartLegend';
import { ChartPicture } from './ChartPicture';
import { CompactButtons } from './CompactButtons';
import { IndicatorRow } from './IndicatorRow';
import { IntervalRow, MoreIntervals } from './IntervalRow';
import { IntervalsSheet } from './IntervalsSheet';
import { QUICK_PILL_HEIGHT_PX, QuickPill } from './QuickPill';
import { useChartChoices } from './useChartChoices';
import { useChartLoad } from './useChartLoad';
import { chartDecimals, useChartModel } from './useChartModel';
import { takenHeights, useChartPlaces } from './useChartPlaces';

/**
 * The full chart's frame is 300 + 80 = 380 high. A compact one has no lower pane and takes 200
 * unless told otherwise.
 */
const CHART_PANE_HEIGHT_PX = 300;
const COMPACT_PANE_HEIGHT_PX = 200;
const SUB_PANE_HEIGHT_PX = 80;

export interface QelChartProps {
  /** The market's name at the venue. */
  coin: string;
  /** The last one, as far as it is known. */
  price?: number;
  /** True while a gesture lasts: the page around must not scroll. */
  onInteracting?: (isInteracting: boolean) => void;
  /** The small chart of a sheet, with these three of its own. */
  compact?: boolean;
  /**
   * Read only when `compact` is set. The full chart keeps its own height.
   */
  paneHeightPx?: number;
  onExpand?: () => void;
  onCollapse?: () => void;
  entryPx?: number;
  entryTone?: Tone;
  /** How the market's asset is called on screen. */
  baseLabel?: string;
  overlays?: ChartOverlays;
  /** With it the crosshair stays when it is let go, and offers an order at its price. */
  onQuickOrder?: (price: number) => void;
}

/**
 * Kept outside the component so that the default is the same function at each render.
 */
const NOBODY = () => {};

/** The candles of one market. */
export function QelChart({
  coin,
  price = 0,
  onInteracting = NOBODY,
  compact = false,
  paneHeightPx = COMPACT_PANE_HEIGHT_PX,
  onExpand,
  onCollapse,
  entryPx,
  entryTone,
  baseLabel,
  overlays,
  onQuickOrder,
}: QelChartProps) {
  const { t } = useTranslation('qel');
  const { width } = useWindowDimensions();
  const choices = useChartChoices(coin, compact);
  const { series, row, mainInds, subInd, setInterval } = choices;
  const { label, item } = series;
  // Names what is loaded and viewed, such as 'BTC|1h'. A new coin and a new interval both make a
  // new key.
  const seriesKey = `${coin}|${label}`;
  const [isChoosing, setIsChoosing] = useState(false);

  const paneHeight = compact ? paneHeightPx : CHART_PANE_HEIGHT_PX;
  const subPaneHeight = compact ? 0 : SUB_PANE_HEIGHT_PX;
  const frameHeight = paneHeight + subPaneHeight;

  const load = useChartLoad(coin, seriesKey, series);
  const { candles, historyEnd, phase, loadOlder } = load;
  const { view, show, crosshair, setCrosshair } = useChartView(seriesKey);
  const { offset, bars, rest } = view;
  // Nothing comes back until there is something to draw. The default price of 0 counts as unknown,
  // so the decimals are then taken from the newest close, and from 1 without candles.
  const present = useChartModel({
    coin,
    baseLabel,
    item,
    candles,
    historyEnd,
    mainInds,
    subInd,
    decimals: chartDecimals(coin, price || candles.at(-1)?.close || 1),
    width,
    offset,
    bars,
    paneHeight,
    subPaneHeight,
  });
  const model = present?.model ?? null;
  const isWaiting = phase === 'quiet' || phase === 'placeholder';
  // Hands back an earlier drawing for the time of waiting, and tells when it has become too old to
  // pass for the current one.
  const { kept, isExpired } = useKeptDrawing(coin, present, isWaiting);
  const drawing = present ?? kept;
  // Worked out again because a kept drawing may be on screen while the new series has no candles.
  // Its latest close then stands in for a missing price.
  const decimals = chartDecimals(coin, price || drawing?.model.latest.close || 1);

  // -1 stands for no model.
  const start = model?.start ?? -1;
  // The effect doesn't read `seriesKey`, but needs it among its dependencies: another series can
  // have the same `start` and `bars`, and would otherwise not be checked.
  useEffect(() => {
    if (nearOldestLoaded(start, bars)) loadOlder();
  }, [start, bars, seriesKey, loadOlder]);

  // Watches for stale data with nothing to draw. With a model on screen, stale data only dims the
  // chart.
  const stuck = useQuietStuck(phase === 'stale' && !model, load.restart);
  // The slot isn't given 'stale' as such. It shows the placeholder until the wait counts as stuck,
  // and then the failure with its retry. Other phases pass unchanged.
  const slotPhase = phase === 'stale' ? (stuck.stuck ? 'failed' : 'placeholder') : phase;
  useChartStuckWatch({
    coin,
    label,
    drawn: model !== null,
    loading: load.isReading,
    failed: !model && (slotPhase === 'failed' || load.hasError),
    retry: load.restart,
  });
  const { touches, leave } = useChartTouches({
    // Only the present model is offered to the touches. A kept drawing belongs to another series,
    // and its candles and prices must not be picked from.
    model: () => model,
    show,
    setCrosshair,
    onInteracting,
    keepsCrosshair: () => onQuickOrder !== undefined,
  });

  // Without a model the crosshair has nothing to point at, so neither it nor the pill is shown
  // over a kept drawing.
  const cross = model && crosshair;
  // An expired drawing loses its legend, so that old figures aren't read as current ones.
  const legendModel = isExpired ? null : (drawing?.model ?? null);
  const lastIndex = (legendModel?.c.length ?? 1) - 1;
  // Without a crosshair the legend shows the newest candle. With 120 candles the last index is
  // 119, and a crosshair at 125 is held to 119. Without a model the index is 0.
  const legendIndex = Math.min(cross?.i ?? lastIndex, lastIndex);
  const legend = { model: legendModel, mainInds, index: legendIndex, decimals };
  const places = useChartPlaces({
    drawing,
    isExpired,
    price,
    entryPx,
    decimals,
    overlays,
    compact,
  });
  // Offered only while the crosshair stands on a candle that exists: a missing index becomes -1,
  // which finds none. The places must be known by now, since the pill avoids the heights they
  // take.
  const pill =
    model && cross && model.c[cross.i ?? -1] && onQuickOrder
      ? quickOrderPill(model.priceAt(cross.y), price || model.latest.close, {
          crossY: cross.y,
          paneH: model.paneH,
          pillH: QUICK_PILL_HEIGHT_PX,
          decimalsOf: (at) => chartDecimals(coin, at),
          avoid: takenHeights(places),
        })
      : null;
  // The picture and the legend share this, so they dim together.
  const isDimmed = isExpired || (model !== null && load.isOld);

  // A kept drawing gets a `rest` of 0, since the view's own value belongs to the series being
  // loaded. The placeholder is left out when a drawing is kept, or the two would lie over each
  // other. A retry goes to `stuck.reload` when the wait was stuck and to `load.retry` otherwise.
  // In compact form the slot's height stays below the dense threshold, however tall the frame is.
  return (
    <View>
      <IntervalRow items={row} selected={label} onSelect={setInterval}>
        {compact ? (
          <CompactButtons onExpand={onExpand} onCollapse={onCollapse} />
        ) : (
          <MoreIntervals
            selected={row.some((shown) => shown.label === label) ? null : label}
            onPress={() => setIsChoosing(true)}
          />
        )}
      </IntervalRow>
      <Dimmed on={isDimmed}>
        {compact ? (
          <ChartLegendLine {...legend} />
        ) : (
          <ChartLegend {...legend} heightKey={`${coin}|${mainInds.join()}`} />
        )}
      </Dimmed>
      <View {...touches} testID="chart" style={[styles.frame, { height: frameHeight }]}>
        {drawing ? (
          <Dimmed on={isDimmed} style={styles.picture}>
            <FadeIn rerunKey={coin} style={styles.picture}>
              <ChartPicture
                drawing={drawing}
                isExpired={isExpired}
                rest={model ? rest : 0}
                places={places}
                decimals={decimals}
                entryTone={entryTone}
                overlays={overlays}
                crosshair={cross}
                hasPill={pill !== null}
                legendIndex={legendIndex}
              />
            </FadeIn>
          </Dimmed>
        ) : null}
        {pill && onQuickOrder && <QuickPill {...pill} onOrder={onQuickOrder} onTouch={leave} />}
        {!model && (
          <StateSlot
            phase={slotPhase}
            onRetry={stuck.stuck || stuck.retrying ? stuck.reload : load.retry}
            retrying={stuck.retrying || load.retrying}
            empty={{ line: t('chart.noData') }}
            minHeight={compact ? Math.min(frameHeight, SLOT_DENSE_BELOW - 1) : frameHeight}
          >
            {!kept && (
              <ChartPlaceholder
                width={width}
                chartH={paneHeight}
                subH={subPaneHeight}
                timeAxisH={TIME_AXIS_HEIGHT_PX}
                scaleW={PRICE_SCALE_WIDTH_PX}
                line={item.line}
                lastPriceText={price > 0 ? fmtPrice(price, decimals) : undefined}
              />
            )}
          </StateSlot>
        )}
      </View>
      {!compact && (
        <>
          <IndicatorRow
            mainInds={mainInds}
            onToggle={choices.toggleMainInd}
            subInd={subInd}
            onSubInd={choices.setSubInd}
          />
          <IntervalsSheet
            open={isChoosing}
            selected={label}
            onSelect={setInterval}
            onClose={() => setIsChoosing(false)}
          />
        </>
      )}
    </View>
  );
}

/**
 * The picture takes no touches, so they reach the frame that carries the handlers. The pill lies
 * outside the picture and can still be pressed. The frame cuts off what reaches past its edges.
 */
const styles = StyleSheet.create({
  frame: { overflow: 'hidden' },
  picture: { position: 'absolute', inset: 0, pointerEvents: 'none' },
});
