import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { Crosshair } from '../gestures/chartGestures';
import { layoutChartOverlays } from '../model/overlayLayout';
import type { ChartOverlays, Tone } from '../overlays/chartOverlays';
import type { Drawing } from '../waiting/useKeptDrawing';
import { CandlePlot } from './CandlePlot';
import { SubLegend } from './ChartLegend';
import { CrosshairLayer } from './CrosshairLayer';
import { EntryLine, LivePositionChip, positionBand } from './EntryLine';
import { LastPriceLine } from './LastPriceLine';
import { FillBadges, OverlayLines } from './OverlayLines';
import { PriceMarks, ScaleTexts, TimeAxis } from './PlotTexts';

interface ChartPictureProps {
  drawing: Drawing;
  /** It is the last interval's, and another one has been loading for long. */
  isExpired: boolean;
  /** What the finger has moved beyond whole slots. */
  rest: number;
  price: number;
  decimals: number;
  compact: boolean;
  entryPx?: number;
  entryTone?: Tone;
  overlays?: ChartOverlays;
  crosshair: Crosshair | null;
  legendIndex: number;
}

/** All that is drawn of a chart. Nothing of it takes a touch. */
export function ChartPicture({
  drawing: { coin, model, line, intraday, subInd, candles, axisStep },
  isExpired,
  rest,
  price,
  decimals,
  compact,
  entryPx = 0,
  entryTone,
  overlays,
  crosshair,
  legendIndex,
}: ChartPictureProps) {
  const { t } = useTranslation('qel');
  const { plotW, paneH, latest } = model;
  const texts = {
    limit: t('terminal.limit'),
    order: t('terminal.order'),
    pnl: t('chart.pnl'),
    liq: t('chart.liq'),
  };
  const layout =
    overlays &&
    layoutChartOverlays({
      model,
      candles,
      axisStep,
      isExpired,
      overlays,
      coin,
      decimals,
      texts,
    });

  const lastPrice = price > 0 ? price : isExpired ? 0 : latest.close;
  const lastY = Math.min(Math.max(model.y(lastPrice), paneH * 0.02), paneH * 0.98);
  const entryY = entryPx > 0 ? model.y(entryPx) : NaN;
  const hasEntry = entryY >= 0 && entryY <= paneH;
  const chipRows = layout?.position && hasEntry ? (compact ? 1 : 2) : 0;

  return (
    <>
      <View style={[styles.moving, { transform: [{ translateX: rest }] }]}>
        <CandlePlot model={model} line={line} subInd={subInd} />
        <PriceMarks model={model} decimals={decimals} />
        {!isExpired && <TimeAxis labels={model.tlabels} top={paneH} />}
        {layout && <FillBadges badges={layout.badges} />}
      </View>
      <ScaleTexts model={model} decimals={decimals} subInd={subInd} isExpired={isExpired} />
      {!isExpired && <SubLegend model={model} subInd={subInd} index={legendIndex} />}
      {layout && <OverlayLines orders={layout.orders} liq={layout.liq} width={plotW} />}
      {hasEntry && (
        <EntryLine
          coin={coin}
          price={entryPx}
          y={entryY}
          width={plotW}
          decimals={decimals}
          position={overlays?.position ?? null}
          tone={entryTone}
        />
      )}
      {chipRows > 0 && (
        <LivePositionChip
          coin={coin}
          position={overlays?.position ?? null}
          szDecimals={overlays?.szDecimals}
          label={texts.pnl}
          rows={chipRows}
          top={positionBand(entryY, chipRows).top}
        />
      )}
      {model.atLatest && lastPrice > 0 && (
        <LastPriceLine
          price={lastPrice}
          y={lastY}
          width={plotW}
          decimals={decimals}
          isUp={latest.close >= latest.open}
        />
      )}
      {crosshair && (
        <CrosshairLayer
          crosshair={crosshair}
          model={model}
          decimals={decimals}
          intraday={intraday}
          positionBand={hasEntry ? positionBand(entryY, chipRows) : null}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({ moving: { position: 'absolute', inset: 0 } });
