import { expect, test } from 'vitest';
import { createSteadyRows } from './steadyRows';

const rows = (figures: Record<string, number>) =>
  Object.entries(figures).map(([symbol, figure]) => ({ symbol, figure }));

type Row = ReturnType<typeof rows>[number];

const symbolOf = ({ symbol }: Row) => symbol;

const highestFirst = (listed: readonly Row[]) =>
  [...listed].sort((one, other) => other.figure - one.figure);

test('rows keep their places until the user wishes for another order', () => {
  const steady = createSteadyRows<Row>(symbolOf);
  const show = (figures: Record<string, number>, wish: string) =>
    steady(rows(figures), [wish], highestFirst).rows.map(
      ({ symbol, figure }) => `${symbol}${figure}`,
    );

  expect(show({}, 'change')).toEqual([]);
  expect(show({ A: 1, B: 2, C: 3 }, 'change')).toEqual(['C3', 'B2', 'A1']);
  expect(show({ A: 9, B: 2, C: 3 }, 'change')).toEqual(['C3', 'B2', 'A9']);
  expect(show({ A: 9, C: 3, D: 99 }, 'change')).toEqual(['C3', 'A9', 'D99']);
  expect(show({ A: 9, B: 4, C: 3, D: 99 }, 'change')).toEqual(['C3', 'B4', 'A9', 'D99']);
  expect(show({ A: 9, B: 4, C: 3, D: 99 }, 'volume')).toEqual(['D99', 'A9', 'B4', 'C3']);
});

test('while nothing is held, a row that comes or goes has the list arranged', () => {
  let isHeld = true;
  const steady = createSteadyRows<Row>(symbolOf, () => isHeld);
  const show = (figures: Record<string, number>) =>
    steady(rows(figures), [], highestFirst).rows.map(symbolOf).join('');

  expect(show({ A: 1, B: 2 })).toBe('BA');
  expect(show({ A: 3, B: 2, C: 9 })).toBe('BAC');
  isHeld = false;
  expect(show({ A: 3, B: 2, C: 9 })).toBe('BAC');
  expect(show({ A: 3, B: 2 })).toBe('AB');
});
