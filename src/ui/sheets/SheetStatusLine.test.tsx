/*
 * Draws one status row of each kind and a two-line error in a real browser, then compares their
 * measured heights and takes pictures.
 */
import { View } from 'react-native';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { stage, takePictures, until } from '../testStage';
import { SheetStatusLine } from './SheetStatusLine';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('a status row is as high whatever it says', async () => {
  const kinds = ['idle', 'checking', 'reload', 'error', 'info'] as const;
  const text = 'The price moved too far. Check your order and try again.';
  await stage(
    <View style={{ padding: 16, gap: 8 }}>
      {kinds.map((kind) => (
        <SheetStatusLine key={kind} kind={kind} text={text} onReload={() => {}} testID={kind} />
      ))}
      <SheetStatusLine kind="error" text={`${text} ${text}`} lines={2} testID="two lines" />
    </View>,
  );
  const heightOf = (id: string) => page.getByTestId(id).element().getBoundingClientRect().height;
  // Even the idle row, which has no content, measures 24.
  expect(kinds.map(heightOf)).toEqual([24, 24, 24, 24, 24]);
  // One extra line of size 12 text adds 16 to the 24, which gives 40.
  expect(heightOf('two lines')).toBe(40);
  // All five kinds are given `onReload`, but only the reload row may offer a button.
  await until(() => expect(page.getByRole('button').elements()).toHaveLength(1));
  await vi.advanceTimersByTimeAsync(200);
  await takePictures('sheet-status');
});
