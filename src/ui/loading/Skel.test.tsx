import { Profiler } from 'react';
import { View } from 'react-native';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { reduceMotion, stage, takePictures, until } from '../testStage';
import { qel } from '../tokens';
import { Skel } from './Skel';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** What moves or pulses inside a shape. */
const light = (testID: string) => page.getByTestId(testID).element().firstElementChild!;
const leftOf = (testID: string) => light(testID).getBoundingClientRect().left;

test('one light crosses all shapes in step, and draws nothing again', async () => {
  const onRender = vi.fn();
  const screen = await stage(
    <Profiler id="skeletons" onRender={onRender}>
      <Skel.List count={3} variant="market" />
      <Skel.Row variant="position" />
      <Skel.Row variant="history" />
      <View style={{ backgroundColor: qel.card, paddingHorizontal: 16 }}>
        <Skel.List count={3.9} tone="card" />
      </View>
      <Skel.Block testID="left" width={100} height={20} />
      <Skel.Block testID="right" width={50} height={9} x={200} style={{ marginLeft: 200 }} />
    </Profiler>,
  );
  await until(() => expect(leftOf('left')).toBeGreaterThan(50));
  expect(leftOf('right')).toBeCloseTo(leftOf('left'), 1);

  const drawn = onRender.mock.calls.length;
  await vi.advanceTimersByTimeAsync(900);
  expect(leftOf('left')).toBeGreaterThanOrEqual(390);
  expect(onRender).toHaveBeenCalledTimes(drawn);
  // However many the shapes, one frame is asked for at a time.
  expect(vi.getTimerCount()).toBe(1);

  await until(() => expect(leftOf('left')).toBeGreaterThan(50));
  await takePictures('skeletons');
  await screen.unmount();
  await until(() => expect(vi.getTimerCount()).toBe(0));
  await stage(<Skel.Block testID="left" width={100} height={20} />);
  expect(leftOf('left')).toBeLessThan(0);
});

test('with reduced motion a shape pulses in place', async () => {
  await reduceMotion(true);
  await stage(<Skel.Block testID="shape" width={100} height={20} />);
  const opacity = () => Number(getComputedStyle(light('shape')).opacity);
  await until(() => expect(leftOf('shape')).toBe(0));
  await until(() => expect(opacity()).toBeGreaterThan(0.8));
  await until(() => expect(opacity()).toBeLessThan(0.2));
  await until(() => expect(opacity()).toBeGreaterThan(0.8));
  await reduceMotion(false);
});
