/*
 * Runs the time sheet in a real browser page and follows one wheel through scrolling, settling,
 * confirming and resetting. The steps build on each other, so their order matters.
 */
import { act } from 'react';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { press, stage, until } from '@/ui/testStage';
import { TwapTimeSheet } from './TwapTimeSheet';
import { TWAP_WHEEL_ROW_H } from './wheel';

// The wheel settles by a timer, so the clock is put under the test's control.
beforeAll(() => void vi.useFakeTimers());
afterAll(() => void vi.useRealTimers());

/**
 * Exact, as "5 min" would otherwise match "45 min" too.
 */
const button = (name: string) => page.getByRole('button', { name, exact: true });
const isChosen = (name: string) =>
  until(() => expect(button(name).element().getAttribute('aria-selected')).toBe('true'));

/** The part of the wheel that scrolls. */
const wheelOf = (row: string) => {
  // Climbs from a row to the first ancestor whose content is taller than itself; the 1 allows for
  // rounding.
  let element = button(row).element() as HTMLElement;
  while (element.scrollHeight <= element.clientHeight + 1) element = element.parentElement!;
  return element;
};

test('a wheel rests on a row wherever it was let go, and says so', async () => {
  const onConfirm = vi.fn();
  const onReset = vi.fn();
  const sheet = { onConfirm, onReset, onClose: () => {} };
  await act(() => stage(<TwapTimeSheet open minutes={90} {...sheet} />));
  // 90 minutes open as 1 hour and 30 min.
  await isChosen('1 hour');
  const minutes = wheelOf('30 min');
  await until(() => expect(minutes.scrollTop).toBe(30 * TWAP_WHEEL_ROW_H));

  // Let go between two rows, 44.6 goes to the nearer one, 45.
  minutes.scrollTop = 44.6 * TWAP_WHEEL_ROW_H;
  await isChosen('45 min');
  await until(() => expect(minutes.scrollTop).toBe(45 * TWAP_WHEEL_ROW_H));
  await press(button('Confirm'));
  // 1 hour and 45 min make 60 + 45 = 105.
  expect(onConfirm).toHaveBeenCalledWith(105);

  await press(button('Reset'));
  expect(onReset).toHaveBeenCalledOnce();
  await until(() => expect(minutes.scrollTop).toBe(0));
  expect(button('Confirm').element().getAttribute('aria-disabled')).toBe('true');
  // 4 minutes are still too short and 5 are enough, which pins the lower end of the band.
  await press(button('4 min'));
  expect(button('Confirm').element().getAttribute('aria-disabled')).toBe('true');
  await press(button('5 min'));
  await until(() =>
    expect(button('Confirm').element().getAttribute('aria-disabled')).not.toBe('true'),
  );
});
