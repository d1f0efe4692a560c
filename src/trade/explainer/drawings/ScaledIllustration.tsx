/*
 * Draws a scaled order as five connected dots over two axes with arrowheads. `scaledMarkers` gives
 * each dot its place and its size as shares of the plot, which `plotIn` maps to pixels. The first
 * and the last dot also get a label, and the wording comes from the caller.
 */
import { StyleSheet } from 'react-native';
import { Circle, Line, Polyline } from 'react-native-svg';
import { qel } from '@/ui/tokens';
import { Drawing, Level, PlacedText, PricePath } from './Drawing';
import { PLOT_BOTTOM, PLOT_TOP, plotIn } from './plot';
import { SCALED_ROOM, scaledMarkers, type IllustratedDistribution } from './scaledMarkers';

interface ScaledIllustrationProps {
  distribution: IllustratedDistribution;
  width: number;
  label: string;
  axisSize: string;
  axisPrice: string;
  firstLabel: string;
  lastLabel: string;
}

/** Five orders along the price axis. Their heights are their sizes. */
export function ScaledIllustration({
  distribution,
  width,
  label,
  axisSize,
  axisPrice,
  firstLabel,
  lastLabel,
}: ScaledIllustrationProps) {
  // This room runs from 0 to 1, so `plot.y` takes a size where other drawings pass a price. A size
  // of 0.56 lies at 142 - 0.56 × 132, about 68.1.
  const plot = plotIn(width, SCALED_ROOM);
  const { left, right } = plot;
  const markers = scaledMarkers(distribution);
  // The axis names stand in the margins beside the plot. An end label starts 9 below its dot's
  // centre, or 26 above it where `labelAbove` is set.
  const texts = (
    <>
      <PlacedText x={0} y={PLOT_TOP - 7} color={qel.sub}>
        {axisSize}
      </PlacedText>
      <PlacedText x={right + 8} y={PLOT_BOTTOM - 8} color={qel.sub}>
        {axisPrice}
      </PlacedText>
      {markers.map(
        ({ n, x, size, label: end, labelAbove }) =>
          end && (
            <PlacedText
              key={n}
              x={plot.x(x) - (end === 'first' ? 26 : 58)}
              y={plot.y(size) + (labelAbove ? -26 : 9)}
              size={12}
              weight="med"
              style={styles[end]}
            >
              {end === 'first' ? firstLabel : lastLabel}
            </PlacedText>
          ),
      )}
    </>
  );
  // Without `fill: 'none'` an SVG polyline is filled, and the open arrowheads would become
  // triangles.
  const arrow = { fill: 'none', stroke: qel.muted };
  return (
    <Drawing width={width} label={label} texts={texts}>
      <Line x1={left} x2={left} y1={PLOT_BOTTOM} y2={PLOT_TOP} stroke={qel.muted} />
      <Polyline
        points={`${left - 4},${PLOT_TOP + 6} ${left},${PLOT_TOP} ${left + 4},${PLOT_TOP + 6}`}
        {...arrow}
      />
      <Level y={PLOT_BOTTOM} plot={plot} />
      <Polyline
        points={`${right - 6},${PLOT_BOTTOM - 4} ${right},${PLOT_BOTTOM} ${right - 6},${PLOT_BOTTOM + 4}`}
        {...arrow}
      />
      <PricePath
        path={markers.map(({ x, size }) => ({ x, price: size }))}
        plot={plot}
        color={qel.text}
      />
      {markers.map(({ n, x, size }) => (
        <Circle key={n} cx={plot.x(x)} cy={plot.y(size)} r={4.5} fill={qel.text} />
      ))}
    </Drawing>
  );
}

/**
 * The width and the horizontal offsets belong together. The first label reaches from 26 left of
 * its dot to 58 right of it; the last, aligned right, mirrors that with 58 left and 26 right.
 * Change one and the others must follow.
 */
const styles = StyleSheet.create({
  first: { width: 84 },
  last: { width: 84, textAlign: 'right' },
});
