/*
 * Draws a conditional order as one known price path that splits into two possible futures.
 * `conditionalPaths` supplies points as shares and prices, `plotIn` turns them into pixels for the
 * given width, and `Drawing` lays the texts over the vectors. The variant decides where each
 * future changes its stroke and whether limit markers appear.
 */
import { Circle } from 'react-native-svg';
import type { QTextProps } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import {
  CONDITIONAL_HISTORY,
  CONDITIONAL_ROOM,
  GRIDLINES,
  markersFor,
  pathStrokes,
  type ConditionalVariant,
} from './conditionalPaths';
import { AxisPrice, Drawing, Level, PlacedText, PricePath } from './Drawing';
import { PLOT_BOTTOM, plotIn, type IllustrationMarker } from './plot';

interface ConditionalIllustrationProps {
  variant: ConditionalVariant;
  width: number;
  label: string;
}

/**
 * The mapped type demands an entry for each marker kind, so a new kind does not compile until it
 * has one. These props override the default size of `PlacedText`.
 */
const LABELS: { [Kind in IllustrationMarker['kind']]: QTextProps } = {
  current: { size: 11, color: qel.text },
  stop: { size: 13, weight: 'semi', color: qel.accent },
  limit: { size: 11, color: qel.sub },
};

/** Two futures of a price: a rise through one stop price, a fall through another. */
export function ConditionalIllustration({ variant, width, label }: ConditionalIllustrationProps) {
  const plot = plotIn(width, CONDITIONAL_ROOM);
  // The rise is at index 0 and the fall at index 1. The order is fixed, so the index can serve as
  // the key below.
  const futures = [pathStrokes(variant, 'up'), pathStrokes(variant, 'down')];
  // Used for both labels and dots, which keeps them together. At width 320 the dot of B is at
  // 257.6, 32.5, and its offsets of -12 and 8 put the label's corner at 245.6, 40.5.
  const markers = markersFor(variant);
  const texts = (
    <>
      {GRIDLINES.map((price) => (
        <AxisPrice key={price} price={price} plot={plot} />
      ))}
      {markers.map(({ key, pt, kind, label: name, dx, dy }) => (
        <PlacedText key={key} x={plot.x(pt.x) + dx} y={plot.y(pt.price) + dy} {...LABELS[kind]}>
          {name}
        </PlacedText>
      ))}
    </>
  );
  // Later children paint over earlier ones. The markers come last so that the filled circle of a
  // limit hides the path beneath it.
  return (
    <Drawing width={width} label={label} texts={texts}>
      {GRIDLINES.map((price) => (
        <Level key={price} y={plot.y(price)} plot={plot} />
      ))}
      <Level y={PLOT_BOTTOM} plot={plot} />
      <PricePath path={CONDITIONAL_HISTORY} plot={plot} color={qel.text} />
      {futures.map(({ dotted }, at) => (
        <PricePath key={at} path={dotted} plot={plot} color={qel.sub} stroke="dotted" />
      ))}
      {futures.map(
        ({ dottedAccent }, at) =>
          dottedAccent.length > 0 && (
            <PricePath
              key={at}
              path={dottedAccent}
              plot={plot}
              color={qel.accent}
              stroke="dotted"
            />
          ),
      )}
      {futures.map(({ dashed }, at) => (
        <PricePath key={at} path={dashed} plot={plot} color={qel.accent} stroke="dashed" />
      ))}
      {markers.map(({ key, pt, kind }) => {
        const centre = { cx: plot.x(pt.x), cy: plot.y(pt.price) };
        return kind === 'limit' ? (
          <Circle
            key={key}
            {...centre}
            r={3.5}
            fill={qel.card}
            stroke={qel.sub}
            strokeWidth={1.5}
          />
        ) : (
          <Circle key={key} {...centre} r={4.5} fill={kind === 'stop' ? qel.accent : qel.text} />
        );
      })}
    </Drawing>
  );
}
