import { expect, test } from 'vitest';
import { sureTime } from '../connection/time';
import { pass, stopClock } from '../testing/fakeTime';
import { OnScreenCoins } from './onScreenCoins';

stopClock();

const coins = (prefix: string, count: number) =>
  Array.from({ length: count }, (_, index) => `${prefix}${index}`);

function setUp() {
  const calls: string[] = [];
  const onScreen = new OnScreenCoins({
    time: sureTime,
    acquire: (coin) => calls.push(`+${coin}`),
    release: (coin) => calls.push(`-${coin}`),
  });
  return { onScreen, calls };
}

test('a list is taken up once it stands still, the latest one first, up to the limit', async () => {
  const { onScreen, calls } = setUp();
  const [one, two] = [{}, {}];
  onScreen.show(one, coins('a', 15));
  await pass(200);
  onScreen.show(two, coins('b', 15));
  onScreen.show(one, coins('a', 15));
  await pass(249);
  expect(calls).toEqual([]);
  await pass(1);
  expect(onScreen.heldCoins()).toEqual([...coins('b', 15), ...coins('a', 9)]);
});

test('a coin that scrolls out and back is kept; one that stays away goes after four seconds', async () => {
  const { onScreen, calls } = setUp();
  const list = {};
  onScreen.show(list, ['a', 'b']);
  await pass(250);
  onScreen.show(list, ['a']);
  await pass(3000);
  onScreen.show(list, ['a', 'b']);
  await pass(5000);
  expect(calls).toEqual(['+a', '+b']);
  onScreen.clear(list);
  await pass(3999);
  expect(onScreen.heldCoins()).toEqual(['a', 'b']);
  await pass(1);
  expect(onScreen.heldCoins()).toEqual([]);
});

test('another full list comes in by and by: the venue counts new subscriptions', async () => {
  const { onScreen } = setUp();
  const list = {};
  onScreen.show(list, coins('a', 24));
  await pass(250);
  expect(onScreen.heldCoins()).toHaveLength(24);
  onScreen.show(list, coins('b', 24));
  await pass(2000);
  const held = onScreen.heldCoins();
  expect(held.filter((coin) => coin.startsWith('b'))).toHaveLength(4);
  expect(held).toHaveLength(24);
  await pass(10_000);
  expect(onScreen.heldCoins()).toEqual(coins('b', 24));
});

test('a list that makes room for another keeps its prices when that one is hidden again', async () => {
  const { onScreen, calls } = setUp();
  const [list, other] = [{}, {}];
  onScreen.show(list, coins('a', 20));
  await pass(250);
  onScreen.show(other, coins('b', 20));
  await pass(250);
  onScreen.hide(other);
  await pass(5000);
  expect(onScreen.heldCoins()).toEqual(coins('a', 20));
  expect(calls.filter((call) => call.startsWith('-a'))).toEqual([]);
});

test('a hidden screen and the background let go at once, and take up again', async () => {
  const { onScreen, calls } = setUp();
  const [one, two] = [{}, {}];
  onScreen.show(one, ['a', 'b']);
  onScreen.show(two, ['b']);
  await pass(250);
  onScreen.hide(one);
  expect(onScreen.heldCoins()).toEqual(['b']);
  onScreen.suspend();
  onScreen.show(two, ['b', 'c']);
  await pass(5000);
  expect(onScreen.heldCoins()).toEqual([]);
  onScreen.resume();
  expect(onScreen.heldCoins()).toEqual(['b', 'c']);
  expect(calls).toEqual(['+b', '+a', '-a', '-b', '+b', '+c']);
});
