/*
 * Draws a market order as a dot on a horizontal line at the current price, with the path before it
 * solid and the path after it dotted.
 */
import { Circle } from 'react-native-svg';
import { qel } from '@/ui/tokens';
import { AxisPrice, Drawing, Level, PlacedText, PricePath } from './Drawing';
import { LIMIT_ROOM } from './limitPaths';
import { MARKET_LINE_PRICE, marketMarker, marketStrokes } from './marketPaths';
import { PLOT_BOTTOM, plotIn } from './plot';

/** An order that fills where the price is now. */
export function MarketIllustration({ width, label }: { width: number; label: string }) {
  // The history is that of the limit drawing, so the same margins and price range give it the same
  // shape at the same width.
  const plot = plotIn(width, LIMIT_ROOM);
  const { history, dotted } = marketStrokes();
  const { pt, label: name, labelTone, dx, dy } = marketMarker();
  // The dot and its label both start from this centre. Its y equals that of the line, about 64.6,
  // because both come from the current price of 2400.
  const [x, y] = [plot.x(pt.x), plot.y(pt.price)];
  const texts = (
    <>
      <AxisPrice price={MARKET_LINE_PRICE} plot={plot} />
      <PlacedText x={x + dx} y={y + dy} size={13} color={qel[labelTone]}>
        {name}
      </PlacedText>
    </>
  );
  return (
    <Drawing width={width} label={label} texts={texts}>
      <Level y={PLOT_BOTTOM} plot={plot} />
      <Level y={plot.y(MARKET_LINE_PRICE)} plot={plot} color={qel.accent} width={1.5} />
      <PricePath path={history} plot={plot} color={qel.text} />
      <PricePath path={dotted} plot={plot} color={qel.text} stroke="dotted" />
      <Circle cx={x} cy={y} r={4.5} fill={qel.accent} />
    </Drawing>
  );
}
