import { createRef } from 'react';
import { View } from 'react-native';
import { afterEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { clock } from '@/platform/clock';
import { SteadyScroll, type SteadyScrollHandle } from '@/ui/frame/SteadyScroll';
import { finger, stage } from '@/ui/testStage';
import { SideCta } from './SideCta';

afterEach(() => void vi.restoreAllMocks());

test('a tap places nothing where the page has just brought a button under the thumb', async () => {
  let now = 10_000;
  vi.spyOn(clock, 'monotonic').mockImplementation(() => now);
  const scroll = createRef<SteadyScrollHandle>();
  const onTap = vi.fn();
  await stage(
    <SteadyScroll ref={scroll}>
      <View style={{ height: 300 }} />
      <SideCta
        title="Buy"
        color="green"
        held={false}
        blocked={false}
        tapped={false}
        onTap={onTap}
      />
      <View style={{ height: 1500 }} />
    </SteadyScroll>,
  );
  const button = page.getByRole('button', { name: 'Buy' }).element();
  const top = () => button.getBoundingClientRect().top;
  const tap = async () => {
    await finger.down(60, 320);
    await finger.up();
  };
  button.closest('[class*="r-overflowY"]')!.scrollTop = 200;
  await expect.poll(top).toBe(100);
  await new Promise(requestAnimationFrame); // the scroll view has been told by then
  scroll.current!.showTop();
  await expect.poll(top).toBe(300);

  const heard = vi.fn();
  button.addEventListener('click', heard);
  now += 399;
  await tap();
  await expect.poll(() => heard.mock.calls).toHaveLength(1);
  expect(onTap).not.toHaveBeenCalled();
  now += 1;
  await tap();
  await expect.poll(() => onTap.mock.calls).toHaveLength(1);
});
