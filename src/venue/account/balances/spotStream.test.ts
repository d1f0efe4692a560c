import { expect, test } from 'vitest';
import { sentBalance } from '../../testing/accountAnswers';
import { openFakeAccount } from '../../testing/fakeAccount';
import { pass, stopClock } from '../../testing/fakeTime';
import { followSpotState } from './spotStream';

stopClock();

test('balances come with each message of this user that can be read', async () => {
  const { connection, say } = openFakeAccount();
  const totals: string[] = [];
  followSpotState(connection, '0xAbC', ([usdc]) => totals.push(usdc!.totalText));
  await pass(0);
  const balances = (total: string) => ({ balances: [sentBalance({ total })] });
  say('spotState', { user: '0xabc', ...balances('1') });
  say('spotState', { user: '0xabc', spotState: balances('2') });
  say('spotState', { user: '0xdef', ...balances('3') });
  say('spotState', { user: '0xabc', ...balances('-4') });
  expect(totals).toEqual(['1', '2']);
});
