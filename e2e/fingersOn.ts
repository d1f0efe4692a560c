import type { Page } from '@playwright/test';

type Point = readonly [x: number, y: number];

/** Fingers on a chart, their places counted from its upper left corner. */
export async function fingersOn(page: Page, testId = 'chart') {
  const session = await page.context().newCDPSession(page);
  const corner = async () => (await page.getByTestId(testId).boundingBox())!;
  type Touch = 'touchStart' | 'touchMove' | 'touchEnd';
  async function touch(type: Touch, points: readonly Point[], place?: { x: number; y: number }) {
    const { x, y } = place ?? (await corner());
    const touchPoints = points.map(([dx, dy], id) => ({ x: x + dx, y: y + dy, id }));
    await session.send('Input.dispatchTouchEvent', { type, touchPoints });
  }
  return {
    down: (...points: Point[]) => touch('touchStart', points),
    move: (...points: Point[]) => touch('touchMove', points),
    up: () => touch('touchEnd', []),
    async drag([x, y]: Point, [dx, dy]: Point) {
      const place = await corner();
      const at = (step: number): Point => [x + (dx * step) / 10, y + (dy * step) / 10];
      // In one go: a finger that rests for a moment holds a candle.
      await Promise.all([touch('touchStart', [at(0)], place), touch('touchMove', [at(1)], place)]);
      for (let step = 2; step <= 10; step += 1) await touch('touchMove', [at(step)]);
      await touch('touchEnd', []);
    },
  };
}
