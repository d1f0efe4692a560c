import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { Crosshair } from '../gestures/chartGestures';
import type { ChartOverlays, Tone } from '../overlays/chartOverlays';
import type { Drawing } from '../waiting/useKeptDrawing';
import { CandlePlot } from './CandlePlot';
import { SubLegend } from './ChartLegend';
import { CrosshairLayer } from './CrosshairLayer';
import { EntryLine, LivePositionChip, positionBand } from './EntryLine';
import { LastPriceLine } from './LastPriceLine';
import { FillBadges, OverlayLines } from './OverlayLines';
import { PriceMarks, ScaleTexts, TimeAxis } from './PlotTexts';
import type { ChartPlaces } from './useChartPlaces';

interface ChartPictureProps {
  drawing: Drawing;
  /** It is the last interval's, and another one has been loading for long. */
  isExpired: boolean;
  /** What the finger has moved beyond whole slots. */
  rest: number;
  decimals: number;
  places: ChartPlaces;
  entryTone?: Tone;
  overlays?: ChartOverlays;
  crosshair: Crosshair | null;
  /** The price at the crosshair stands on the pill. */
  hasPill: boolean;
  legendIndex: number;
}

/** All that is drawn of a chart. Nothing of it takes a touch. */
export function ChartPicture({
  drawing: { coin, model, line, intraday, subInd },
  isExpired,
  rest,
  decimals,
  places,
  entryTone,
  overlays,
  crosshair,
  hasPill,
  legendIndex,
}: ChartPictureProps) {
  const { t } = useTranslation('qel');
  const { plotW, paneH, latest } = model;
  const { layout, last, entry, chipRows } = places;
  const position = overlays?.position ?? null;

  return (
    <>
      <View style={[styles.moving, { transform: [{ translateX: rest }] }]}>
        <CandlePlot model={model} line={line} subInd={subInd} />
        <PriceMarks model={model} decimals={decimals} badges={layout?.badges ?? []} />
        {!isExpired && <TimeAxis labels={model.tlabels} top={paneH} />}
        {layout && <FillBadges badges={layout.badges} />}
      </View>
      <ScaleTexts model={model} decimals={decimals} subInd={subInd} isExpired={isExpired} />
      {!isExpired && <SubLegend model={model} subInd={subInd} index={legendIndex} />}
      {layout && <OverlayLines orders={layout.orders} liq={layout.liq} width={plotW} />}
      {entry && (
        <EntryLine
          {...entry}
          coin={coin}
          width={plotW}
          decimals={decimals}
          position={position}
          tone={entryTone}
        />
      )}
      {entry && chipRows > 0 && (
        <LivePositionChip
          coin={coin}
          position={position}
          szDecimals={overlays?.szDecimals}
          label={t('chart.pnl')}
          rows={chipRows}
          top={positionBand(entry.y, chipRows).top}
        />
      )}
      {last && (
        <LastPriceLine
          {...last}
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
          positionBand={entry && positionBand(entry.y, chipRows)}
          hasPill={hasPill}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({ moving: { position: 'absolute', inset: 0 } });
