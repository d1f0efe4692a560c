import { View } from 'react-native';
import { expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { QText } from '../QText';
import { stage } from '../testStage';
import { LongList } from './LongList';
import { SteadyScroll } from './SteadyScroll';

const HEAD_H = 500;
const heightOf = (row: number) => (row % 2 ? 90 : 110);

const list = (count: number, first = 0) => (
  <SteadyScroll>
    <View style={{ height: HEAD_H }} />
    <LongList
      rows={Array.from({ length: count }, (_, place) => first + place)}
      keyOf={String}
      renderRow={(row) => (
        <View testID="row" style={{ height: heightOf(row) }}>
          <QText>{`Row ${row}`}</QText>
        </View>
      )}
    />
    <QText>The end</QText>
  </SteadyScroll>
);
const showList = (count: number) => stage(list(count));

const drawn = () => page.getByTestId('row').elements();
const scroller = () => document.querySelector<HTMLElement>('[class*="r-overflowY"]')!;

test('of a thousand rows those near the view are drawn, each in its place', async () => {
  await page.viewport(390, 844);
  await showList(1000);
  const wholeHeight = HEAD_H + 1000 * 100;
  await expect.poll(() => Math.abs(scroller().scrollHeight - wholeHeight)).toBeLessThan(100);

  for (const y of [1000, 40_000, 1000, 99_000]) {
    scroller().scrollTop = y;
    // What stands in the middle of the view where all of them are drawn.
    const row = page.getByText(`Row ${Math.floor((y + 400 - HEAD_H) / 100)}`, { exact: true });
    await expect.element(row).toBeInViewport();
    await expect.poll(() => drawn().length).toBeLessThan(30);
  }
  const isAtEnd = () => {
    scroller().scrollTop = scroller().scrollHeight;
    return page.getByText('The end').element().getBoundingClientRect().bottom <= 844;
  };
  await expect.poll(isAtEnd).toBe(true);
  await expect.element(page.getByText('Row 999')).toBeInViewport();
});

test('a list of a few rows is drawn whole, however far below the view', async () => {
  await page.viewport(390, 200);
  await showList(10);
  expect(drawn()).toHaveLength(10);
});

test('after a long list others are drawn, of which none was drawn before', async () => {
  await page.viewport(390, 844);
  const { rerender } = await showList(60);
  await expect.poll(() => scroller().scrollHeight).toBeGreaterThan(6000);
  scroller().scrollTop = 5000;
  await expect.element(page.getByText('Row 50', { exact: true })).toBeInViewport();
  await rerender(list(0));
  scroller().scrollTop = 0;
  await rerender(list(20, 100));
  await expect.element(page.getByText('Row 100', { exact: true })).toBeInViewport();
});
