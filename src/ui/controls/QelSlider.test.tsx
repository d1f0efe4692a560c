import { useState } from 'react';
import { View } from 'react-native';
import { expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { finger, stage } from '../testStage';
import { QelSlider } from './QelSlider';

const slider = page.getByRole('slider', { name: 'Amount percent' });

/** With its left edge at 50 and its middle at 114. */
async function showSlider({ start = 0, width = 200 } = {}) {
  const onChange = vi.fn();
  const onDragging = vi.fn();
  function Owner() {
    const [value, setValue] = useState(start);
    return (
      <View style={{ width, marginLeft: 50, marginTop: 100 }}>
        <QelSlider
          value={value}
          onChange={(percent) => {
            onChange(percent);
            setValue(percent);
          }}
          onDragging={onDragging}
        />
      </View>
    );
  }
  await stage(<Owner />);
  return {
    reported: () => onChange.mock.calls.flat(),
    dragging: () => onDragging.mock.calls.flat(),
  };
}

type Point = [number, number];

const touches: [string, Point, Point[], number[]][] = [
  ['a tap', [125, 114], [], [38]],
  ['a tap at the far left', [50, 114], [], [0]],
  ['a tap on the outer half of the last notch', [253, 114], [], [100]],
  ['a tap that trembles counts where it began', [125, 114], [[128, 114]], [38]],
  ['a move down belongs to the screen', [125, 114], [[127, 124]], []],
];

test.each(touches)('%s', async (_, start, moves, values) => {
  const { reported, dragging } = await showSlider();
  await finger.down(...start);
  for (const move of moves) await finger.move(...move);
  await finger.up();
  await expect.poll(reported).toEqual(values);
  expect(dragging()).toEqual([]);
});

test('without a width it takes no touch for 0 %', async () => {
  const { reported } = await showSlider({ start: 80, width: 0 });
  await finger.down(50, 114);
  await finger.up();
  await userEvent.tab();
  await userEvent.keyboard('{ArrowRight}');
  await expect.poll(reported).toEqual([85]);
});

test('a drag follows the finger from where it began, to both ends', async () => {
  const { dragging } = await showSlider({ start: 80 });
  await finger.down(150, 114);
  await finger.move(170, 114);
  await expect.element(slider).toHaveAttribute('aria-valuenow', '60');
  await finger.move(300, 300);
  await finger.move(389, 300);
  await expect.element(slider).toHaveAttribute('aria-valuenow', '100');
  await finger.move(10, 114);
  await expect.element(slider).toHaveAttribute('aria-valuenow', '0');
  expect(dragging()).toEqual([true]);
  await finger.up();
  await expect.poll(dragging).toEqual([true, false]);
});

test('moves by arrow keys, and stops at its ends', async () => {
  const { reported } = await showSlider({ start: 97 });
  await userEvent.tab();
  await userEvent.keyboard('{ArrowRight}{ArrowLeft}{Tab}');
  expect(reported()).toEqual([100, 95]);
});

test.each([
  [150, '100'],
  [NaN, '0'],
  [33.333, '33'],
])('a value of %s is announced as %s', async (value, announced) => {
  await stage(<QelSlider value={value} onChange={() => {}} />);
  await expect.element(slider).toHaveAttribute('aria-valuenow', announced);
});
