import { StyleSheet, View } from 'react-native';
import Svg, { Line } from 'react-native-svg';
import { clamp } from '@/lib/clamp';
import { fmtPrice } from '@/lib/priceFormat';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import type { Crosshair } from '../gestures/chartGestures';
import { holdTagText } from '../model/chartFormats';
import type { ChartModel } from '../model/chartModel';
import { HoldCard } from './HoldCard';
import { LevelLine } from './LevelLine';
import { PriceTag } from './PriceTag';

const DASH = '4,3';
const TIME_TAG_WIDTH_PX = 72;

interface CrosshairLayerProps {
  crosshair: Crosshair;
  model: ChartModel;
  decimals: number;
  intraday: boolean;
  /** What the card must not cover. */
  positionBand: { top: number; bottom: number } | null;
  /** It tells the price. */
  hasPill: boolean;
}

export function CrosshairLayer({
  crosshair: { i, y },
  model,
  decimals,
  intraday,
  positionBand,
  hasPill,
}: CrosshairLayerProps) {
  const { plotW, paneH, subTop, subBottom } = model;
  const candle = i === null ? undefined : model.c[i];
  const x = model.xAt(i ?? 0);
  const timeTagLeft = clamp(x - TIME_TAG_WIDTH_PX / 2, 0, plotW - TIME_TAG_WIDTH_PX);
  return (
    <>
      {candle && (
        <Svg width={1} height={subBottom} style={[styles.vertical, { left: x - 0.5 }]}>
          <Line x1={0.5} x2={0.5} y1={0} y2={paneH} stroke={qel.sub} strokeDasharray={DASH} />
          <Line
            x1={0.5}
            x2={0.5}
            y1={subTop}
            y2={subBottom}
            stroke={qel.sub}
            strokeDasharray={DASH}
          />
        </Svg>
      )}
      <LevelLine y={y} width={plotW} color={qel.sub} dash={DASH} />
      {!hasPill && (
        <PriceTag
          y={y}
          text={fmtPrice(model.priceAt(y), decimals)}
          color={qel.text}
          fill={qel.input}
          size={11}
        />
      )}
      {candle && (
        <>
          <View style={[styles.timeTag, { top: paneH + 4, left: timeTagLeft }]}>
            <QText size={10} weight="med" color={qel.bg} numberOfLines={1}>
              {holdTagText(candle.time, intraday)}
            </QText>
          </View>
          <HoldCard
            candle={candle}
            x={x}
            plotW={plotW}
            paneH={paneH}
            decimals={decimals}
            intraday={intraday}
            positionBand={positionBand}
          />
        </>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  vertical: { position: 'absolute', top: 0 },
  timeTag: {
    position: 'absolute',
    zIndex: 2,
    width: TIME_TAG_WIDTH_PX,
    height: 18,
    borderRadius: 3,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: qel.text,
  },
});
