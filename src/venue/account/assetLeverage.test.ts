import { expect, test } from 'vitest';
import { addOrderSurface } from '../screen/orderSurfaces';
import { createScreenGate } from '../screen/screenGate';
import { failing, lateAnswer, openFakeAccount } from '../testing/fakeAccount';
import { pass, stopClock } from '../testing/fakeTime';

const USER = '0xAbC';
const sent = (value: unknown, type = 'cross') => ({ leverage: { type, value } });

stopClock();

test('a leverage that could not be read is tried again until it is known', async () => {
  const { account, answers } = openFakeAccount({ activeAssetData: failing() });
  const live = account.liveAssetLeverage(USER, 'BTC');
  live.start();
  await pass(3999);
  expect(live.state.getState()).toEqual({ value: null, settled: false });
  answers.activeAssetData = sent(20);
  await pass(1);
  expect(live.state.getState()).toEqual({ value: { type: 'cross', value: 20 }, settled: true });
});

test('nothing is asked while the app is away', async () => {
  const venue = openFakeAccount({ activeAssetData: failing() });
  const live = venue.account.liveAssetLeverage(USER, 'BTC');
  live.start();
  await pass(0);
  venue.isAppActive = false;
  await pass(60_000);
  expect(venue.asks('activeAssetData')).toBe(1);
  venue.answers.activeAssetData = sent(20);
  venue.isAppActive = true;
  await pass(4000);
  expect(live.state.getState().settled).toBe(true);
});

test('what the app has just set wins over a read that was already out', async () => {
  const late = lateAnswer();
  const { account } = openFakeAccount({ activeAssetData: late.answer });
  const live = account.liveAssetLeverage(USER, 'BTC');
  const other = account.liveAssetLeverage(USER, 'ETH');
  live.start();
  other.start();
  const read = account.readAssetLeverageNow(USER, 'BTC');
  const confirmed = { type: 'isolated', value: 3 } as const;
  account.noteConfirmedAssetLeverage('0xABC', 'BTC', confirmed);
  late.give(sent(20));
  expect(await read).toEqual({ type: 'cross', value: 20 });
  await pass(0);
  expect(live.state.getState().value).toEqual(confirmed);
  expect(other.state.getState().value).toEqual({ type: 'cross', value: 20 });
});

test('a read on demand reaches the screens', async () => {
  const { account, answers } = openFakeAccount({ activeAssetData: sent(20) });
  const live = account.liveAssetLeverage(USER, 'BTC');
  const end = live.start();
  await pass(0);
  answers.activeAssetData = sent(10);
  await account.readAssetLeverageNow('0xabc', 'BTC');
  expect(live.state.getState().value?.value).toBe(10);
  end();
  account.noteConfirmedAssetLeverage(USER, 'BTC', { type: 'cross', value: 2 });
  expect(live.state.getState().value?.value).toBe(10);
});

test('a ticket that opens again knows the leverage at once, and what changed it elsewhere', async () => {
  const { account, answers } = openFakeAccount({ activeAssetData: sent(20) });
  const open = (user: string) => {
    const live = account.liveAssetLeverage(user, 'BTC');
    return { live, end: live.start() };
  };
  const first = open(USER);
  await pass(0);
  first.end();
  // As when the app holds back its reads.
  answers.activeAssetData = failing();
  expect(open('0xOther').live.state.getState().settled).toBe(false);
  const { live } = open(USER);
  expect(live.state.getState()).toEqual({ value: { type: 'cross', value: 20 }, settled: true });
  answers.activeAssetData = sent(5);
  await pass(4000);
  expect(live.state.getState().value?.value).toBe(5);
  answers.activeAssetData = failing();
  await pass(60_000);
  expect(open(USER).live.state.getState().settled).toBe(false);
});

test('a ticket in front learns what was set on another device', async () => {
  const { account, answers, asks } = openFakeAccount({ activeAssetData: sent(20) });
  const live = account.liveAssetLeverage(USER, 'BTC');
  const end = live.start();
  await pass(0);
  answers.activeAssetData = sent(40, 'isolated');
  await pass(300_000);
  expect(asks('activeAssetData')).toBe(1); // nobody can order by it

  const screen = createScreenGate(true);
  const leave = addOrderSurface(screen);
  await pass(4000);
  expect(live.state.getState().value).toEqual({ type: 'isolated', value: 40 });
  account.noteConfirmedAssetLeverage(USER, 'BTC', { type: 'cross', value: 5 });
  await pass(30_000);
  expect(live.state.getState().value).toEqual({ type: 'isolated', value: 40 });

  answers.activeAssetData = sent(3);
  account.resumeReads();
  await pass(0);
  expect(live.state.getState().value).toEqual({ type: 'cross', value: 3 });
  leave();
  end();
});

test('an order learns what another device has just set, and waits for no silent venue', async () => {
  const { account, answers, asks } = openFakeAccount({ activeAssetData: sent(20) });
  const live = account.liveAssetLeverage(USER, 'BTC');
  const end = live.start();
  await pass(0);
  answers.activeAssetData = sent(40, 'isolated');
  await pass(2999);
  expect(await account.leverageSetElsewhere('0xABC', 'BTC')).toBeNull();
  expect(asks('activeAssetData')).toBe(1); // it was read a moment ago
  await pass(1);
  const isolated = { type: 'isolated', value: 40 };
  expect(await account.leverageSetElsewhere('0xABC', 'BTC')).toEqual(isolated);
  expect(live.state.getState().value).toEqual(isolated);
  expect(await account.leverageSetElsewhere('0xABC', 'BTC')).toBeNull();

  const late = lateAnswer();
  answers.activeAssetData = late.answer;
  await pass(3000);
  const asked = account.leverageSetElsewhere(USER, 'BTC');
  await pass(500);
  expect(await asked).toBeNull();
  late.give(sent(3));
  await pass(0);
  expect(live.state.getState().value).toEqual({ type: 'cross', value: 3 });
  end();
});

test('what one ticket has read stands on all of them', async () => {
  const { account, answers } = openFakeAccount({ activeAssetData: sent(20) });
  const first = account.liveAssetLeverage(USER, 'BTC');
  const ends = [first.start()];
  await pass(0);
  answers.activeAssetData = sent(5);
  ends.push(account.liveAssetLeverage(USER, 'BTC').start());
  await pass(0);
  expect(first.state.getState().value).toEqual({ type: 'cross', value: 5 });
  ends.forEach((end) => end());
});

test('a ticket that comes to the front shortly after a restart needs no wait for it', async () => {
  const { account, connection, asks } = openFakeAccount({ activeAssetData: sent(20) });
  connection.noteSpentBefore([{ at: Date.now(), weight: 700 }]);
  const live = account.liveAssetLeverage(USER, 'BTC');
  const end = live.start();
  await pass(1000);
  expect(asks('activeAssetData')).toBe(0);
  const leave = addOrderSurface(createScreenGate(true));
  await pass(0);
  expect(live.state.getState().settled).toBe(true);
  leave();
  end();
});

test('a new kind of margin keeps nobody from the ticket', async () => {
  const { account } = openFakeAccount({ activeAssetData: sent(5, 'strictIsolated') });
  expect(await account.fetchAssetLeverage(USER, 'BTC')).toEqual({ type: 'isolated', value: 5 });
});

test.each([sent(0.5), sent('5'), sent(5, ''), {}])('%o is no leverage', async (answer) => {
  const { account } = openFakeAccount({ activeAssetData: answer });
  await expect(account.fetchAssetLeverage(USER, 'BTC')).rejects.toThrow(
    'activeAssetData: unrecognized answer',
  );
});
