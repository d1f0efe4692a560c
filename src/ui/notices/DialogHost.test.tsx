import { expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { ask, tell } from '@/platform/dialogs';
import { AccentButton } from '../controls/AccentButton';
import { SECOND_TAP_MS } from '../secondTap';
import { finger, stage, takePictures } from '../testStage';
import { DialogHost } from './DialogHost';
import { useToast } from './toast';

const button = (name: string) => page.getByRole('button', { name });

test('asks one question after the other', async () => {
  await stage(<DialogHost />);
  const close = ask({
    title: 'Close all positions?',
    message: 'Every open position is closed at the market price. This cannot be undone.',
    buttons: [
      { key: 'cancel', label: 'Cancel', kind: 'cancel' },
      { key: 'close', label: 'Close all', kind: 'destructive' },
    ],
  });
  const told = tell({ title: 'Order sent', button: 'OK' });

  await expect.element(page.getByRole('dialog', { name: 'Close all positions?' })).toBeVisible();
  await takePictures('dialog');
  expect(page.getByText('Order sent').query()).toBeNull();
  await userEvent.click(button('Close all'));
  expect(await close).toBe('close');

  await expect.element(page.getByText('Order sent')).toBeVisible();
  await userEvent.keyboard('{Escape}');
  await told;
  expect(page.getByRole('dialog').query()).toBeNull();
});

test('a label of several lines stays within its button', async () => {
  await page.viewport(240, 640);
  await stage(<DialogHost />);
  const asked = ask({
    title: 'Sell?',
    buttons: [
      { key: 'no', label: 'No', kind: 'cancel' },
      { key: 'yes', label: 'Sell all of them', kind: 'destructive' },
    ],
  });
  await expect.element(button('Sell all of them')).toBeVisible();
  const [no, yes] = ['No', 'Sell all of them'].map((name) => button(name).element());
  const text = page.getByText('Sell all of them').element();
  const heights = [no, yes, text].map((element) => element!.getBoundingClientRect().height);
  await userEvent.keyboard('{Escape}');
  await asked;
  await page.viewport(390, 844);
  expect(heights[0]).toBe(heights[1]);
  expect(heights[2]).toBeLessThan(heights[1]!);
});

test('a message that fits does not scroll, or a browser draws a frame around it', async () => {
  await stage(<DialogHost />);
  const told = tell({ title: 'Order sent', message: 'It rests in the book.', button: 'OK' });
  await expect.element(button('OK')).toBeVisible();
  const scroller = page.getByText('It rests in the book.').element().parentElement!.parentElement!;
  const tooHigh = scroller.scrollHeight - scroller.clientHeight;
  await userEvent.click(button('OK'));
  await told;
  expect(tooHigh).toBe(0);
});

test('a tap beside a question is its cancel', async () => {
  vi.useFakeTimers();
  await stage(<DialogHost />);
  const choice = ask({
    title: 'Which account type?',
    message: 'You can change it later in your account.',
    buttons: [
      { key: 'unified', label: 'Unified account' },
      { key: 'standard', label: 'Standard account' },
      { key: 'later', label: 'Not now', kind: 'cancel' },
    ],
  });
  await expect.element(button('Not now')).toBeInTheDocument();
  await vi.advanceTimersByTimeAsync(SECOND_TAP_MS);
  await takePictures('dialog-of-three');
  await finger.down(10, 10);
  await finger.up();
  expect(await choice).toBe('later');
  vi.useRealTimers();
});

test('a second tap on what asks does not answer the question', async () => {
  vi.useFakeTimers();
  await stage(<DialogHost />);
  const answered = vi.fn();
  void ask({ title: 'Close Position', buttons: [{ key: 'close', label: 'Yes' }] }).then(answered);
  await expect.element(button('Yes')).toBeInTheDocument();
  const { x, y } = button('Yes').element().getBoundingClientRect();
  const tap = async () => {
    await finger.down(x + 20, y + 20);
    await finger.up();
    await vi.advanceTimersByTimeAsync(200);
  };
  await tap();
  expect(answered).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(SECOND_TAP_MS - 200);
  await tap();
  expect(answered).toHaveBeenCalledWith('close');
  vi.useRealTimers();
});

test('a second tap on an answer does not reach the page beneath', async () => {
  vi.useFakeTimers();
  const buy = vi.fn();
  await stage(
    <>
      <AccentButton title="Buy" onPress={buy} style={{ height: '100%' }} />
      <DialogHost />
    </>,
  );
  const tap = async () => {
    await finger.down(10, 10);
    await finger.up();
  };
  await tap();
  expect(buy).toHaveBeenCalledOnce();
  const close = ask({ title: 'Close?', buttons: [{ key: 'no', label: 'No', kind: 'cancel' }] });
  await expect.element(button('No')).toBeInTheDocument();
  await vi.advanceTimersByTimeAsync(SECOND_TAP_MS);
  await tap();
  expect(await close).toBe('no');
  await expect.poll(() => button('No').query()).toBeNull();
  await tap();
  expect(buy).toHaveBeenCalledOnce();
  await vi.advanceTimersByTimeAsync(SECOND_TAP_MS);
  await tap();
  expect(buy).toHaveBeenCalledTimes(2);
  vi.useRealTimers();
});

test('one that has to be answered stays', async () => {
  await stage(<DialogHost />);
  const choice = ask({
    title: 'Which account type?',
    buttons: [{ key: 'later', label: 'Not now', kind: 'cancel' }],
    dismissible: false,
  });
  await expect.element(button('Not now')).toBeVisible();
  await userEvent.keyboard('{Escape}');
  await userEvent.click(button('Not now'));
  expect(await choice).toBe('later');
});

test('a question ends with its host, a notice waits for the next one', async () => {
  const { unmount } = await stage(<DialogHost />);
  const choice = ask({
    title: 'Close all positions?',
    buttons: [
      { key: 'cancel', label: 'Cancel', kind: 'cancel' },
      { key: 'close', label: 'Close all', kind: 'destructive' },
    ],
  });
  const told = tell({ title: 'Your position has no stop', button: 'OK' });
  await unmount();
  expect(await choice).toBeNull();

  await stage(<DialogHost />);
  await userEvent.click(button('OK'));
  await told;
});

test('a toast stands above a question, and can be tapped there', async () => {
  await stage(<DialogHost />);
  const answer = ask({ title: 'Delete account?', buttons: [{ key: 'yes', label: 'Yes' }] });
  const onPress = vi.fn();
  useToast.getState().show('Your order was filled', { onPress, durationMs: 60_000 });
  await page.getByRole('dialog').getByRole('button', { name: 'Your order was filled' }).click();
  expect(onPress).toHaveBeenCalledOnce();
  await button('Yes').click();
  expect(await answer).toBe('yes');
});
