import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { stage, until } from '@/ui/testStage';
import { LeverageSheet, type LeverageSheetProps } from './LeverageSheet';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const onConfirm = vi.fn();
const button = (name: string) => page.getByRole('button', { name, exact: true });

const seen = (text: string) => until(() => expect(page.getByText(text).query()).not.toBeNull());
const press = (name: string) => (button(name).element() as HTMLElement).click();

async function open(props: Partial<LeverageSheetProps>) {
  const sheet = (
    <LeverageSheet
      open
      symbol="BTC"
      leverage={50}
      onClose={() => {}}
      onConfirm={onConfirm}
      {...props}
    />
  );
  const screen = await stage(sheet);
  await until(() => expect(button('Confirm').query()).not.toBeNull());
  return screen;
}

test('the leverage in force may lie above a maximum that was lowered', async () => {
  await open({ maxLeverage: 40 });
  await seen('50x');
  press('+');
  await seen('40x');
  press('Confirm');
  expect(onConfirm).toHaveBeenCalledExactlyOnceWith(40);
});

test('who cannot see the slide hears the leverage, not its share of the most', async () => {
  await open({ leverage: 20, maxLeverage: 40 });
  const slider = page.getByRole('slider', { name: 'Leverage' }).element();
  expect(slider).toHaveAttribute('aria-valuetext', '20x');
});

test('without a maximum nothing can be chosen, but it can be read again', async () => {
  const screen = await open({});
  expect(button('−').element()).toBeDisabled();
  expect(button('Confirm').element()).toHaveAttribute('aria-busy', 'true');
  await screen.unmount();
  const onRetry = vi.fn();
  await open({ capFailed: { onRetry, retrying: false } });
  expect(button('Confirm').element()).toBeDisabled();
  press('Tap to reload');
  expect(onRetry).toHaveBeenCalledOnce();
});

test('without a change "Confirm" only closes: a resting order would have it refused', async () => {
  const onClose = vi.fn();
  onConfirm.mockReset();
  await open({ maxLeverage: 50, onClose });
  press('Confirm');
  expect(onClose).toHaveBeenCalledOnce();
  expect(onConfirm).not.toHaveBeenCalled();
});
