/*
 * Draws an order split over time: a price path, a dashed guide and a dot for each part, and a
 * progress bar beneath. `twapOrders` supplies the points, states and label offsets, and `plotIn`
 * maps them to pixels. The drawing is taller than the others to hold the bar.
 */
import { Circle, Line, Rect } from 'react-native-svg';
import { qel } from '@/ui/tokens';
import { Drawing, PlacedText, PricePath } from './Drawing';
import { PLOT_BOTTOM, PLOT_TOP, plotIn } from './plot';
import {
  TWAP_ILLUSTRATION_HEIGHT,
  TWAP_PROGRESS_TOP,
  TWAP_ROOM,
  twapOrderMarkers,
  twapProgressBars,
  twapStrokes,
} from './twapOrders';

interface TwapIllustrationProps {
  width: number;
  label: string;
  /**
   * Called with 1 to 7 on each render, so the numbering starts at one.
   */
  orderLabel: (n: number) => string;
}

/**
 * Each state sets both fill and stroke, so all dots keep the same outer size and differ only in
 * colour.
 */
const DOTS = {
  done: { fill: qel.card, stroke: qel.text },
  current: { fill: qel.text, stroke: qel.text },
  pending: { fill: qel.card, stroke: qel.accent },
};

/** Seven orders at even intervals, the fourth of them being placed. */
export function TwapIllustration({ width, label, orderLabel }: TwapIllustrationProps) {
  const plot = plotIn(width, TWAP_ROOM);
  const { solid, dotted } = twapStrokes();
  // Shares become pixels once here, because guides, halo, dots and labels all need the same
  // centre. At width 320 the fourth order is at 160, 47.
  const orders = twapOrderMarkers().map(({ pt, ...order }) => ({
    ...order,
    x: plot.x(pt.x),
    y: plot.y(pt.price),
  }));
  const texts = orders.map(({ n, x, y, state, dx, dy }) => (
    <PlacedText key={n} x={x + dx} y={y + dy} color={state === 'pending' ? qel.accent : qel.text}>
      {orderLabel(n)}
    </PlacedText>
  ));
  // The paint order matters: guides lie under the path, the halo of the current order under its
  // dot, and the filled dots cover the path where they sit on it.
  return (
    <Drawing width={width} height={TWAP_ILLUSTRATION_HEIGHT} label={label} texts={texts}>
      {orders.map(({ n, x }) => (
        <Line
          key={n}
          x1={x}
          x2={x}
          y1={PLOT_TOP}
          y2={PLOT_BOTTOM}
          stroke={qel.line}
          strokeDasharray="3 3"
        />
      ))}
      <PricePath path={solid} plot={plot} color={qel.text} />
      <PricePath path={dotted} plot={plot} color={qel.text} stroke="dotted" />
      {orders.map(
        ({ n, x, y, state }) =>
          state === 'current' && (
            <Circle key={n} cx={x} cy={y} r={9} fill={qel.muted} fillOpacity={0.45} />
          ),
      )}
      {orders.map(({ n, x, y, state }) => (
        <Circle key={n} cx={x} cy={y} r={4.5} strokeWidth={1.5} {...DOTS[state]} />
      ))}
      {twapProgressBars(plot).map(({ left, width: length, isDone }) => (
        <Rect
          key={left}
          x={left}
          y={TWAP_PROGRESS_TOP}
          width={length}
          height={5}
          fill={isDone ? qel.text : qel.muted}
        />
      ))}
    </Drawing>
  );
}
