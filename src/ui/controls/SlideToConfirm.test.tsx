import { useState } from 'react';
import { View } from 'react-native';
import { expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { finger, stage } from '../testStage';
import { SlideToConfirm, type SlideToConfirmProps } from './SlideToConfirm';

const knob = page.getByRole('button', { name: 'Confirm' });
const knobLeft = () => knob.element().getBoundingClientRect().left;

/** The way of the knob is 200 points; it starts with its left edge at 54. */
const REST = 54;
const TRAVEL = 200;

/** Busy from the confirmation on, until `finish` is called; never busy without `works`. */
async function showSlide({
  works = true,
  ...props
}: Partial<SlideToConfirmProps> & { works?: boolean } = {}) {
  const onConfirm = vi.fn();
  let finish = () => {};
  function Owner() {
    const [busy, setBusy] = useState(false);
    finish = () => setBusy(false);
    return (
      <View style={{ width: TRAVEL + 48, marginLeft: 50, marginTop: 100 }}>
        <SlideToConfirm
          label="Slide to Confirm"
          accessibilityLabel="Confirm"
          busy={busy}
          {...props}
          onConfirm={() => {
            onConfirm();
            setBusy(works);
          }}
        />
      </View>
    );
  }
  await stage(<Owner />);
  await expect.poll(knobLeft).toBe(REST);
  return { onConfirm, finish: () => finish() };
}

async function drag(dx: number) {
  await finger.down(74, 124);
  await finger.move(80, 126);
  await finger.move(74 + dx - 1, 126);
  await finger.move(74 + dx, 126);
}

test('only a slide that reaches the end confirms, once', async () => {
  const { onConfirm, finish } = await showSlide();
  await drag(0.84 * TRAVEL);
  await expect.poll(knobLeft).toBe(REST + 0.84 * TRAVEL);
  await finger.up();
  await expect.poll(knobLeft).toBe(REST);
  expect(onConfirm).not.toHaveBeenCalled();

  await drag(0.85 * TRAVEL);
  await finger.up();
  await expect.poll(knobLeft).toBe(REST + TRAVEL);
  await expect.element(knob).toHaveAttribute('aria-busy', 'true');
  await drag(-TRAVEL);
  await finger.up();
  expect(knobLeft()).toBe(REST + TRAVEL);
  expect(onConfirm).toHaveBeenCalledTimes(1);

  finish();
  await expect.poll(knobLeft).toBe(REST);
  (knob.element() as HTMLElement).focus();
  await userEvent.keyboard('{Enter}');
  expect(onConfirm).toHaveBeenCalledTimes(2);
});

test('a tap is too little, but all that a screen reader has', async () => {
  const { onConfirm } = await showSlide();
  await knob.click();
  expect(onConfirm).not.toHaveBeenCalled();
  (knob.element() as HTMLElement).click();
  expect(onConfirm).toHaveBeenCalledTimes(1);
});

test('an owner that does not go to work gets the knob back', async () => {
  const { onConfirm } = await showSlide({ works: false });
  for (const times of [1, 2]) {
    await drag(TRAVEL + 50);
    await finger.up();
    await expect.poll(() => onConfirm.mock.calls.length).toBe(times);
    await expect.poll(knobLeft).toBe(REST);
  }
});

test('a disabled slide does not move', async () => {
  const { onConfirm } = await showSlide({ disabled: true });
  await drag(TRAVEL);
  expect(knobLeft()).toBe(REST);
  await finger.up();
  (knob.element() as HTMLElement).focus();
  await userEvent.keyboard('{Enter}');
  expect(onConfirm).not.toHaveBeenCalled();
});
