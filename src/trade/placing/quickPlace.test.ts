import { beforeEach, expect, test, vi } from 'vitest';
import { t } from '@/i18n/translator';
import { answerDialog, dialogStore } from '@/platform/dialogs';
import type { LimitIntent } from '../ticket/intent';
import { AloWouldCrossError } from './postOnly';
import { quickPlace, type QuickRoad } from './quickPlace';

const intent: LimitIntent = {
  type: 'Limit',
  limitPx: 101,
  notionalUsdc: 100,
  costUsdc: 20,
  reduceOnly: false,
};
const level = (price: number) => ({ price, size: 1 });
const bbo = { bid: level(100.4), ask: level(100.5) };

const place = vi.fn<QuickRoad['place']>();
beforeEach(() => {
  place.mockReset().mockResolvedValue({ status: 'resting', text: 'Resting' });
});

interface Scene {
  order?: Partial<LimitIntent>;
  book?: typeof bbo | null;
  road?: Partial<QuickRoad>;
}

const run = ({ order, book = bbo, road }: Scene = {}) =>
  quickPlace(
    { symbol: 'BTC', side: 'long', leverage: 5, intent: { ...intent, ...order }, bbo: book, t },
    { setUp: null, place, isSameUser: () => true, ...road },
  );

const answer = async (key: string | null) => {
  await vi.waitFor(() => expect(dialogStore.getState().open).toHaveLength(1));
  const [dialog] = dialogStore.getState().open;
  answerDialog(dialog!.id, key);
  return dialog;
};
const placed = () => place.mock.calls.map(([request]) => request.intent);

test.each([
  ['rest', { limitPx: 100.4, aloConsent: true }],
  ['now', { limitPx: 101, ioc: true }],
])('a limit that would execute at once is asked about: %s', async (choice, order) => {
  const result = run();
  const dialog = await answer(choice);
  expect(dialog?.message).toBe('Fill now at 101 or better, or rest at 100.4?');
  expect(await result).toMatchObject({ kind: 'placed' });
  expect(placed()).toEqual([{ ...intent, ...order }]);
});

test.each(['cancel', null])('an answer of %s places nothing', async (choice) => {
  const result = run();
  await answer(choice);
  expect(await result).toEqual({ kind: 'none' });
  expect(place).not.toHaveBeenCalled();
});

test('an answer after a sign-out places nothing', async () => {
  const result = run({ road: { isSameUser: () => false } });
  await answer('now');
  expect(await result).toEqual({ kind: 'none' });
  expect(place).not.toHaveBeenCalled();
});

test.each<[string, Scene]>([
  ['nobody sells', { book: null }],
  ['it reduces', { order: { reduceOnly: true } }],
  ['that is what was wanted', { order: { ioc: true } }],
  ['it rests', { order: { limitPx: 100.4 } }],
])('no question when %s', async (_, scene) => {
  expect(await run(scene)).toMatchObject({ kind: 'placed' });
});

test('the venue may find that it crosses when the app did not', async () => {
  place.mockRejectedValueOnce(new AloWouldCrossError(100.1, 100.2));
  const result = run({ book: null });
  await answer('rest');
  expect(await result).toMatchObject({ kind: 'placed' });
  expect(placed()[1]).toMatchObject({ limitPx: 100.1, aloConsent: true });
});

test.each([
  ['Must deposit before performing actions', 'Deposit funds first.'],
  ['', "Couldn't set up trading — try again."],
])('an account that cannot be set up ("%s")', async (message, text) => {
  const setUp = () => Promise.reject(new Error(message));
  expect(await run({ road: { setUp } })).toEqual({ kind: 'refused', text });
  expect(place).not.toHaveBeenCalled();
});
