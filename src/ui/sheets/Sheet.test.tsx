import type { ReactNode } from 'react';
import { View } from 'react-native';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { create, useStore } from 'zustand';
import { Button } from '../controls/Button';
import { Input } from '../controls/Input';
import { SECOND_TAP_MS } from '../secondTap';
import { finger, reduceMotion, stage, until } from '../testStage';
import { Text } from '../Text';
import { Sheet, type SheetProps } from './Sheet';
import { SheetScrollView } from './SheetScrollView';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const WINDOW = 844;
const panel = page.getByRole('dialog', { name: 'Settings' });
const top = () => panel.element().getBoundingClientRect().top;
const isAt = (y: number) => until(() => expect(top()).toBeCloseTo(y, 0));

/** An owner that closes when asked, unless it `keeps` the sheet. */
async function openSheet(
  children: ReactNode,
  {
    keeps = false,
    page: beneath,
    ...sheet
  }: Partial<SheetProps> & { keeps?: boolean; page?: ReactNode } = {},
) {
  const owner = create(() => ({ open: false }));
  const set = (open: boolean) => owner.setState({ open });
  const asked = vi.fn(() => {
    if (!keeps) set(false);
  });
  const Owner = () => (
    // As high as in the app, also where a keyboard covers it.
    <View style={{ height: window.innerHeight }}>
      {beneath}
      <Sheet open={useStore(owner).open} onClose={asked} label="Settings" {...sheet}>
        {children}
      </Sheet>
    </View>
  );
  await stage(<Owner />);
  expect(panel.query()).toBeNull();
  set(true);
  await expect.element(panel).toBeInTheDocument();
  await until(() => expect(panel.element().getBoundingClientRect().bottom).toBeCloseTo(WINDOW, 0));
  await vi.advanceTimersByTimeAsync(SECOND_TAP_MS);
  return { asked, set, rest: top() };
}

/** Told of every scroll, after the sheet. */
const onScroll = vi.fn<(y: number) => void>();

const List = () => (
  <SheetScrollView
    testID="list"
    onScroll={({ nativeEvent }) => onScroll(nativeEvent.contentOffset.y)}
    style={{ height: 300 }}
  >
    <View style={{ height: 2000 }} />
  </SheetScrollView>
);

async function pull(from: number, by: number, ms = 2000) {
  await finger.down(200, from);
  for (let step = 1; step <= 4; step++) await finger.move(200, from + (by * step) / 4, ms / 4);
}

test('a long pull at its top asks, and the panel waits for its owner where it was let go', async () => {
  const sheet = await openSheet(<View style={{ height: 300 }} />, { keeps: true });
  await pull(sheet.rest + 20, 100);
  await isAt(sheet.rest + 100);
  await finger.up();
  await isAt(sheet.rest);
  expect(sheet.asked).not.toHaveBeenCalled();

  await pull(sheet.rest + 20, 130);
  await finger.up();
  await until(() => expect(sheet.asked).toHaveBeenCalledOnce());
  await vi.advanceTimersByTimeAsync(1000);
  await isAt(sheet.rest + 130);
  sheet.set(false);
  await until(() => expect(panel.query()).toBeNull());
});

test('content is pulled along only while it is scrolled to its top', async () => {
  const sheet = await openSheet(<List />, { keeps: true });
  const list = page.getByTestId('list').element();
  const y = sheet.rest + 150;
  const scrollTo = async (offset: number) => {
    list.scrollTop = offset;
    await until(() => expect(onScroll).toHaveBeenLastCalledWith(offset));
  };
  await scrollTo(500);
  await pull(y, 200);
  await until(() => expect(list.scrollTop).toBeLessThan(400));
  expect(top()).toBeCloseTo(sheet.rest, 0);
  await finger.up();

  await scrollTo(0);
  await pull(y, 100);
  await isAt(sheet.rest + 100);
  await finger.up();
  await isAt(sheet.rest);
});

test('content that does not scroll is no place to pull at', async () => {
  const sheet = await openSheet(<View style={{ height: 300 }} />);
  await pull(sheet.rest + 150, 200);
  expect(top()).toBeCloseTo(sheet.rest, 0);
  await finger.up();
  expect(sheet.asked).not.toHaveBeenCalled();
});

test.each([
  [true, 'typed'],
  [false, ''],
])('with its content kept: %s, it opens again with %j in its box', async (keepMounted, text) => {
  const sheet = await openSheet(<Input label="Name" />, { keepMounted });
  const box = page.getByRole('textbox', { name: 'Name' });
  await box.fill('typed');
  sheet.set(false);
  await until(() => expect(panel.query()).toBeNull());
  sheet.set(true);
  await expect.element(box).toHaveValue(text);
  await isAt(sheet.rest);
});

test('opened again while it closes, it stays', async () => {
  const sheet = await openSheet(<View style={{ height: 300 }} />, { keepMounted: false });
  sheet.set(false);
  await until(() => expect(top()).toBeGreaterThan(sheet.rest + 50));
  sheet.set(true);
  await isAt(sheet.rest);
});

test('above a keyboard it closes that first, and draws nothing anew for either', async () => {
  const view = window.visualViewport!;
  const height = vi.spyOn(view, 'height', 'get');
  const keyboard = (points: number) => {
    height.mockReturnValue(WINDOW - points);
    view.dispatchEvent(new Event('resize'));
  };
  let drawings = 0;
  function Content() {
    drawings++;
    return (
      <SheetScrollView contentContainerStyle={{ gap: 12, padding: 16 }}>
        <Text variant="heading">Edit handle</Text>
        <Input label="Handle" error="This handle is taken." defaultValue="satoshi" />
        <Button title="Save" />
      </SheetScrollView>
    );
  }
  const sheet = await openSheet(<Content />);
  const before = drawings;
  const box = page.getByRole('textbox', { name: 'Handle' });
  await userEvent.click(box);
  keyboard(300);
  await isAt(sheet.rest - 300);
  await pull(sheet.rest - 280, 200);
  await isAt(sheet.rest - 100);
  await finger.up();
  await isAt(sheet.rest - 300);
  await expect.element(box).not.toHaveFocus();
  expect(sheet.asked).not.toHaveBeenCalled();

  await userEvent.click(box);
  const beside = page.getByRole('button', { name: 'Close sheet' });
  await beside.click({ position: { x: 9, y: 9 } });
  await expect.element(box).not.toHaveFocus();
  expect(sheet.asked).not.toHaveBeenCalled();
  expect(drawings).toBe(before);
  keyboard(0);
  await isAt(sheet.rest);
  await beside.click({ position: { x: 9, y: 9 } });
  expect(sheet.asked).toHaveBeenCalledOnce();
  height.mockRestore();
});

test('with reduced motion it is simply there, or gone', async () => {
  await reduceMotion(true);
  const sheet = await openSheet(<View style={{ height: 300 }} />);
  sheet.set(false);
  const tops = new Set<number>();
  await until(() => {
    if (panel.query()) tops.add(Math.round(top()));
    expect(panel.query()).toBeNull();
  });
  expect([...tops].filter((y) => y !== Math.round(sheet.rest) && y < WINDOW)).toEqual([]);
  await reduceMotion(false);
});

test('two quick taps on what closes it are none on the page beneath', async () => {
  const beneath = vi.fn();
  const { set } = await openSheet(<Button title="Save" onPress={() => set(false)} />, {
    page: <Button title="Delete" onPress={beneath} style={{ height: WINDOW }} />,
  });
  const { x, y } = page.getByRole('button', { name: 'Save' }).element().getBoundingClientRect();
  const tap = async () => {
    await finger.down(x + 20, y + 20);
    await finger.up();
  };
  await tap();
  await tap();
  await until(() => expect(panel.query()).toBeNull());
  expect(beneath).not.toHaveBeenCalled();
  await tap();
  expect(beneath).toHaveBeenCalledOnce();
});
