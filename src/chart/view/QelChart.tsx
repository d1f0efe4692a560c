import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { fmtPrice, priceDecimals } from '@/lib/priceFormat';
import { isVenueSpotCoin } from '@/lib/venueCoin';
import { Dimmed } from '@/ui/loading/Dimmed';
import { FadeIn } from '@/ui/loading/FadeIn';
import { SLOT_DENSE_BELOW } from '@/ui/loading/slotSizes';
import { StateSlot } from '@/ui/loading/StateSlot';
import { useQuietStuck } from '@/ui/loading/useQuietStuck';
import { useChartTouches } from '../gestures/useChartTouches';
import { useChartView } from '../gestures/useChartView';
import { coinChartPrefs, useChartPrefs } from '../intervals/chartPrefs';
import { chartSeries } from '../intervals/chartSeries';
import { COMPACT_TF_ITEMS, resolveRow } from '../intervals/intervals';
import { buildChartModel, PRICE_SCALE_WIDTH_PX, TIME_AXIS_HEIGHT_PX } from '../model/chartModel';
import { knownMainIndicators, knownSubIndicator } from '../model/mainStudies';
import type { ChartOverlays, Tone } from '../overlays/chartOverlays';
import { ChartPlaceholder } from '../waiting/ChartPlaceholder';
import { useChartStuckWatch } from '../waiting/useChartStuckWatch';
import { useKeptDrawing } from '../waiting/useKeptDrawing';
import { axisStepSeconds } from '../window/slotTime';
import { nearOldestLoaded } from '../window/visibleWindow';
import { ChartLegend } from './ChartLegend';
import { ChartPicture } from './ChartPicture';
import { CompactButtons } from './CompactButtons';
import { IndicatorRow } from './IndicatorRow';
import { IntervalRow, MoreIntervals } from './IntervalRow';
import { IntervalsSheet } from './IntervalsSheet';
import { useChartLoad } from './useChartLoad';

const CHART_PANE_HEIGHT_PX = 300;
const COMPACT_PANE_HEIGHT_PX = 200;
const SUB_PANE_HEIGHT_PX = 80;
const LONG_BARS: readonly string[] = ['1D', '3D', '1w', '1M'];

export interface QelChartProps {
  /** The market's name at the venue. */
  coin: string;
  /** The last one, as far as it is known. */
  price?: number;
  /** True while a gesture lasts: the page around must not scroll. */
  onInteracting?: (isInteracting: boolean) => void;
  /** The small chart of a sheet, with these three of its own. */
  compact?: boolean;
  paneHeightPx?: number;
  onExpand?: () => void;
  onCollapse?: () => void;
  entryPx?: number;
  entryTone?: Tone;
  /** How the market's asset is called on screen. */
  baseLabel?: string;
  overlays?: ChartOverlays;
}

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
}: QelChartProps) {
  const { t } = useTranslation('qel');
  const { width } = useWindowDimensions();
  const paneHeight = compact ? paneHeightPx : CHART_PANE_HEIGHT_PX;
  const subPaneHeight = compact ? 0 : SUB_PANE_HEIGHT_PX;
  const frameHeight = paneHeight + subPaneHeight;

  const prefs = useChartPrefs();
  const chosen = coinChartPrefs(prefs.byCoin, coin);
  const mainInds = knownMainIndicators(chosen.mainInds);
  const subInd = knownSubIndicator(chosen.subInd);
  const series = chartSeries(prefs.byCoin[coin]?.interval, prefs.custom, compact);
  const { label, item } = series;
  const row = compact ? COMPACT_TF_ITEMS : resolveRow(prefs.row, prefs.custom);
  const seriesKey = `${coin}|${label}`;
  const selectInterval = (chosenLabel: string) => prefs.setCoinInterval(coin, chosenLabel);
  const [isChoosing, setIsChoosing] = useState(false);

  const load = useChartLoad(coin, seriesKey, series);
  const { candles, historyEnd, phase, loadOlder } = load;
  const { view, show, crosshair, setCrosshair } = useChartView(seriesKey);

  const line = item.line === true;
  const axisStep = axisStepSeconds(item);
  const intraday = !LONG_BARS.includes(item.tf);
  const decimalsAt = (at: number) =>
    priceDecimals(at, undefined, isVenueSpotCoin(coin) ? 'spot' : 'perp');
  const close = candles.at(-1)?.close;
  const model = buildChartModel({
    candles,
    width,
    offset: view.offset,
    bars: view.bars,
    historyEnd,
    mainKey: [...mainInds].sort().join(','),
    subInd,
    line,
    intraday,
    axisStep,
    coin,
    baseLabel,
    decimals: decimalsAt(price || close || 1),
    paneHeight,
    subPaneHeight,
  });

  const isWaiting = phase === 'quiet' || phase === 'placeholder';
  const present = model && { coin, model, line, subInd, candles, axisStep };
  const { kept, isExpired } = useKeptDrawing(coin, present, isWaiting);
  const drawing = present ?? kept;
  const decimals = decimalsAt(price || close || kept?.model.latest.close || 1);

  const start = model?.start ?? -1;
  useEffect(() => {
    if (nearOldestLoaded(start, view.bars)) loadOlder();
  }, [start, view.bars, seriesKey, loadOlder]);

  const stuck = useQuietStuck(phase === 'stale' && !model, load.restart);
  const slotPhase =
    phase === 'stale' ? (stuck.stuck ? 'failed' : 'placeholder') : candles.length ? 'quiet' : phase;
  useChartStuckWatch({
    coin,
    label,
    drawn: model !== null,
    loading: load.isReading,
    failed: !model && (slotPhase === 'failed' || load.hasError),
    retry: load.restart,
  });

  const touches = useChartTouches({ model: () => model, show, setCrosshair, onInteracting });

  const legendModel = isExpired ? null : (drawing?.model ?? null);
  const cross = model ? crosshair : null;
  const legendIndex =
    cross?.i != null && model?.c[cross.i] ? cross.i : (legendModel?.c.length ?? 1) - 1;
  const isDimmed = isExpired || (model !== null && load.isOld);

  return (
    <View>
      <IntervalRow items={row} selected={label} onSelect={selectInterval}>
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
        <ChartLegend
          model={legendModel}
          mainInds={mainInds}
          index={legendIndex}
          decimals={decimals}
          heightKey={[coin, mainInds.join(), compact].join('|')}
        />
      </Dimmed>
      <View {...touches} testID="chart" style={[styles.frame, { height: frameHeight }]}>
        {drawing ? (
          <Dimmed on={isDimmed} style={styles.picture}>
            <FadeIn rerunKey={coin} style={styles.picture}>
              <ChartPicture
                drawing={drawing}
                isExpired={isExpired}
                rest={model ? view.rest : 0}
                price={price}
                decimals={decimals}
                intraday={intraday}
                compact={compact}
                entryPx={entryPx}
                entryTone={entryTone}
                overlays={overlays}
                crosshair={cross}
                legendIndex={legendIndex}
              />
            </FadeIn>
          </Dimmed>
        ) : null}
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
                line={line}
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
            onToggle={(name) =>
              prefs.setCoinMainInds(
                coin,
                mainInds.includes(name)
                  ? mainInds.filter((other) => other !== name)
                  : [...mainInds, name],
              )
            }
            subInd={subInd}
            onSubInd={(name) => prefs.setCoinSubInd(coin, name)}
          />
          <IntervalsSheet
            open={isChoosing}
            selected={label}
            onSelect={selectInterval}
            onClose={() => setIsChoosing(false)}
          />
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { overflow: 'hidden' },
  picture: { position: 'absolute', inset: 0, pointerEvents: 'none' },
});
