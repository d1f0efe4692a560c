import { StyleSheet } from 'react-native';
import Svg, { Path, Polyline } from 'react-native-svg';
import { qel } from '@/ui/tokens';
import type { ChartModel } from '../model/chartModel';
import type { SubIndicator } from '../model/mainStudies';
import { barsPath, candlePaths, dotsPath, linesPath } from './plotPaths';

interface CandlePlotProps {
  model: ChartModel;
  /** Draws the closes alone. */
  line: boolean;
  subInd: SubIndicator;
}

const COLORS = [qel.up, qel.down];

/**
 * Candles, indicators and grid. What moves by itself has drawings of its own: after any change in
 * it the phone paints a whole drawing anew.
 */
export function CandlePlot({ model, line, subInd }: CandlePlotProps) {
  const { items, before, bodyW, plotW, slot, subTop, subBottom, subBars, subRefs } = model;
  // While a finger moves the picture, this much more of it comes into view at its sides.
  const margin = Math.ceil(slot);
  const [left, right] = [-margin, plotW + margin];
  const glyphs = before ? [before, ...items] : items;
  const verticals = model.tlabels.map(({ x }) => `M${x.toFixed(1)},0V${subBottom}`).join('');

  return (
    <Svg
      width={right - left}
      height={subBottom}
      viewBox={`${left} 0 ${right - left} ${subBottom}`}
      style={[styles.plot, { left }]}
    >
      <Path
        d={linesPath(model.ticks.map(model.y), left, right) + verticals}
        stroke={qel.line}
        strokeWidth={1}
      />
      {line ? (
        <Polyline points={model.linePts} stroke={qel.up} strokeWidth={1.5} fill="none" />
      ) : (
        COLORS.map((color) => {
          const { wicks, bodies } = candlePaths(
            glyphs.filter(({ up }) => up === (color === qel.up)),
            bodyW,
          );
          return [
            <Path key={`wicks${color}`} d={wicks} stroke={color} strokeWidth={1} />,
            <Path key={`bodies${color}`} d={bodies} fill={color} />,
          ];
        })
      )}
      {[...model.lines, ...model.subLines].map(
        ({ points, color }, i) =>
          points && <Polyline key={i} points={points} stroke={color} strokeWidth={1} fill="none" />,
      )}
      {COLORS.map((color) => (
        <Path
          key={color}
          d={dotsPath(model.dotPts.filter((dot) => dot.color === color))}
          fill={color}
        />
      ))}
      {subBottom > subTop && (
        <Path
          d={linesPath(
            subRefs.map(({ y }) => y),
            left,
            right,
          )}
          stroke={qel.line}
          strokeWidth={1}
          strokeDasharray={subInd === 'VOL' ? undefined : '3,3'}
        />
      )}
      {COLORS.map((color) => (
        <Path
          key={`bars${color}`}
          d={barsPath(
            subBars.filter((bar) => bar.color === color),
            bodyW,
          )}
          fill={color}
        />
      ))}
    </Svg>
  );
}

const styles = StyleSheet.create({ plot: { position: 'absolute', top: 0 } });
