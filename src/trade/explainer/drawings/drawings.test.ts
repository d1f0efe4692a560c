/*
 * Pins the geometry of the drawings, because label offsets are fixed pixels that suit only these
 * positions. It takes points from the path modules, maps them with `plotIn` and compares rounded
 * pixels, mostly at width 320. Further tests cover a box that is too narrow and the joints between
 * strokes.
 */
import { expect, test } from 'vitest';
import { CONDITIONAL_HISTORY, CONDITIONAL_ROOM, markersFor, pathStrokes } from './conditionalPaths';
import { LIMIT_ROOM, limitMarkers, limitStrokes } from './limitPaths';
import { plotIn, pointsOf, type PathPoint, type Plot } from './plot';
import { SCALED_ROOM, scaledMarkers } from './scaledMarkers';
import { TWAP_ROOM, twapOrderMarkers, twapProgressBars } from './twapOrders';

/**
 * Rounds to one decimal, as `pointsOf` does, so floating point noise cannot fail a comparison.
 */
const place = ({ x, price }: PathPoint, plot: Plot) => [
  Number(plot.x(x).toFixed(1)),
  Number(plot.y(price).toFixed(1)),
];

test('each drawing lies where its labels are placed for', () => {
  const conditional = plotIn(320, CONDITIONAL_ROOM);
  expect(pointsOf(CONDITIONAL_HISTORY, conditional)).toBe(
    '44.0,142.0 104.8,96.5 127.7,110.0 169.6,66.3',
  );
  // Skips the marker of the current price; the two stops follow it.
  const [, b, c] = markersFor('market');
  expect(place(b!.pt, conditional)).toEqual([257.6, 32.5]);
  expect(place(c!.pt, conditional)).toEqual([227.1, 92.9]);

  const limit = plotIn(320, LIMIT_ROOM);
  expect(place(limitMarkers('buy')[0]!.pt, limit)).toEqual([162.8, 64.6]);
  expect(limit.y(1500).toFixed(1)).toBe('105.6');

  const twap = plotIn(320, TWAP_ROOM);
  expect(place(twapOrderMarkers()[3]!.pt, twap)).toEqual([160, 47]);
  expect(twapProgressBars(twap).map(({ left, width }) => [left, width])).toEqual([
    [56.5, 33.5],
    [92, 32.5],
    [126.5, 32.5],
    [161, 32.5],
    [195.5, 32.5],
    [230, 33.5],
  ]);

  const scaled = plotIn(320, SCALED_ROOM);
  const [first] = scaledMarkers('flat');
  expect(scaled.x(first!.x).toFixed(1)).toBe('99.1');
  expect(scaled.y(first!.size).toFixed(1)).toBe('68.1');
});

test('a box narrower than its margins draws nothing of a negative size', () => {
  const plot = plotIn(30, TWAP_ROOM);
  // 30 less two margins of 22 is -14, which `plotIn` raises to 1. The gaps between bars then
  // exceed the bars, whose widths must stop at 0.
  expect(plot.right - plot.left).toBe(1);
  expect(twapProgressBars(plot).every(({ width }) => width >= 0)).toBe(true);
});

test.each(['limit', 'market'] as const)(
  'the futures of a conditional %s order have no gap',
  (variant) => {
    for (const direction of ['up', 'down'] as const) {
      const { dotted, dottedAccent, dashed } = pathStrokes(variant, direction);
      expect(dotted[0]).toEqual(CONDITIONAL_HISTORY.at(-1));
      // A market order has no accented piece, so its first point is undefined and the dashed piece
      // must join the dotted one directly.
      expect(dottedAccent[0] ?? dashed[0]).toEqual(dotted.at(-1));
      expect(dashed[0]).toEqual(dottedAccent.at(-1) ?? dotted.at(-1));
    }
  },
);

test.each(['buy', 'sell'] as const)('a %s limit fills where its path meets it', (side) => {
  const { dotted, dashed } = limitStrokes(side);
  expect(dashed[0]).toEqual(dotted.at(-1));
  // Relies on the order of the markers: the resting limit is the third for both sides.
  expect(limitMarkers(side)[2]!.pt).toEqual(dashed[0]);
});
