import { act } from 'react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { copyText } from '@/platform/clipboard';
import { press, stage } from '../testStage';
import { CopyIconButton } from './CopyIconButton';

vi.mock('@/platform/clipboard', () => ({ copyText: vi.fn(async () => true) }));

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

const button = () => page.getByRole('button', { name: 'Copy' });
const isChecked = () => button().element().getAttribute('aria-selected') === 'true';
const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));

test('the check shows until its time after the last copy, and never for a failed one', async () => {
  await stage(<CopyIconButton value="0xab" label="Copy" />);
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true);
  vi.mocked(copyText).mockResolvedValueOnce(false);
  await press(button());
  expect(isChecked()).toBe(false);

  await press(button());
  expect(copyText).toHaveBeenLastCalledWith('0xab');
  await pass(1000);
  await press(button());
  await pass(1000);
  expect(isChecked()).toBe(true);
  await pass(600);
  expect(isChecked()).toBe(false);
});
