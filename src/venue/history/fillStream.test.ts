import { expect, test } from 'vitest';
import { sentFill } from '../testing/accountAnswers';
import { openFakeAccount } from '../testing/fakeAccount';
import { pass, stopClock } from '../testing/fakeTime';

const USER = '0xAbC';

stopClock();

test('new trades are handed on, and whatever may have been missed is told', async () => {
  const { account, say, socket } = openFakeAccount();
  const heard: unknown[] = [];
  const end = account.subscribeNewFills(USER, {
    onFills: (fills) => heard.push(...fills.map(({ tid }) => tid)),
    onMissed: () => heard.push('missed'),
  });
  await pass(0);
  say('userFills', { user: '0xabc', isSnapshot: true, fills: [sentFill({ tid: 1 })] });
  say('userFills', { user: '0xabc', fills: [sentFill({ tid: 3 }), sentFill({ tid: 2 })] });
  expect(heard).toEqual([3, 2]);
  say('userFills', { user: '0xabc', fills: [{ coin: 'BTC' }] });
  expect(heard).toEqual([3, 2, 'missed']);
  for (let times = 0; times < 2; times += 1) {
    socket().events.closed();
    await pass(2000);
  }
  expect(heard).toEqual([3, 2, 'missed', 'missed', 'missed']);
  end();
  say('userFills', { user: '0xabc', fills: [sentFill()] });
  expect(heard).toHaveLength(5);
});
