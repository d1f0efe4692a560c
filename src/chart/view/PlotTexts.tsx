/*
 * Writes the plain texts around the candles: the highest and lowest price in view, the times
 * below, and the scale at the right edge. Places come from the chart model in pixels. Each text
 * gets a box of fixed width that is positioned by arithmetic, so no text has to be measured first.
 * The high and low marks also step aside for the fill badges.
 */
import { StyleSheet, View } from 'react-native';
import { clamp } from '@/lib/clamp';
import { fmtPrice } from '@/lib/priceFormat';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { fmtVol } from '../model/chartFormats';
import { TIME_AXIS_HEIGHT_PX, type ChartModel } from '../model/chartModel';
import type { SubIndicator } from '../model/mainStudies';
import { clearOfBadges, type BadgeLayout } from '../model/overlayLayout';

const MARK_WIDTH_PX = 120;
/**
 * Measured from the right edge of the plot to the left edge of a mark's box, not to its right
 * edge.
 */
const MARK_RIGHT_CLEAR_PX = 190;
const TIME_WIDTH_PX = 150;

interface PriceMarksProps {
  model: ChartModel;
  decimals: number;
  badges: readonly BadgeLayout[];
}

/** The highest and the lowest price in view, which move with the candles. */
export function PriceMarks({ model, decimals, badges }: PriceMarksProps) {
  const { hiMark, loMark, plotW, paneH } = model;
  // Gives the centre of the box. With a plot 400 wide it stays between 60 and 270, so the box
  // starts between 0 and 210. A high at x = 390 is therefore written around 270, away from the
  // right edge.
  const shownX = (x: number) =>
    clamp(x, MARK_WIDTH_PX / 2, plotW - MARK_RIGHT_CLEAR_PX + MARK_WIDTH_PX / 2);
  const taken = { badges, paneH };
  // The high mark starts above its candle and is moved up from badges, the low mark starts below
  // and is moved down, so neither is pushed back over the candle it names.
  return [
    {
      key: 'high',
      price: hiMark.label,
      place: clearOfBadges({ x: shownX(hiMark.x), top: hiMark.y - 16 }, 'up', taken),
    },
    {
      key: 'low',
      price: loMark.label,
      place: clearOfBadges({ x: shownX(loMark.x), top: loMark.y + 4 }, 'down', taken),
    },
  ].map(({ key, price, place: { x, top } }) => (
    <QText
      key={key}
      size={10}
      color={qel.sub}
      numberOfLines={1}
      style={[styles.mark, { top, left: x - MARK_WIDTH_PX / 2 }]}
    >
      {fmtPrice(price, decimals)}
    </QText>
  ));
}

/**
 * The text serves as the key, so the labels in one view must differ from each other.
 */
export function TimeAxis({ labels, top }: { labels: ChartModel['tlabels']; top: number }) {
  return (
    <View style={[styles.timeAxis, { top }]}>
      {labels.map(({ x, text }) => (
        <QText
          key={text}
          size={11}
          color={qel.sub}
          numberOfLines={1}
          style={[styles.time, { left: x - TIME_WIDTH_PX / 2 }]}
        >
          {text}
        </QText>
      ))}
    </View>
  );
}

interface ScaleTextsProps {
  model: ChartModel;
  decimals: number;
  subInd: SubIndicator;
  /** The picture is an old one. */
  isExpired: boolean;
}

/** What is written at the right edge: the prices of the grid, and the scale of the lower pane. */
export function ScaleTexts({ model, decimals, subInd, isExpired }: ScaleTextsProps) {
  const { ticks, y, subTop, subBottom, subRefs, last } = model;
  // The lower pane has no height in a compact chart, and then there is no place for a volume. An
  // expired picture shows none either, since its last candle is no longer the current one.
  const showsVolume = subBottom > subTop && subInd === 'VOL' && !isExpired;
  // The 8 pixels taken off each top bring the text roughly level with its grid line. Reference
  // labels are keyed by label and height together, so the same label may appear at two heights.
  return (
    <>
      {ticks.map((tick) => (
        <ScaleText key={tick} top={y(tick) - 8} text={fmtPrice(tick, decimals)} />
      ))}
      {subRefs.map((ref) => (
        <ScaleText key={`${ref.label}${ref.y}`} top={ref.y - 8} text={ref.label} />
      ))}
      {showsVolume && <ScaleText top={subBottom - 18} text={fmtVol(last.volume)} />}
    </>
  );
}

function ScaleText({ top, text }: { top: number; text: string }) {
  return (
    <QText size={11} color={qel.sub} numberOfLines={1} style={[styles.scale, { top }]}>
      {text}
    </QText>
  );
}

/**
 * Times are centred in their box and scale texts are aligned right, which is why one is placed by
 * its middle and the other by a fixed distance from the edge.
 */
const styles = StyleSheet.create({
  mark: { position: 'absolute', width: MARK_WIDTH_PX, textAlign: 'center' },
  timeAxis: { position: 'absolute', left: 0, right: 0, height: TIME_AXIS_HEIGHT_PX },
  time: { position: 'absolute', top: 6, width: TIME_WIDTH_PX, textAlign: 'center' },
  scale: { position: 'absolute', right: 8, width: 88, textAlign: 'right' },
});
