/*
 * Draws a small icon of four bars and an arrow, scaled from `size`; the direction sets the order
 * of the bars and the slope of the arrow.
 */
import Svg, { Line, Polyline } from 'react-native-svg';
import { qel } from '@/ui/tokens';

interface ScaledTrendGlyphProps {
  direction: 'ascending' | 'descending';
  color?: string;
  size?: number;
}

/**
 * Heights as shares of `size`, rising. The falling glyph uses a reversed copy, since reversing in
 * place would change this shared array.
 */
const BARS = [0.35, 0.5, 0.65, 0.8];

/** Bars that grow or shrink, under an arrow. */
export function ScaledTrendGlyph({
  direction,
  color = qel.text,
  size = 18,
}: ScaledTrendGlyphProps) {
  const width = 1.2 * size;
  const isUp = direction === 'ascending';
  // A smaller y is higher: at size 18 a rising arrow goes from 9.9 to 1.8.
  const [from, to] = isUp ? [0.55 * size, 0.1 * size] : [0.1 * size, 0.55 * size];
  const tip = width - 1;
  const round = { stroke: color, strokeLinecap: 'round', strokeLinejoin: 'round' } as const;
  return (
    <Svg
      width={width}
      height={size}
      role="img"
      aria-label={direction}
      style={{ pointerEvents: 'none' }}
    >
      {(isUp ? BARS : BARS.toReversed()).map((height, at) => {
        // Five slots for four bars leave the last one to the arrow's tip. At size 18 the bars
        // stand at 3.16, 7.48, 11.8 and 16.12.
        const x = (width / 5) * (at + 0.5) + 1;
        return (
          <Line
            key={at}
            x1={x}
            x2={x}
            y1={size}
            y2={size - height * size}
            strokeWidth={2}
            {...round}
          />
        );
      })}
      <Line x1={width / 10 + 1} y1={from} x2={tip} y2={to} strokeWidth={1.5} {...round} />
      <Polyline
        points={`${tip - 5},${to} ${tip},${to} ${tip},${to + (isUp ? 5 : -5)}`}
        fill="none"
        strokeWidth={1.5}
        {...round}
      />
    </Svg>
  );
}
