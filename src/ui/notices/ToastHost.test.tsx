import { View } from 'react-native';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { appState } from '@/platform/appState';
import { DarkButton } from '../controls/DarkButton';
import { stage, takePictures, until } from '../testStage';
import { useToast } from './toast';
import { Toast } from './ToastHost';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  useToast.getState().hide();
  vi.restoreAllMocks();
  vi.useRealTimers();
});

const { show } = useToast.getState();
const created = page.getByText('Alert created');
const opacity = () =>
  Number(getComputedStyle(created.element().parentElement!.parentElement!).opacity);
const isShown = () => until(() => expect(opacity()).toBe(1));

test('stands for its time, fades out and is gone', async () => {
  await stage(<Toast />);
  show('Alert created', { durationMs: 2_000 });
  await isShown();
  await vi.advanceTimersByTimeAsync(1_500);
  expect(opacity()).toBe(1);
  await until(() => expect(opacity()).toBeLessThan(1));
  await until(() => expect(created.query()).toBeNull());
  expect(vi.getTimerCount()).toBe(0);
});

test('what is told behind another app is there for whoever comes back', async () => {
  let setInFront = (_: boolean) => {};
  vi.spyOn(appState, 'isActive').mockReturnValue(false);
  vi.spyOn(appState, 'subscribe').mockImplementation((listener) => {
    setInFront = listener;
    return () => {};
  });
  await stage(<Toast />);
  show('Alert created');
  await isShown();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(opacity()).toBe(1);
  setInFront(true);
  await vi.advanceTimersByTimeAsync(2_000);
  expect(opacity()).toBe(1);
  await until(() => expect(created.query()).toBeNull());
});

test('the same sentence in its fade-out is a new toast', async () => {
  await stage(<Toast />);
  show('Alert created');
  await isShown();
  await until(() => expect(opacity()).toBeLessThan(0.9));
  show('Alert created');
  await isShown();
  await vi.advanceTimersByTimeAsync(2_000);
  expect(opacity()).toBe(1);
});

test('the same sentence before that gets no more time; another one gets all of its own', async () => {
  await stage(<Toast />);
  show('Alert created');
  await isShown();
  await vi.advanceTimersByTimeAsync(1_500);
  show('Alert created', { placement: 'top' });
  await vi.advanceTimersByTimeAsync(1_300);
  await until(() => expect(created.query()).toBeNull());

  show('Passkey added');
  await expect.element(page.getByText('Passkey added')).toBeInTheDocument();
  await vi.advanceTimersByTimeAsync(1_500);
  show('Alert created');
  await isShown();
  await vi.advanceTimersByTimeAsync(2_000);
  expect(opacity()).toBe(1);
});

test('takes a tap only when it has something to do, and is gone before it does it', async () => {
  const beneath = vi.fn();
  const seen: (string | null)[] = [];
  await stage(
    <View style={{ height: 844 }}>
      <DarkButton title="Beneath" height={844} onPress={beneath} />
      <Toast />
    </View>,
  );
  show('Alert created');
  await isShown();
  const { x, y } = created.element().getBoundingClientRect();
  await userEvent.click(page.getByRole('button', { name: 'Beneath' }), { position: { x, y } });
  expect(beneath).toHaveBeenCalledTimes(1);

  show('Alert created', {
    title: 'BTC above 100,000',
    placement: 'top',
    onPress: () => seen.push(useToast.getState().message),
  });
  await isShown();
  await takePictures('toast');
  await userEvent.click(created);
  expect(seen).toEqual([null]);
  expect(beneath).toHaveBeenCalledTimes(1);
});
