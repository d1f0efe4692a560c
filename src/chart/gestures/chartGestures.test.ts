import { beforeEach, expect, test, vi } from 'vitest';
import { buildChartModel, type ChartModel } from '../model/chartModel';
import { modelInput } from '../testing/modelInput';
import { createChartGestures, type ChartView, type Finger } from './chartGestures';

let model: ChartModel | null;
const view: ChartView = { offset: 0, rest: 0, bars: 0 };
const told: boolean[] = [];
const setCrosshair = vi.fn();
let keepsCrosshair: boolean;
let gestures: ReturnType<typeof createChartGestures>;

const draw = (changes: Partial<ChartView> = {}) => {
  Object.assign(view, changes);
  model = buildChartModel(modelInput({ offset: view.offset, bars: view.bars }));
};

beforeEach(() => {
  vi.useFakeTimers();
  draw({ offset: 0, rest: 0, bars: 56 });
  told.length = 0;
  keepsCrosshair = false;
  setCrosshair.mockClear();
  gestures = createChartGestures({
    model: () => model,
    show: draw,
    setCrosshair,
    onInteracting: (isInteracting) => told.push(isInteracting),
    keepsCrosshair: () => keepsCrosshair,
  });
});

const at = (x: number, y = 100): Finger => ({ x, y, pageX: x, pageY: y + 200 });

test('a finger that rests holds the crosshair, and letting go ends both', () => {
  gestures.start([at(50)]);
  vi.advanceTimersByTime(179);
  expect(setCrosshair).not.toHaveBeenCalled();
  vi.advanceTimersByTime(1);
  expect(setCrosshair).toHaveBeenLastCalledWith({ i: Math.floor(50 / model!.slot), y: 100 });
  expect(gestures.claims([at(50, 130)])).toBe(true);
  gestures.move([at(60, 900), at(200)]);
  expect(setCrosshair).toHaveBeenLastCalledWith({ i: expect.any(Number), y: model!.paneH });
  gestures.end();
  expect(setCrosshair).toHaveBeenLastCalledWith(null);
  expect(told).toEqual([true, false]);
});

test.each([
  [9, 5, true],
  [9, 7, false],
  [8, 0, false],
  [0, 9, false],
])('a first move by %d and %d is the chart’s: %s', (dx, dy, isClaimed) => {
  gestures.start([at(50)]);
  expect(gestures.claims([at(50 + dx, 100 + dy)])).toBe(isClaimed);
});

test('a scroll of the page brings no crosshair', () => {
  gestures.start([at(50)]);
  gestures.claims([at(50, 110)]);
  vi.advanceTimersByTime(1000);
  expect(told).toEqual([]);
});

test.each([
  [8, true],
  [9, false],
])(
  'a finger that has moved by %d on the screen, with the chart, holds a candle: %s',
  (way, isHeld) => {
    gestures.start([at(50)]);
    gestures.passed({ pageX: 50, pageY: 300 + way });
    vi.advanceTimersByTime(1000);
    expect(told).toEqual(isHeld ? [true] : []);
  },
);

test('the picture follows the finger between whole slots', () => {
  const { slot } = model!;
  gestures.start([at(50)]);
  gestures.claims([at(70)]);
  for (const slots of [3.25, 3.75, -2.3]) {
    gestures.move([at(50 + slots * slot)]);
    expect(view.offset + view.rest / slot).toBeCloseTo(slots, 6);
  }
  gestures.move([at(50 + 1000 * slot)]);
  expect(view).toMatchObject({ offset: 300 - 56, rest: 0 });
  gestures.end();
  expect(told).toEqual([true, false]);
});

test('two fingers zoom around the candle between them, after a first two percent', () => {
  gestures.start([at(100)]);
  expect(gestures.claims([at(100), at(200)])).toBe(true);
  gestures.move([at(100), at(201)]);
  expect(view.bars).toBe(56);
  const focus = 150;
  const candleThere = () => Math.floor(focus / model!.slot) + model!.start;
  const before = candleThere();
  gestures.move([at(50), at(250)]);
  expect(view.bars).toBe(28);
  expect(Math.abs(candleThere() - before)).toBeLessThanOrEqual(1);
  gestures.move([at(145), at(155)]);
  expect(view.bars).toBe(240);
});

test('where an order is offered, the crosshair stays until the next tap', () => {
  keepsCrosshair = true;
  gestures.start([at(50)]);
  vi.advanceTimersByTime(200);
  gestures.end();
  gestures.leave();
  gestures.end();
  expect(setCrosshair).not.toHaveBeenCalledWith(null);
  gestures.start([at(50)]);
  gestures.end();
  expect(setCrosshair).toHaveBeenLastCalledWith(null);
});

test('an old picture takes no gesture', () => {
  model = null;
  gestures.start([at(50)]);
  vi.advanceTimersByTime(1000);
  expect(gestures.claims([at(100)])).toBe(false);
  expect(told).toEqual([]);
});
