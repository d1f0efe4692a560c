import { useState } from 'react';
import { TextInput, View } from 'react-native';
import { afterEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { Touchable } from '../controls/Touchable';
import { QText } from '../QText';
import { finger, stage } from '../testStage';
import { qel } from '../tokens';
import { SteadyScroll } from './SteadyScroll';

const KEYBOARD_TOP = 340;

afterEach(() => void vi.restoreAllMocks());

function showKeyboard() {
  const view = window.visualViewport!;
  vi.spyOn(view, 'height', 'get').mockReturnValue(KEYBOARD_TOP);
  view.dispatchEvent(new Event('resize'));
}

const edges = (element: Element) => element.getBoundingClientRect();

test('the focused box and its error stand above the keyboard, the last one too', async () => {
  await page.viewport(360, 640);
  await stage(
    <SteadyScroll>
      {Array.from({ length: 8 }, (_, index) => (
        <View key={index} style={{ height: 100 }}>
          <TextInput
            aria-label={`Box ${index}`}
            style={{ height: 40, backgroundColor: qel.input }}
          />
          <QText>Enter a valid number.</QText>
        </View>
      ))}
    </SteadyScroll>,
  );
  const box = (index: number) => page.getByRole('textbox', { name: `Box ${index}` });
  await box(5).click();
  showKeyboard();
  await expect.poll(() => edges(box(5).element()).bottom).toBeLessThanOrEqual(KEYBOARD_TOP - 40);
  (box(7).element() as HTMLElement).focus({ preventScroll: true });
  await expect.poll(() => edges(box(7).element()).bottom).toBeLessThanOrEqual(KEYBOARD_TOP - 40);
  expect(edges(box(7).element()).bottom).toBeCloseTo(KEYBOARD_TOP - 40, 0);
});

test('what was tapped stays where it was when the content below it goes', async () => {
  await page.viewport(390, 844);
  function List() {
    const [isLong, setIsLong] = useState(true);
    return (
      <SteadyScroll>
        <View style={{ height: 700 }} />
        <Touchable role="button" aria-label="Shorter" onPress={() => setIsLong(false)}>
          <QText>Shorter</QText>
        </Touchable>
        {isLong && <View style={{ height: 800 }} />}
      </SteadyScroll>
    );
  }
  await stage(<List />);
  const button = page.getByRole('button', { name: 'Shorter' }).element();
  const scroller = button.closest('[style*="overflow"], [class*="r-overflowY"]')!;
  scroller.scrollTop = 600;
  await expect.poll(() => edges(button).top).toBe(100);
  const kept = () => getComputedStyle(scroller.firstElementChild!).minHeight;
  await expect.poll(kept).toBe(`${600 + scroller.clientHeight}px`);
  // On a busy machine a tap so soon after the scroll may be none.
  const tap = async () => {
    await finger.down(60, 105);
    await finger.up();
    return scroller.scrollHeight;
  };
  await expect.poll(tap).toBeLessThan(1500);
  expect(edges(button).top).toBe(100);
});
