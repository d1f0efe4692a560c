/*
 * Draws a limit order as a horizontal line, with a shaded band on the side where it fills and a
 * price path that reaches it. The side selects the strokes, markers and line price from
 * `limitPaths`; `plotIn` maps them all to pixels, so line, band and dots agree. The band is
 * painted first and lies beneath the lines and the path.
 */
import { useId } from 'react';
import { Circle, Defs, LinearGradient, Rect, Stop } from 'react-native-svg';
import { qel } from '@/ui/tokens';
import { AxisPrice, Drawing, Level, PlacedText, PricePath } from './Drawing';
import {
  LIMIT_AXIS_LABELS,
  LIMIT_LINE_PRICE,
  LIMIT_ROOM,
  limitMarkers,
  limitStrokes,
  type IllustratedSide,
} from './limitPaths';
import { PLOT_BOTTOM, PLOT_TOP, plotIn } from './plot';

interface LimitIllustrationProps {
  side: IllustratedSide;
  width: number;
  label: string;
}

/** A price on its way to a limit, and the band of prices at which the order fills. */
export function LimitIllustration({ side, width, label }: LimitIllustrationProps) {
  // In a browser such names are shared by the whole page.
  const band = `${useId()}${side}`;
  const plot = plotIn(width, LIMIT_ROOM);
  const { history, dotted, dashed } = limitStrokes(side);
  const markers = limitMarkers(side);
  // Prices grow upwards but y grows downwards: the buy limit of 1500 lies at about 105.6, the sell
  // limit of 3000 at about 37.3.
  const line = plot.y(LIMIT_LINE_PRICE[side]);
  // Besides the extent of the band, this turns its gradient round. Offset 0, the stronger end, has
  // to lie at the limit line: the top of the band for a buy, the bottom for a sell.
  const isBuy = side === 'buy';
  // A buy fills at the limit or below, a sell at the limit or above. For a buy the band runs from
  // 105.6 to 142, for a sell from 10 to 37.3.
  const [top, bottom] = isBuy ? [line, PLOT_BOTTOM] : [PLOT_TOP, line];
  const texts = (
    <>
      {LIMIT_AXIS_LABELS.map((price) => (
        <AxisPrice key={price} price={price} plot={plot} />
      ))}
      {markers.map(({ key, pt, label: name, labelTone, dx, dy }) => (
        <PlacedText
          key={key}
          x={plot.x(pt.x) + dx}
          y={plot.y(pt.price) + dy}
          size={13}
          color={qel[labelTone]}
        >
          {name}
        </PlacedText>
      ))}
    </>
  );
  return (
    <Drawing width={width} label={label} texts={texts}>
      <Defs>
        <LinearGradient id={band} x1="0" y1={isBuy ? '0' : '1'} x2="0" y2={isBuy ? '1' : '0'}>
          <Stop offset="0" stopColor={qel.accent} stopOpacity={0.28} />
          <Stop offset="1" stopColor={qel.accent} stopOpacity={0.02} />
        </LinearGradient>
      </Defs>
      <Rect
        x={plot.left}
        y={top}
        width={plot.right - plot.left}
        height={Math.max(0, bottom - top)}
        fill={`url(#${band})`}
      />
      <Level y={PLOT_BOTTOM} plot={plot} />
      <Level y={line} plot={plot} color={qel.accent} width={1.5} />
      <PricePath path={history} plot={plot} color={qel.text} />
      <PricePath path={dotted} plot={plot} color={qel.text} stroke="dotted" />
      <PricePath path={dashed} plot={plot} color={qel.accent} stroke="dashed" />
      {markers.map(({ key, pt, kind }) => (
        <Circle
          key={key}
          cx={plot.x(pt.x)}
          cy={plot.y(pt.price)}
          r={4.5}
          fill={kind === 'current' ? qel.text : qel.accent}
        />
      ))}
    </Drawing>
  );
}
