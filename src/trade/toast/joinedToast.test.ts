import { expect, test } from 'vitest';
import { joinedToast, withTold, type ToldTaps } from './joinedToast';

const after = (...taps: [about: string, text: string][]) =>
  joinedToast(taps.reduce<ToldTaps>((told, tap) => withTold(told, ...tap), new Map()));

test('of three taps that fail at once none is lost', () => {
  const lost = 'It may have gone through.';
  expect(after(['BTC Buy', lost], ['SOL Close', lost], ['ETH Cancel', 'Try again.'])).toEqual({
    title: 'BTC Buy\nSOL Close',
    message: `${lost}\n\nETH Cancel\nTry again.`,
  });
});

test('the newest word on a tap takes the place of the last', () => {
  const told = after(['BTC Buy', 'Getting ready…'], ['SOL Close', 'Closed'], ['BTC Buy', 'Filled']);
  expect(told).toEqual({ title: 'SOL Close', message: 'Closed\n\nBTC Buy\nFilled' });
});
